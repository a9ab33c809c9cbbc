using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>
/// A rectangle on a canvas. Its anchors are points of the parent's rectangle (0, 0 lower left; 1, 1 upper right); size and place are
/// measured from them. Templates mostly use <see cref="Place"/>, <see cref="At"/> and <see cref="Fill"/>, which take numbers as they
/// are read off a picture: to the right and down.
/// </summary>
public sealed class RectTransform : Transform
{
    Vector2 _anchorMin = new(.5f),
        _anchorMax = new(.5f),
        _pivot = new(.5f),
        _pictured = new(.5f);
    Vector2 _anchored,
        _sizeDelta;
    float _z;
    Vector2 _size;
    bool _sizeStale = true;

    // The width and height that code gave, kept while a layout has its way with them; no number where it gave none.
    Vector2 _own = new(float.NaN);
    bool _widthArranged,
        _heightArranged;

    internal RectTransform(SceneObject o)
        : base(o) { }

    RectTransform? ParentRect => Parent as RectTransform;

    internal LayoutGroup? Group { get; set; }

    internal SizeFitter? Fitter { get; set; }

    internal LayoutElement? Element { get; set; }

    /// <summary>A layout above decides about place and size.</summary>
    internal bool IsArranged => ParentRect?.Group != null && Element is not { Ignored: true };

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Set(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Set(ref _anchorMax, value);
    }

