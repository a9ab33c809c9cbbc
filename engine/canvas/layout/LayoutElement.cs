namespace Mercavia.Engine;

/// <summary>Tells a layout what size to give this rectangle. What is null is left to the rectangle's own size or its contents.</summary>
public sealed class LayoutElement : Component
{
    /// <summary>Left out by the layout above: stays where it is and takes no room.</summary>
    public bool Ignored
    {
        get;
        set => Set(ref field, value);
    }

    public float? MinWidth
    {
        get;
        set => Set(ref field, value);
    }

    public float? MinHeight
    {
        get;
        set => Set(ref field, value);
    }

    public float? PreferredWidth
    {
        get;
        set => Set(ref field, value);
    }

    public float? PreferredHeight
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Share of the room that is left over.</summary>
    public float? FlexibleWidth
    {
        get;
        set => Set(ref field, value);
    }

    public float? FlexibleHeight
    {
        get;
        set => Set(ref field, value);
    }

    internal (float? Min, float? Preferred, float? Flexible) Wish(Axis axis) =>
        axis == Axis.Horizontal ? (MinWidth, PreferredWidth, FlexibleWidth) : (MinHeight, PreferredHeight, FlexibleHeight);

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (ActiveAndEnabled)
            World.Layout.Mark(Rect);
    }

    protected override void OnEnable()
    {
        Rect.Element = this;
        World.Layout.Mark(Rect);
    }

    protected override void OnDisable()
    {
        if (Rect.Element == this)
            Rect.Element = null;
        World.Layout.Mark(Rect);
    }
}
