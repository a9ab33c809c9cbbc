using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// One part in the play of a thrown emoji: who throws it, what flies, what is left where it hits. Its animation tells when something happens,
/// and the part makes movement of that. Hidden between its plays, it is used again.
/// </summary>
public abstract class SmileAnimatorBase : Component, ISortingOrderController
{
    IDisposable? _disposables;

    public required SmileAnimationController Animator { get; init; }

    public required SmileRotatorBase Rotator { get; init; }

    /// <summary>Its size for each use.</summary>
    public Dictionary<SmileScaleType, float> Scales { get; init; } = new() { [SmileScaleType.Shot] = 1, [SmileScaleType.Preview] = 1.4f };

    public bool IsBusy { get; private set; }

    /// <summary>Nothing more happens in this play.</summary>
    protected bool IsFinished { get; set; }

    /// <summary>A routine for whatever outlives the part.</summary>
    public IEnumerator Play(SmileAnimationOptions options)
    {
        IsBusy = true;
        Rotator.StopRotation();
        Rotator.Init(options);
        _disposables?.Dispose();
        Object.Active = true;
        IsFinished = false;
        _disposables = OnBeforePlay(options);
        Rotator.StartRotation();
        Animator.ResetAnimation();
        Animator.Play();
        yield return Wait.Until(() => IsFinished);
        Animator.Stop();
        Object.Active = false;
        IsBusy = false;
    }

    public void Rescale(SmileScaleType scale) => Transform.LocalScale = new Vector3(Scales[scale], Scales[scale], 1);

    public void AdjustSortingOrder(int sortingOrder) => Animator.AdjustSortingOrder(sortingOrder);

    public void RestoreSortingOrder() => Animator.RestoreSortingOrder();

    /// <summary>Takes its place, and listens to its animation until the next play.</summary>
    protected abstract IDisposable OnBeforePlay(SmileAnimationOptions options);

    /// <summary>Calls something whenever the animation tells of one kind of thing.</summary>
    protected IDisposable On(AnimationEventType type, Action action) =>
        Animator.Events.Subscribe(told =>
        {
            if (told == type)
                action();
        });

    protected override void OnDestroy()
    {
        Rotator.StopRotation();
        _disposables?.Dispose();
    }
}