    /// <summary>The point that is placed, turned and scaled about.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => Set(ref _pivot, value);
    }

    /// <summary>Place of the pivot, measured from its place between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchored;
        set
        {
            value = Sound(value, _anchored);
            if (_anchored == value)
                return;
            _anchored = value;
            Changed();
        }
    }

    /// <summary>What the rectangle has more than the span of its anchors.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set
        {
            value = Sound(value, _sizeDelta);
            Own(value);
            Set(ref _sizeDelta, value);
        }
    }

    /// <summary>Current width and height. Setting them keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            if (_sizeStale)
            {
                _sizeStale = false;
                _size = (_anchorMax - _anchorMin) * (ParentRect?.Size ?? Vector2.Zero) + _sizeDelta;
            }
            return _size;
        }
        set => SizeDelta = value - (_anchorMax - _anchorMin) * (ParentRect?.Size ?? Vector2.Zero);
    }

    public float Width
    {
        get => Size.X;
        set => Size = Size with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = Size with { Y = value };
    }

    /// <summary>Lower left corner, measured from the lower anchor.</summary>
    public Vector2 OffsetMin
    {
        get => _anchored - _sizeDelta * _pivot;
        set
        {
            var moved = Sound(value, OffsetMin) - OffsetMin;
            Own(_sizeDelta - moved);
            _sizeDelta -= moved;
            _anchored += moved * (Vector2.One - _pivot);
            Resized();
        }
    }

    /// <summary>Upper right corner, measured from the upper anchor.</summary>
    public Vector2 OffsetMax
    {
        get => _anchored + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var moved = Sound(value, OffsetMax) - OffsetMax;
            Own(_sizeDelta + moved);
            _sizeDelta += moved;
            _anchored += moved * _pivot;
            Resized();
        }
    }

    /// <summary>Lower left corner in local points (y up).</summary>
    public Vector2 Min => -_pivot * Size;

    /// <summary>Upper right corner in local points (y up).</summary>
    public Vector2 Max => (Vector2.One - _pivot) * Size;

    /// <summary>The rectangle as drawing code sees it: pivot at 0, y down.</summary>
    public SKRect Picture => new(Min.X, -Max.Y, Max.X, -Min.Y);

    /// <summary>Corners in the world: lower left, upper left, upper right, lower right.</summary>
    public Vector2[] WorldCorners => [ToWorld(Min), ToWorld(new(Min.X, Max.Y)), ToWorld(Max), ToWorld(new(Max.X, Min.Y))];

    public bool Contains(Vector2 world) => TryToLocal(world, out var p) && p.X >= Min.X && p.Y >= Min.Y && p.X < Max.X && p.Y < Max.Y;

    public override Vector3 LocalPosition
    {
        get => PositionInParent;
        set
        {
            if (_z != value.Z)
            {
                _z = value.Z;
                Object.World.Drawing.OrderChanged();
                Changed();
            }
            AnchoredPosition = new Vector2(value.X, value.Y) - Reference;
        }
    }

    /// <summary>The pivot's place between the anchors, measured from the parent's pivot.</summary>
    Vector2 Reference =>
        ParentRect is { } parent ? parent.Min + parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot) : Vector2.Zero;

    protected override Vector3 PositionInParent => new(Reference + _anchored, _z);

    /// <summary>Puts the rectangle into its parent by its upper left corner: x to the right, y down.</summary>
    public RectTransform Place(float x, float y, float width, float height) => At(0, 0, x, y, width, height, new Vector2(0, 1));

    /// <summary>Puts the rectangle at a point of its parent, given as shares of width and height from the upper left; x and y move it right and down.</summary>
    public RectTransform At(float shareX, float shareY, float x, float y, float width, float height, Vector2? pivot = null)
    {
        _anchorMin = _anchorMax = new Vector2(shareX, 1 - shareY);
        // The same point of the rectangle itself, so that (1, 0, -24, 24) keeps its distance to the upper right corner.
        _pivot = pivot ?? _anchorMin;
        _anchored = new Vector2(x, -y);
        _sizeDelta = new Vector2(width, height);
        // A layout takes 0 for "as large as the contents".
        _own = new Vector2(width == 0 ? float.NaN : width, height == 0 ? float.NaN : height);
        _widthArranged = _heightArranged = false;
        Resized();
        return this;
    }

    /// <summary>Fills the parent but for these margins.</summary>
    public RectTransform Fill(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        _anchorMin = Vector2.Zero;
        _anchorMax = Vector2.One;
        _sizeDelta = new Vector2(-left - right, -top - bottom);
        _anchored = new Vector2(left, bottom) + _sizeDelta * _pivot;
        _own = new Vector2(float.NaN);
        _widthArranged = _heightArranged = false;
        Resized();
        return this;
    }

    /// <summary>The rectangle changed its size, or lies otherwise round its pivot; raised once a change, before the next layout.</summary>
    public event Action? SizeChanged;

    /// <summary>The width or height that code gave the rectangle, whatever a layout made of it since; null when it gave none.</summary>
    internal float? OwnSize(Axis axis)
    {
        float own = _own[(int)axis];
        return float.IsNaN(own) ? null
            : IsSized(axis) ? own
            : Size[(int)axis];
    }

    bool IsSized(Axis axis) => axis == Axis.Horizontal ? _widthArranged : _heightArranged;

    /// <summary>A layout gives the rectangle its size on one axis, and its distance from the parent's left or upper edge.</summary>
    internal void Arrange(Axis axis, float size, float? start = null)
    {
        int i = (int)axis;
        if (size != Size[i])
        {
            if (!IsSized(axis) && !float.IsNaN(_own[i]))
                _own[i] = Size[i];
            if (axis == Axis.Horizontal)
                _widthArranged = true;
            else
                _heightArranged = true;
        }
        var before = (_anchorMin, _anchorMax, _sizeDelta, _anchored);
        _sizeDelta[i] += size - Size[i];
        if (start is { } from)
        {
            // Both anchors at the left or the upper edge: 0 across, 1 up.
            _anchorMin[i] = _anchorMax[i] = i;
            _sizeDelta[i] = size;
            _anchored[i] = Measuring.Finite(axis == Axis.Horizontal ? from + _pivot.X * size : -from - (1 - _pivot.Y) * size);
        }
        if (before != (_anchorMin, _anchorMax, _sizeDelta, _anchored))
            Resized(arranged: true);
    }

    void Own(Vector2 sizeDelta)
    {
        if (sizeDelta.X != _sizeDelta.X)
        {
            _own.X = 0;
            _widthArranged = false;
        }
        if (sizeDelta.Y != _sizeDelta.Y)
        {
            _own.Y = 0;
            _heightArranged = false;
        }
    }

    /// <summary>A division by 0 in the caller's reckoning leaves things as they were.</summary>
    static Vector2 Sound(Vector2 value, Vector2 old) =>
        new(float.IsFinite(value.X) ? value.X : old.X, float.IsFinite(value.Y) ? value.Y : old.Y);

    void Set(ref Vector2 field, Vector2 value)
    {
        value = Sound(value, field);
        if (field == value)
            return;
        field = value;
        Resized();
    }

    void Resized(bool arranged = false)
    {
        if (Object.Destroyed)
            return;
        var old = _size;
        bool hasOtherPivot = _pictured != _pivot;
        _pictured = _pivot;
        _sizeStale = true;
        Changed();
        if (Size == old)
        {
            // Pictures are painted round the pivot.
            if (hasOtherPivot)
                SizeChanged.Raise(World);
            return;
        }
        if (!arranged)
            World.Layout.Mark(this);
        SizeChanged.Raise(World);
        for (int i = 0; i < Object.Children.Count; i++)
            Object.Children[i].RectOrNull?.Resized();
    }

    World World => Object.World;

    internal override void ParentChanged() => Resized();

    internal override void ChildrenChanged() => World.Layout.Mark(this);

    internal override void VisibilityChanged() => ParentRect?.ChildrenChanged();
}
