namespace Mercavia;

/// <summary>Tells the analytics how long the window had the player's attention, each time it loses it.</summary>
sealed class FocusTime : Entity
{
    long? _begin;

    public FocusTime(IContext context)
        : base(context)
    {
        ApplicationEvents.ApplicationFocusChanged += (_, hasFocus) => Note(hasFocus);
        ApplicationEvents.ApplicationQuit += (_, _) => Note(false);
        Note(World.Focused);
    }

    void Note(bool hasFocus)
    {
        if (_begin is { } begin)
            Context
                .Get<IAnalyticsService>()
                ?.SendCustomEvent(
                    "Window:FocusTime",
                    new Dictionary<string, object> { ["Seconds"] = (int)World.Time.GetElapsedTime(begin).TotalSeconds }
                );
        _begin = hasFocus ? World.Time.GetTimestamp() : null;
    }
}
