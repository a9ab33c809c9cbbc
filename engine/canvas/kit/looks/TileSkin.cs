using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// Dresses a control as a glazed tile: the face brightens under a pointer and sinks when pressed, with everything that lies on it.
/// Radius and edge follow from its height unless they are set.
/// </summary>
public sealed class TileSkin : Graphic
{
    const float Lift = 2;

    StateMotion? _motion;
    Parts? _parts, _before;
    float _change = 1;
    Tween? _changing;

    sealed record Parts(Glaze Glaze, Look Body, Look PressedBody, Look Face, Look LitFace, Look PressedFace, float Radius, float Edge);

    public Glaze Glaze
    {
        get;
        set => Set(ref field, value);
    } = Glaze.Shell;

    /// <summary>Worn while the control is selected; null changes nothing.</summary>
    public Glaze? Selected
    {
        get;
        set => Set(ref field, value);
    }

    public float? Radius
    {
        get;
        set => Set(ref field, value);
    }

    public float? Edge
    {
        get;
        set => Set(ref field, value);
    }

    public bool Gloss
    {
        get;
        set => Set(ref field, value);
    } = true;

    public bool Shadow
    {
        get;
        set => Set(ref field, value);
    } = true;

    /// <summary>How much of the ornament shows, from 0 to a quarter.</summary>
    public float Ornament
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Whether the focus ring runs round this tile. A knob leaves that to its track.</summary>
    public bool Ring { get; set; } = true;

    /// <summary>Carries what lies on the tile.</summary>
    public RectTransform? Face { get; set; }

    /// <summary>The glaze that shows now, for whatever must be read on it. Told at once when the skin wakes.</summary>
    public event Action<Glaze>? Worn;

    public override SKRect Bounds => base.Bounds.Grown(45);

    float EdgeNow => Edge ?? (Rect.Height > 84 ? Engine.Edge.Large : Rect.Height > 70 ? Engine.Edge.Button : 5);

    protected override void OnEnable()
    {
        base.OnEnable();
        _motion = StateMotion.Of(this);
        _motion.Moved += Follow;
        Rect.SizeChanged += Rebuild;
        Rebuild();
    }

    protected override void OnDisable()
    {
        _motion!.Moved -= Follow;
        Rect.SizeChanged -= Rebuild;
        _before = null;
        base.OnDisable();
    }

    Glaze GlazeNow =>
        _motion!.State is var state && state.HasFlag(ControlState.Disabled) ? Glaze.Slate
        : state.HasFlag(ControlState.Selected) && Selected is { } selected ? selected
        : Glaze;

    void Rebuild()
    {
        if (!ActiveAndEnabled || _motion == null)
            return;
        var glaze = GlazeNow;
        bool live = glaze != Glaze.Slate;
        float edge = EdgeNow, radius = Math.Min(Radius ?? Math.Min(Engine.Radius.Button, Rect.Height * .32f), Rect.Height / 2);
        var lit = glaze with { Light = glaze.Light.Lit(.45f), Base = glaze.Base.Lit(.14f) };
        _parts = new Parts(
            glaze,
            new TileBodyLook(glaze, radius, edge, false, Shadow && live),
            new TileBodyLook(glaze, radius, edge, true, Shadow && live),
            new TileFaceLook(glaze, radius, false, Gloss && live, Ornament),
            new TileFaceLook(lit, radius, false, Gloss, Ornament),
            new TileFaceLook(glaze, radius, true, false, Ornament),
            radius,
            edge);
        Worn?.Invoke(glaze);
        Follow();
    }

    void Follow()
    {
        if (_parts == null)
            return;
        if (_parts.Glaze != GlazeNow)
        {
            _before = _parts;
            _changing?.Kill();
            _changing = World.Tweens.To(0f, 1f, Pace.Change, Fade, this);
            Rebuild();
            return;
        }
        if (Face != null)
            Face.Fill(0, Sunk, 0, _parts.Edge - Sunk);
        Repaint();
    }

    void Fade(float share)
    {
        _change = share;
        if (share >= 1)
            _before = null;
        Repaint();
    }

    /// <summary>How far the face stands below its place at rest.</summary>
    float Sunk => _motion!.Press * (_parts!.Edge - 2) - _motion.Hover * (1 - _motion.Press) * Lift;

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (_parts is not { } parts || _motion is not { } motion)
            return;
        var baked = BakedLooks.Of(World);
        var area = base.Bounds;
        float scale = Canvas?.PixelsPerUnit ?? World.Camera.PixelsPerUnit;
        opacity *= Tinted.Alpha / 255f;
        if (Ring)
            FocusLook.Draw(baked, canvas, parts.Radius, area, motion, opacity, scale);
        if (_before != null && _change < 1)
        {
            Draw(baked, canvas, _before, area, opacity, scale);
            opacity *= _change;
        }
        Draw(baked, canvas, parts, area, opacity, scale);
    }

    void Draw(BakedLooks baked, SKCanvas canvas, Parts parts, SKRect area, float opacity, float scale)
    {
        float press = _motion!.Press, hover = _motion.Hover;
        if (press > 0)
            baked.Draw(canvas, parts.PressedBody, area, opacity, scale);
        baked.Draw(canvas, parts.Body, area, opacity * (1 - press), scale);
        var face = new SKRect(area.Left, area.Top + Sunk, area.Right, area.Bottom - parts.Edge + Sunk);
        if (press < 1)
            baked.Draw(canvas, parts.Face, face, opacity, scale);
        baked.Draw(canvas, parts.LitFace, face, opacity * hover * (1 - press), scale);
        baked.Draw(canvas, parts.PressedFace, face, opacity * press, scale);
    }

    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Rebuild();
    }
}
