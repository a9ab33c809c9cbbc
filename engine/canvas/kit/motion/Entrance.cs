using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Lets a window pop up and shrink away. A veil behind it stays dark when one window follows another.</summary>
public sealed class Entrance : Component
{
    SceneObject? _shield;
    Vector3? _size;
    Tween? _motion;

    /// <summary>What grows, shrinks and fades; by itself everything on the object.</summary>
    public RectTransform? Window { get; set; }

    /// <summary>Darkens what lies behind the window.</summary>
    public Surface? Veil { get; set; }

    OpacityGroup All => Object.GetOrAdd<OpacityGroup>();

    OpacityGroup Fading => (Window?.Object ?? Object).GetOrAdd<OpacityGroup>();

    Vector3 Small => (_size ?? Vector3.One) * new Vector3(Pace.WindowFrom, Pace.WindowFrom, 1);

    /// <summary>Comes, and calls when it stands. It answers at once.</summary>
    public void Appear(Action? then = null)
    {
        All.Frozen = false;
        _shield?.Active = false;
        Fading.Opacity = 0;
        _size ??= Window?.LocalScale;
        Window?.LocalScale = Small;
        Veil?.Opacity = World.Item(static _ => new Leaving()).TakeVeil();
        Move(1, _size, Pace.WindowIn, Eases.Back, then);
    }

    /// <summary>Goes, and calls when it has gone. Whoever called it hides or destroys the object then. Nothing in it answers any more.</summary>
    public void Leave(Action? then = null)
    {
        All.Frozen = true;
        // Not only buttons hear pointers, and those must not reach what lies behind either.
        _shield ??= Object.AddRect("Shield").Add<HitArea>().Fill().Object;
        _shield.Active = true;
        _size ??= Window?.LocalScale;
        World.Item(static _ => new Leaving()).Last = this;
        Move(0, Small, Pace.WindowOut, Eases.In, then);
    }

    // Whoever comes next would keep the whole window in memory.
    protected override void OnDestroy()
    {
        var leaving = World.Item(static _ => new Leaving());
        if (leaving.Last == this)
            leaving.Last = null;
    }

    void Move(float opacity, Vector3? size, float seconds, Ease ease, Action? then)
    {
        _motion?.Kill();
        var motion = World.Tweens.Sequence(this).Insert(0, Fading.FadeTo(opacity, seconds));
        if (Window is { } window && size is { } scale)
            motion.Insert(0, window.ScaleTo(scale, seconds).By(ease));
        if (Veil is { } veil)
            motion.Insert(0, World.Tweens.To(veil.Opacity, opacity, seconds, share => Veil?.Opacity = share, veil));
        _motion = motion.Then(then);
    }

    /// <summary>Hands the veil of a window that leaves on to the one that comes.</summary>
    sealed class Leaving
    {
        public Entrance? Last { get; set; }

        public float TakeVeil()
        {
            if (!Last.Alive() || Last.Veil is not { } veil)
                return 0;
            float opacity = veil.Opacity;
            veil.Opacity = 0;
            Last.Veil = null;
            return opacity;
        }
    }
}
