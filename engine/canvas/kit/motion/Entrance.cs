using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Lets a window pop up and shrink away, while everything on its object, the veil too, fades with it.</summary>
public sealed class Entrance : Component
{
    SceneObject? _shield;
    Vector3? _size;
    Tween? _motion;

    /// <summary>What grows and shrinks.</summary>
    public RectTransform? Window { get; set; }

    OpacityGroup Group => Object.GetOrAdd<OpacityGroup>();

    /// <summary>Comes, and calls when it stands. It answers at once.</summary>
    public void Appear(Action? then = null)
    {
        Group.Frozen = false;
        _shield?.Active = false;
        Group.Opacity = 0;
        _size ??= Window?.LocalScale;
        Window?.LocalScale = Small;
        Move(1, _size, Pace.WindowIn, Eases.Back, then);
    }

    /// <summary>Goes, and calls when it has gone. Whoever called it hides or destroys the object then. Nothing in it answers any more.</summary>
    public void Leave(Action? then = null)
    {
        Group.Frozen = true;
        // Not only buttons hear pointers, and those must not reach what lies behind either.
        _shield ??= Object.AddRect("Shield").Add<HitArea>().Fill().Object;
        _shield.Active = true;
        _size ??= Window?.LocalScale;
        Move(0, Small, Pace.WindowOut, Eases.In, then);
    }

    /// <summary>Stops where it is and calls nothing.</summary>
    public void Stop() => _motion?.Kill();

    Vector3 Small => (_size ?? Vector3.One) * new Vector3(Pace.WindowFrom, Pace.WindowFrom, 1);

    void Move(float opacity, Vector3? size, float seconds, Ease ease, Action? then)
    {
        Stop();
        var motion = World.Tweens.Sequence(this).Insert(0, Group.FadeTo(opacity, seconds));
        if (Window is { } window && size is { } scale)
            motion.Insert(0, window.ScaleTo(scale, seconds).By(ease));
        _motion = motion.Then(then);
    }
}
