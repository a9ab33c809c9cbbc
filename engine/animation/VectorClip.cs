using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// A timeline of drawn frames, numbered from 1: piles of money, arrows, pictures that change step by step. Clips on objects below it
/// play on their own, but take its colours too.
/// </summary>
public sealed class VectorClip : Renderer, IAnimated
{
    IReadOnlyList<Sprite> _frames = [];
    int _frame = 1;
    float _time;
    Vector4 _multiply = Vector4.One,
        _add;

    /// <summary>One picture for each frame.</summary>
    public IReadOnlyList<Sprite> Frames
    {
        get => _frames;
        set
        {
            _frames = value;
            GoTo(Math.Min(_frame, value.Count));
            // The number may be the same, the picture isn't.
            Repaint();
        }
    }

    public float FramesPerSecond { get; set; } = 30;

    public bool Loops { get; set; } = true;

    /// <summary>Seconds from the first frame to the end of the last.</summary>
    public float Duration => _frames.Count / FramesPerSecond;

    public int Frame => _frame;

    public bool Playing { get; private set; }

    /// <summary>Multiplies red, green, blue and opacity, 0 to 1 and above.</summary>
    public Vector4 Multiply
    {
        get => _multiply;
        set => Recolor(value, _add);
    }

    /// <summary>Added to red, green, blue and opacity after multiplying.</summary>
    public Vector4 Add
    {
        get => _add;
        set => Recolor(_multiply, value);
    }

    /// <summary>Plays from the first frame.</summary>
    public void Play()
    {
        GoTo(1);
        Playing = true;
    }

    /// <summary>Shows a frame and stays there. Numbers beyond the ends give the nearest frame.</summary>
    public void GoTo(int frame)
    {
        Playing = false;
        _time = 0;
        Show(frame);
    }

    /// <summary>Puts this clip and all clips below it into one layer and order.</summary>
    public void SetOrder(string layer, int order)
    {
        foreach (var clip in Object.GetAllInChildren<VectorClip>(alsoHidden: true))
            (clip.Layer, clip.Order) = (layer, order);
    }

    public override SKRect Bounds => _frames.Count > 0 ? _frames[_frame - 1].Bounds : SKRect.Empty;

    protected internal override object? Likeness => _frames.Count > 0 ? (_frames[_frame - 1], Colors) : null;

    /// <summary>Its own colours under those of the clips above it; null for plain ones.</summary>
    ColorEffect? Colors
    {
        get
        {
            var (multiply, add) = (_multiply, _add);
            for (var above = Above(this); above != null; above = Above(above))
                (multiply, add) = (multiply * above._multiply, add * above._multiply + above._add);
            return multiply == Vector4.One && add == Vector4.Zero ? null : new ColorEffect { Multiply = multiply, Add = add };
        }
    }

    public override void Paint(SKCanvas canvas, float opacity)
    {
        if (_frames.Count > 0)
            _frames[_frame - 1].Draw(canvas, Bounds, Colors, opacity);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Animations.Add(this);
    }

    protected override void OnDisable()
    {
        World.Animations.Remove(this);
        base.OnDisable();
    }

    void IAnimated.Advance(float seconds)
    {
        if (!Playing)
            return;
        _time += seconds;
        int passed = (int)(_time * FramesPerSecond + 1e-3f);
        if (passed < _frames.Count)
            Show(passed + 1);
        else if (Loops)
        {
            _time -= passed / _frames.Count * Duration;
            Show(passed % _frames.Count + 1);
        }
        else
            GoTo(_frames.Count);
    }

    static VectorClip? Above(VectorClip clip) => clip.Object.Parent?.GetInParents<VectorClip>();

    void Show(int frame)
    {
        frame = Math.Clamp(frame, 1, Math.Max(1, _frames.Count));
        if (frame == _frame)
            return;
        _frame = frame;
        Repaint();
    }

    void Recolor(Vector4 multiply, Vector4 add)
    {
        (_multiply, _add) = (multiply, add);
        foreach (var clip in Object.GetAllInChildren<VectorClip>(alsoHidden: true))
            clip.Repaint();
    }
}
