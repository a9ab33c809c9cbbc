/*
 * Gives the parts of a thrown emoji one way to play, stop and ready an animation, whether it runs
 * on one animator, several or a skeleton. Listeners follow it through Events, which the skeleton's
 * controller feeds by itself. After Stop, ResetAnimation has to come before the next Play, since a
 * stopped animator is disabled and Play does not enable it.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Plays the animation of a part of a thrown emoji, and passes on what it tells.</summary>
public abstract class SmileAnimationController : Component, ISortingOrderController
{
    /// <summary>Its own object's.</summary>
    public required AnimationEventsListener AnimationEvents { get; init; }

    public required SortingOrderController SortingOrder { get; init; }

    public Observable<AnimationEventType> Events => AnimationEvents.Events;

    public void AdjustSortingOrder(int sortingOrder) => SortingOrder.AdjustSortingOrder(sortingOrder);

    public void RestoreSortingOrder() => SortingOrder.RestoreSortingOrder();

    public void PublishAnimationEvent(AnimationEventType type) => AnimationEvents.OnAnimationEvent(type);

    /// <summary>From the start.</summary>
    public abstract void Play();

    public abstract void Stop();

    /// <summary>Readies what was stopped.</summary>
    public abstract void ResetAnimation();
}

public sealed class AnimatorSmileAnimationController : SmileAnimationController
{
    public required Animator Animator { get; init; }

    public required string AnimationName { get; init; }

    public override void Play() => Animator.Play(AnimationName);

    public override void Stop() => Animator.Enabled = false;

    public override void ResetAnimation() => Animator.Enabled = true;
}

/// <summary>Several at once.</summary>
public sealed class CompositeAnimatorSmileAnimationController : SmileAnimationController
{
    /// <summary>
    /// Only play, stop and reset reach these; events and sorting order go through the composite's
    /// own listener and controller.
    /// </summary>
    public required IReadOnlyList<AnimatorSmileAnimationController> Animators { get; init; }

    public override void Play() => Each(static animator => animator.Play());

    public override void Stop() => Each(static animator => animator.Stop());

    public override void ResetAnimation() => Each(static animator => animator.ResetAnimation());

    void Each(Action<AnimatorSmileAnimationController> action)
    {
        foreach (var animator in Animators)
            action(animator);
    }
}

/// <summary>For jointed figures. Stopped, they keep their pose.</summary>
public sealed class SpineSmileAnimationController : SmileAnimationController
{
    public required Skeleton Skeleton { get; init; }

    public string AnimationName { get; private set; } = "";

    /// <summary>
    /// Only stores the name: a skeleton that plays already goes on, and the next Play takes it.
    /// </summary>
    public void SetAnimationName(string name) => AnimationName = name;

    public override void Play()
    {
        // Undoes Stop, which holds the pose by letting time stand still; this is why
        // ResetAnimation has nothing to do.
        Skeleton.TimeScale = 1;
        if (Skeleton.Play(AnimationName) is not { } track)
        {
            // Nobody could wait for the end of nothing.
            PublishAnimationEvent(AnimationEventType.Finished);
            return;
        }
        // End takes itself off at the first completion, so one Play tells Finished once even if
        // the track completes again.
        track.Completed += End;
        PublishAnimationEvent(AnimationEventType.Started);

        void End()
        {
            track.Completed -= End;
            PublishAnimationEvent(AnimationEventType.Finished);
        }
    }

    public override void Stop() => Skeleton.TimeScale = 0;

    public override void ResetAnimation() { }
}
