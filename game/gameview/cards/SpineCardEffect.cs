using System.Collections;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// An effect of a jointed figure: it begins, goes on until it is told to end, and ends. Empty names leave out a phase; one without a
/// beginning plays what its figure plays already, once.
/// </summary>
public sealed class SpineCardEffect : CardEffect
{
    bool _stopCurrentAnimation;

    public required Skeleton SkeletonAnimation { get; init; }

    public string StartAnimationName { get; init; } = "";

    public string LoopAnimationName { get; init; } = "";

    public string EndAnimationName { get; init; } = "";

    public bool DestroyAfterAnimation { get; init; } = true;

    public override void SetColor(SKColor color) { }

    public override void SetFlag(string flagName, bool flagValue) { }

    public override void SetTrigger(AnimatorCardEffect.TriggerType triggerType) =>
        _stopCurrentAnimation |= triggerType == AnimatorCardEffect.TriggerType.Exit;

    protected override void OnStart() => StartRoutine(Play());

    IEnumerator Play()
    {
        if (StartAnimationName.Length == 0)
            yield return Phase(SkeletonAnimation.Current?.Clip.Name ?? "");
        else
        {
            yield return Phase(StartAnimationName);
            if (LoopAnimationName.Length > 0 && SkeletonAnimation.Play(LoopAnimationName, loop: true) != null)
                yield return Wait.Until(() => _stopCurrentAnimation);
            yield return Phase(EndAnimationName);
        }
        RaiseEvent(CompleteEventName);
        if (DestroyAfterAnimation)
            Object.Destroy();
    }

    Wait? Phase(string animation) =>
        animation.Length > 0 && SkeletonAnimation.Play(animation) is { } track ? Wait.Seconds(track.Clip.Length) : null;
}
