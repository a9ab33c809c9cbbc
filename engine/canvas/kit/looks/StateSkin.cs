using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Dresses a control that lies flat: one look a state, faded over, and the focus ring.</summary>
public sealed class StateSkin : Graphic
{
    StateMotion? _motion;
    Look? _now, _before;
    float _change = 1;
    Tween? _changing;

    /// <summary>Gives the look of a state; null shows nothing.</summary>
    public Func<ControlState, Look?>? Looks
    {
        get;
        set
        {
            field = value;
            if (_motion != null)
                Follow();
        }
    }

    /// <summary>Corners of the focus ring; 0 shows none.</summary>
    public float RingRadius { get; set; }

    public override SKRect Bounds => base.Bounds.Grown(Math.Max(45, _now?.Reach ?? 0));

    protected override void OnEnable()
    {
        base.OnEnable();
        _motion = StateMotion.Of(this);
        _motion.Moved += Follow;
        _now = Looks?.Invoke(_motion.State);
    }

    protected override void OnDisable()
    {
        _motion!.Moved -= Follow;
        _before = null;
        base.OnDisable();
    }

    void Follow()
    {
        var look = Looks?.Invoke(_motion!.State);
        if (!Equals(look, _now))
        {
            (_before, _now) = (_now, look);
            _changing?.Kill();
            _changing = World.Tweens.To(0f, 1f, Pace.Change, v =>
            {
                _change = v;
                Repaint();
            }, this);
        }
        Repaint();
    }

    public override void Paint(SKCanvas canvas, float opacity)
    {
        var baked = BakedLooks.Of(World);
        var area = base.Bounds;
        float scale = Canvas?.PixelsPerUnit ?? World.Camera.PixelsPerUnit;
        opacity *= Tinted.Alpha / 255f;
        if (RingRadius > 0)
            FocusLook.Draw(baked, canvas, RingRadius, area, _motion!, opacity, scale);
        if (_before != null && _change < 1)
            // The old look stays whole below the new one, or the ground would show through.
            baked.Draw(canvas, _before, area, _now == null ? opacity * (1 - _change) : opacity, scale);
        if (_now != null)
            baked.Draw(canvas, _now, area, opacity * _change, scale);
    }
}
