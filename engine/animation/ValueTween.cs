namespace Mercavia.Engine;

/// <summary>Moves one value of one target. Getter and setter are static functions, so equal ones mean the same value.</summary>
sealed class ValueTween<TTarget, T> : Tween
    where TTarget : class
{
    readonly TTarget _target;
    readonly Func<TTarget, T> _get;
    readonly Action<TTarget, T> _set;
    readonly Func<T, T, float, T> _mix;
    readonly T _end;
    T _start = default!;

    public ValueTween(
        World world,
        object? owner,
        TTarget target,
        Func<TTarget, T> get,
        Action<TTarget, T> set,
        T end,
        float seconds,
        Func<T, T, float, T>? mix = null
    )
        : base(world, owner, Eases.Default)
    {
        _target = target;
        _get = get;
        _set = set;
        _end = end;
        _mix = mix ?? Blend<T>.Mix;
        // Nothing is seen of anything shorter, and endless ones would turn round too often.
        Duration = seconds < 1e-4f ? 0 : seconds;
        if (Duration == 0)
            Seek(0);
    }

    private protected override bool IsOf(object target) => ReferenceEquals(target, _target);

    internal override bool IsRival(Tween other) =>
        other is ValueTween<TTarget, T> tween && ReferenceEquals(tween._target, _target) && tween._set == _set;

    private protected override void Begin() => _start = _get(_target);

    private protected override void Show(float share) => _set(_target, _mix(_start, _end, Curve(share)));
}
