using System.Collections;
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Plays an emoji from the hand that throws it to what is left of it. Disposing it takes all parts away at once.</summary>
/// <param name="coroutines">What the play ends with.</param>
public abstract class SmileController(EmojiDefinition definition, Component coroutines, SmileScaleType scale)
    : ISortingOrderController,
        IDisposable
{
    readonly Subject<Unit> _finished = new();
    readonly SmilesPool _pool = new(coroutines.World, definition, scale);
    Routine? _animation;

    /// <summary>Something has landed.</summary>
    public event Action? Hit;

    /// <summary>All is through. Whatever repeats itself never is.</summary>
    public Observable<Unit> ObserveFinish() => _finished;

    public void Play(SmileControllerOptions options) => _animation = coroutines.StartRoutine(PlayRoutine(options));

    public void StopAnimation()
    {
        _animation?.Stop();
        _animation = null;
    }

    public void Dispose()
    {
        StopAnimation();
        _pool.Dispose();
        _finished.Dispose();
    }

    public void AdjustSortingOrder(int sortingOrder) => _pool.AdjustSortingOrder(sortingOrder);

    public void RestoreSortingOrder() => _pool.RestoreSortingOrder();

    protected abstract IEnumerator PlayWithProjectileThrow(SmileProjectileThrower thrower, SmileControllerOptions options);

    protected abstract IEnumerator PlayWithSelfThrow(SmileSelfThrower thrower, SmileControllerOptions options);

    protected CoroutinesJoin CreateJoin() => new(coroutines);

    /// <summary>Lets something fly, and shows where it hits.</summary>
    protected void Send(
        CoroutinesJoin flights,
        CoroutinesJoin? hits,
        Transform root,
        SmileAnimationOptions way,
        SmileControllerOptions options
    )
    {
        var projectile = _pool.GetProjectile(root)!;
        // For this flight only: the projectile will be used again.
        if (hits != null)
            projectile.ObserveHit().Take(1).Subscribe(_ => ShowHit(hits, options));
        flights.Add(projectile.Play(way));
    }

    protected void ShowHit(CoroutinesJoin hits, SmileControllerOptions options)
    {
        // Its window has closed while it flew.
        if (!coroutines.ActiveAndEnabled)
            return;
        hits.Add(_pool.GetHit(options.HitPoint)!.Play(options.GetHitOptions()));
        Hit.Raise(coroutines.World);
    }

    IEnumerator PlayRoutine(SmileControllerOptions options)
    {
        var thrower = _pool.GetThrower(options.ThrowerPoint);
        yield return thrower switch
        {
            SmileProjectileThrower other => PlayWithProjectileThrow(other, options),
            SmileSelfThrower self => PlayWithSelfThrow(self, options),
            _ => throw new NotImplementedException($"#smiles.preview unexpected smile thrower: {thrower?.GetType().Name}"),
        };
        _finished.OnNext(Unit.Default);
    }
}
