using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Lets a window pop up and shrink away. A veil behind it stays dark when one window follows another.</summary>
public sealed class Entrance : Component
{
    /// <summary>Frames that a window waits at most until it is painted.</summary>
    const int Patience = 8;

    SceneObject? _shield;
    Vector3? _size;
    Tween? _motion;
    long _called;
    int _patience;

    /// <summary>What grows, shrinks and fades; by itself everything on the object.</summary>
    public RectTransform? Window { get; set; }

    /// <summary>Darkens what lies behind the window.</summary>
    public Surface? Veil { get; set; }

    /// <summary>What lies behind stays hidden by it when another window comes over this one.</summary>
    public bool KeepsVeil { get; set; }

    OpacityGroup All => Object.GetOrAdd<OpacityGroup>();

    OpacityGroup Fading => (Window?.Object ?? Object).GetOrAdd<OpacityGroup>();

    Vector3 Small => (_size ?? Vector3.One) * new Vector3(Pace.WindowFrom, Pace.WindowFrom, 1);

    /// <summary>Comes, and calls when it stands. It answers at once.</summary>
    public void Appear(Action? then = null)
    {
        All.Frozen = false;
        _shield?.Active = false;
        Fading.Opacity = Drawing.Glimpse;
        _size ??= Window?.LocalScale;
        Window?.LocalScale = Small;
        var others = World.Item(static _ => new Others());
        Veil?.Opacity = others.TakeVeil();
        Move(1, others.Cover(this) ? 1 : 0, _size, Pace.WindowIn, Eases.Back, then);
        _called = World.Drawing.Frame;
        if (_called == 0)
            return;
        // Painted before it grows, it holds up neither itself nor what moves behind it.
        _patience = Patience;
        _motion!.Pause();
    }

    protected override void OnUpdate()
    {
        if (_motion is { Paused: true } && (_patience-- == 0 || (World.Drawing.Frame > _called && !World.Drawing.IsPaintingWindow)))
            _motion.Play();
    }

    /// <summary>Goes, and calls when it has gone. Whoever called it hides or destroys the object then. Nothing in it answers any more.</summary>
    public void Leave(Action? then = null)
    {
        All.Frozen = true;
        // Not only buttons hear pointers, and those must not reach what lies behind either.
        _shield ??= Object.AddRect("Shield").Add<HitArea>().Fill().Object;
        _shield.Active = true;
        _size ??= Window?.LocalScale;
        World.Item(static _ => new Others()).Leave(this);
        Move(0, 0, Small, Pace.WindowOut, Eases.In, then);
    }

    protected override void OnDisable() => World.Item(static _ => new Others()).Uncover(this);

    // Whoever comes next would keep the whole window in memory.
    protected override void OnDestroy() => World.Item(static _ => new Others()).Forget(this);

    void Move(float opacity, float shade, Vector3? size, float seconds, Ease ease, Action? then)
    {
        _motion?.Kill();
        var motion = World.Tweens.Sequence(this).Insert(0, Fading.FadeTo(opacity, seconds));
        if (Window is { } window && size is { } scale)
            motion.Insert(0, window.ScaleTo(scale, seconds).By(ease));
        if (Veil is { } veil)
            motion.Insert(0, World.Tweens.To(veil.Opacity, shade, seconds, share => Veil?.Opacity = share, veil));
        _motion = motion.Then(then);
    }

    void FadeVeil(float opacity, float seconds)
    {
        if (Veil is { } veil)
            World.Tweens.To(veil.Opacity, opacity, seconds, share => Veil?.Opacity = share, veil);
    }

    /// <summary>
    /// Sees to it that windows over one another have one veil, that of the uppermost, unless one keeps its own, and hands the veil of one that leaves on to the
    /// one that comes.
    /// </summary>
    sealed class Others
    {
        // The uppermost last.
        readonly List<Entrance> _open = new();
        Entrance? _last;

        /// <summary>False for a window that comes below another, whose veil hides it too.</summary>
        public bool Cover(Entrance window)
        {
            _open.Remove(window);
            if (window.Veil == null)
                return true;
            int place = _open.FindLastIndex(other => HeightOf(other) <= HeightOf(window)) + 1;
            bool isUppermost = place == _open.Count;
            if (isUppermost && _open is [.., { KeepsVeil: false } below])
                below.FadeVeil(0, Pace.WindowIn);
            _open.Insert(place, window);
            return isUppermost;
        }

        static int HeightOf(Entrance window) => window.Object.GetInParents<Canvas>()?.Order ?? 0;

        public void Leave(Entrance window)
        {
            _last = window;
            Uncover(window);
        }

        /// <summary>Also one that ended without leaving.</summary>
        public void Forget(Entrance window)
        {
            if (_last == window)
                _last = null;
            Uncover(window);
        }

        public void Uncover(Entrance window)
        {
            if (_open.Count == 0)
                return;
            bool wasUppermost = _open[^1] == window;
            _open.Remove(window);
            if (wasUppermost && _open.Count > 0)
                _open[^1].FadeVeil(1, Pace.WindowOut);
        }

        public float TakeVeil()
        {
            if (!_last.Alive() || _last.Veil is not { } veil)
                return 0;
            float opacity = veil.Opacity;
            veil.Opacity = 0;
            _last.Veil = null;
            return opacity;
        }
    }
}
