using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Passes on what the clips of its object and the skeleton on it tell.</summary>
public class AnimationEventsListener : Component
{
    readonly Subject<AnimationEventType> _events = new();

    /// <summary>Ends with the object.</summary>
    public Observable<AnimationEventType> Events => _events;

    /// <summary>Called by clips.</summary>
    public void OnAnimationEvent(AnimationEventType type) => _events.OnNext(type);

    protected override void OnCreate()
    {
        if (Get<Skeleton>() is { } skeleton)
            skeleton.Raised += OnRaised;
    }

    protected override void OnDestroy() => _events.Dispose();

    void OnRaised(string name, object? value)
    {
        if (Enum.TryParse<AnimationEventType>(name, ignoreCase: true, out var type))
            OnAnimationEvent(type);
        else
            World.Log.Error($"\"{Object.Name}\" tells of \"{name}\", which nobody knows");
    }
}
