using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The common ground of all effects.</summary>
public abstract class CardEffect : Component, ICardEffect
{
    /// <summary>Raised by every effect when it has done what there was to see.</summary>
    public const string CompleteEventName = "Complete";

    readonly Dictionary<string, Action> _eventHandlers = [];

    /// <summary>Takes the picture of the card that is played.</summary>
    public SpriteRenderer? CardPicture { get; init; }

    public void WaitEvent(string eventName, Action onComplete) =>
        _eventHandlers[eventName] = _eventHandlers.TryGetValue(eventName, out var others) ? others + onComplete : onComplete;

    public abstract void SetColor(SKColor color);

    public abstract void SetFlag(string flagName, bool flagValue);

    public abstract void SetTrigger(AnimatorCardEffect.TriggerType triggerType);

    /// <summary>Each moment comes once. Called by the effect's clips.</summary>
    protected void RaiseEvent(string eventName)
    {
        if (_eventHandlers.Remove(eventName, out var handlers))
            handlers.Raise(World);
    }
}
