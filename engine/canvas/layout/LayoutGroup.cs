namespace Mercavia.Engine;

/// <summary>
/// Arranges the children of its rectangle. A child keeps the size that it was given; one that was given none takes that of its
/// contents; <see cref="LayoutElement"/> and <see cref="SizeFitter"/> say otherwise. Switched off, it leaves the children where they are.
/// </summary>
public abstract class LayoutGroup : Component, IMeasured
{
    readonly Extent[] _extents = new Extent[2];
    readonly int[] _measuredIn = [-1, -1];
    List<RectTransform> _members = new();
    int _gatheredIn = -1;

    /// <summary>Room between the edges and the children.</summary>
    public Padding Padding
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>Where the children stand when they don't fill the rectangle.</summary>
    public Alignment Alignment
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The last child comes first.</summary>
    public bool Reversed
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The first child stands where reading begins: on the right in languages that are read from there.</summary>
    public bool FollowsReading
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The children that are arranged, in order: those that are switched on and not left out.</summary>
    protected internal IReadOnlyList<RectTransform> Members
    {
        get
        {
            if (_gatheredIn == World.Layout.Pass && World.Layout.Running)
                return _members;
            _gatheredIn = World.Layout.Pass;
            // A fresh list, since a handler may ask for a layout while the old one is being walked.
            _members = new(Object.Children.Count);
            foreach (var child in Object.Children)
                if (child is { Active: true, RectOrNull: { Element: not { Ignored: true } } rect })
                    _members.Add(rect);
            if (Reversed != (FollowsReading && World.Fonts.RightToLeft))
                _members.Reverse();
            return _members;
        }
    }

    public Extent? Measure(Axis axis)
    {
        int pass = World.Layout.Pass;
        if (_measuredIn[(int)axis] != pass)
        {
            _extents[(int)axis] = MeasureMembers(axis);
            _measuredIn[(int)axis] = pass;
        }
        return _extents[(int)axis];
    }

    /// <summary>What the children need together, padding included.</summary>
    protected abstract Extent MeasureMembers(Axis axis);

    /// <summary>Places and sizes the children along one axis. All widths are settled before the first height.</summary>
    protected internal abstract void Arrange(Axis axis);

    /// <summary>What a child wants.</summary>
    protected static Extent Wish(RectTransform child, Axis axis) => Measuring.Of(child, axis);

    /// <summary>Puts a child at a distance from the left or upper edge.</summary>
    protected static void Place(RectTransform child, Axis axis, float start, float size) => child.Arrange(axis, size, start);

    /// <summary>Length of the rectangle's inside.</summary>
    protected float Room(Axis axis) => Measuring.Sound(Rect.Size[(int)axis] - Padding.Along(axis));

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (ActiveAndEnabled)
            World.Layout.Mark(Rect);
    }

    protected override void OnEnable()
    {
        Rect.Group = this;
        World.Layout.Mark(Rect);
    }

    protected override void OnDisable()
    {
        if (Rect.Group == this)
            Rect.Group = null;
    }
}
