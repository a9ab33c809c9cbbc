namespace Mercavia.Engine;

/// <summary>
/// Makes its rectangle as large as its contents, whatever size it was given before. Where a layout above arranges the rectangle, it
/// has the last word and only asks the contents.
/// </summary>
public sealed class SizeFitter : Component
{
    public bool FitsWidth
    {
        get;
        set => Set(ref field, value);
    }

    public bool FitsHeight
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where the width stops growing, so that a text breaks into lines.</summary>
    public float MaxWidth
    {
        get;
        set => Set(ref field, value);
    } = float.PositiveInfinity;

    public float MaxHeight
    {
        get;
        set => Set(ref field, value);
    } = float.PositiveInfinity;

    internal bool Fits(Axis axis) => axis == Axis.Horizontal ? FitsWidth : FitsHeight;

    internal float Max(Axis axis) => axis == Axis.Horizontal ? MaxWidth : MaxHeight;

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (ActiveAndEnabled)
            World.Layout.Mark(Rect);
    }

    protected override void OnEnable()
    {
        Rect.Fitter = this;
        World.Layout.Mark(Rect);
    }

    protected override void OnDisable()
    {
        if (Rect.Fitter == this)
            Rect.Fitter = null;
    }
}
