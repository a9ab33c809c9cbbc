using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>How a lasting effect of a card is brought to its end.</summary>
public enum CardEffectTrigger
{
    /// <summary>What it stood for is used up.</summary>
    Exit = 0,

    /// <summary>Its time is over.</summary>
    End = 1,
}

/// <summary>What the board shows when a card does its work. It ends by itself, or when its time comes.</summary>
public abstract class CardEffect : Component
{
    /// <summary>Raised by every effect when it has done what there was to see.</summary>
    public const string Complete = "Complete";

    readonly Dictionary<string, Action> _handlers = new();

    /// <summary>Takes the picture of the card that is played.</summary>
    public SpriteRenderer? CardPicture { get; init; }

    /// <summary>Calls back at a moment that the effect names.</summary>
    public void WaitEvent(string eventName, Action onComplete) =>
        _handlers[eventName] = _handlers.TryGetValue(eventName, out var others) ? others + onComplete : onComplete;

    /// <summary>Light in the colour of whoever played the card.</summary>
    public virtual void SetColor(SKColor color) { }

    public virtual void SetFlag(string flagName, bool flagValue) { }

    public abstract void SetTrigger(CardEffectTrigger trigger);

    /// <summary>Each moment comes once. Called by the effect's clips.</summary>
    protected void RaiseEvent(string eventName)
    {
        if (_handlers.Remove(eventName, out var handlers))
            handlers.Raise(World);
    }
}

/// <summary>An effect led by an animator, whose clips raise its events and end it.</summary>
public sealed class AnimatorCardEffect : CardEffect
{
    public required Animator Animator { get; init; }

    /// <summary>Glass and rays with a breath of the player's colour.</summary>
    public IReadOnlyList<SpriteRenderer> Tinted { get; init; } = [];

    public Particles? Sparks { get; init; }

    public override void SetColor(SKColor color)
    {
        Sparks?.Colors = [color, SKColors.White];
        foreach (var part in Tinted)
            part.Color = color.Lit(.4f);
    }

    public override void SetFlag(string flagName, bool flagValue)
    {
        if (Animator.Alive())
            Animator[flagName] = flagValue;
    }

    public override void SetTrigger(CardEffectTrigger trigger)
    {
        if (Animator.Alive())
            Animator.Pull(trigger.ToString());
    }

    void DestroySelf() => Object.Destroy();
}

/// <summary>An effect of a jointed figure: it begins, goes on until it is told to end, and ends. Empty names leave out a phase.</summary>
public sealed class SkeletonCardEffect : CardEffect
{
    bool _isOver;

    public required Skeleton Skeleton { get; init; }

    public string StartAnimation { get; init; } = "";

    public string LoopAnimation { get; init; } = "";

    public string EndAnimation { get; init; } = "";

    public bool DestroyAfterAnimation { get; init; } = true;

    public override void SetTrigger(CardEffectTrigger trigger) => _isOver |= trigger == CardEffectTrigger.Exit;

    protected override void OnStart() => StartRoutine(Play());

    System.Collections.IEnumerator Play()
    {
        yield return Phase(StartAnimation);
        if (LoopAnimation.Length > 0 && Skeleton.Play(LoopAnimation, loop: true) != null)
            yield return Wait.Until(() => _isOver);
        yield return Phase(EndAnimation);
        RaiseEvent(Complete);
        if (DestroyAfterAnimation)
            Object.Destroy();
    }

    Wait? Phase(string animation) =>
        animation.Length > 0 && Skeleton.Play(animation) is { } track ? Wait.Seconds(track.Clip.Length) : null;
}
