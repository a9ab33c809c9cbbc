using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Moves its content behind a window: by dragging, wheel, scrollbars or code. Positions are those of the content's anchors, shares
/// count from the lower left, so the top of a list is 1. Subclasses can take over each step.
/// </summary>
public partial class ScrollView : Component
{
    // Below these a rounding error is no movement, in units and units a second.
    const float Least = .001f,
        LeastSpeed = 1;

    readonly ScrollbarLink _across,
        _up;
    Vector2 _previous,
        _wheel;
    bool _moved;
    (Vector2 Min, Vector2 Max) _previousContent,
        _previousView;

    public ScrollView()
    {
        Changed = new Signal<Vector2>(this);
        Rested = new Signal(this);
        _across = new ScrollbarLink(this, Axis.Horizontal);
        _up = new ScrollbarLink(this, Axis.Vertical);
    }

    /// <summary>Tells the position as shares whenever the content moved, whoever moved it. Raised once a frame, before the layout.</summary>
    public Signal<Vector2> Changed { get; }

    /// <summary>The content came to rest after the user moved it.</summary>
    public Signal Rested { get; }

    public RectTransform? Content { get; set; }

    /// <summary>What the content is seen through; the view's own rectangle when there is none.</summary>
    public RectTransform? Viewport { get; set; }

    /// <summary>It's a list, not something to read.</summary>
    public virtual bool HasRows => false;

    public bool Horizontal { get; set; } = true;

    public bool Vertical { get; set; } = true;

    public ScrollMovement Movement { get; set; } = ScrollMovement.Elastic;

    /// <summary>Seconds that springing back takes.</summary>
    public float Elasticity { get; set; } = .1f;

    /// <summary>Rolls on when it is let go.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>What is left of the speed after a second.</summary>
    public float Deceleration { get; set; } = .135f;

    /// <summary>Units that a notch of the wheel moves the content.</summary>
    public float WheelStep { get; set; } = 100;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    public Scrollbar? HorizontalScrollbar
    {
        get => _across.Bar;
        set => _across.Bar = value;
    }

    public Scrollbar? VerticalScrollbar
    {
        get => _up.Bar;
        set => _up.Bar = value;
    }

    public ScrollbarVisibility HorizontalVisibility
    {
        get => _across.Visibility;
        set => _across.Visibility = value;
    }

    public ScrollbarVisibility VerticalVisibility
    {
        get => _up.Visibility;
        set => _up.Visibility = value;
    }

    /// <summary>Room between the viewport and a scrollbar that takes room from it.</summary>
    public float VerticalScrollbarSpacing
    {
        get => _up.Spacing;
        set => _up.Spacing = value;
    }

    protected RectTransform View => Viewport ?? Rect;

    /// <summary>The viewport in its own points.</summary>
    protected (Vector2 Min, Vector2 Max) ViewBounds { get; private set; }

    /// <summary>The content in the viewport's points, filled up to the viewport's size on the side that its pivot points away from.</summary>
    protected (Vector2 Min, Vector2 Max) ContentBounds { get; private set; }

    public Vector2 NormalizedPosition
    {
        get => new(Position(0), Position(1));
        set
        {
            SetPosition(0, value.X);
            SetPosition(1, value.Y);
        }
    }

    public float HorizontalPosition
    {
        get => Position(0);
        set => SetPosition(0, value);
    }

    public float VerticalPosition
    {
        get => Position(1);
        set => SetPosition(1, value);
    }

    /// <summary>Stops rolling, springing back and what is left of a turn of the wheel.</summary>
    public void StopMovement() => Velocity = _wheel = Vector2.Zero;

    float Position(int axis)
    {
        UpdateBounds();
        float hidden = Hidden(axis),
            before = ViewBounds.Min[axis] - ContentBounds.Min[axis];
        return hidden > Least ? before / hidden
            : before > Least ? 1
            : 0;
    }

    void SetPosition(int axis, float share)
    {
        if (Content == null || !float.IsFinite(share))
            return;
        World.Layout.RebuildMarked();
        UpdateBounds();
        var position = Content.AnchoredPosition;
        float moved = ViewBounds.Min[axis] - share * Math.Max(0, Hidden(axis)) - ContentBounds.Min[axis];
        if (Math.Abs(moved) <= Least)
            return;
        position[axis] += moved;
        Content.AnchoredPosition = position;
        Velocity = axis == 0 ? Velocity with { X = 0 } : Velocity with { Y = 0 };
        UpdateBounds();
    }

    float Hidden(int axis) => ContentBounds.Max[axis] - ContentBounds.Min[axis] - (ViewBounds.Max[axis] - ViewBounds.Min[axis]);

    /// <summary>Looks where viewport and content are now.</summary>
    protected virtual void UpdateBounds()
    {
        ViewBounds = (View.Min, View.Max);
        if (Content == null)
        {
            ContentBounds = ViewBounds;
            return;
        }
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        for (int corner = 0; corner < 4; corner++)
            if (View.TryToLocal(Content.ToWorld(Content.Min + Content.Size * new Vector2(corner & 1, corner >> 1)), out var p))
                (min, max) = (Vector2.Min(min, p), Vector2.Max(max, p));
        if (min.X > max.X)
            (min, max) = ViewBounds;
        var spare = Vector2.Max(ViewBounds.Max - ViewBounds.Min - (max - min), Vector2.Zero);
        ContentBounds = (min - spare * Content.Pivot, max + spare * (Vector2.One - Content.Pivot));
    }

    /// <summary>How far the content would have to come back, moved by this, to fill the viewport.</summary>
    protected virtual Vector2 Overshoot(Vector2 moved)
    {
        if (Movement == ScrollMovement.Unrestricted)
            return Vector2.Zero;
        var (min, max) = (ViewBounds.Min - ContentBounds.Min - moved, ViewBounds.Max - ContentBounds.Max - moved);
        return new Vector2(
            !Horizontal ? 0
                : min.X < -Least ? min.X
                : max.X > Least ? max.X
                : 0,
            !Vertical ? 0
                : max.Y > Least ? max.Y
                : min.Y < -Least ? min.Y
                : 0
        );
    }

    protected virtual void SetContentPosition(Vector2 position)
    {
        if (Content == null)
            return;
        var old = Content.AnchoredPosition;
        Content.AnchoredPosition = new Vector2(Horizontal ? position.X : old.X, Vertical ? position.Y : old.Y);
        UpdateBounds();
    }

    /// <summary>The harder it is pulled, the less it gives.</summary>
    protected static float Rubber(float overshoot, float length) =>
        length <= 0 ? 0 : (1 - 1 / (Math.Abs(overshoot) * .55f / length + 1)) * length * Math.Sign(overshoot);

    /// <summary>What is due of the wheel's movement in this frame.</summary>
    void Roll(float seconds)
    {
        if (_wheel == Vector2.Zero || Content == null)
            return;
        var part = _wheel.Length() < 1 ? _wheel : _wheel * (1 - MathF.Exp(-seconds * 20));
        _wheel -= part;
        var overshoot = Overshoot(part);
        if (overshoot != Vector2.Zero)
            _wheel = Vector2.Zero;
        SetContentPosition(Content.AnchoredPosition + part + overshoot);
    }

    protected override void OnLateUpdate()
    {
        if (Content == null)
            return;
        if (!World.Layout.Running)
            World.Layout.RebuildMarked();
        UpdateBounds();
        float seconds = World.Clock.RealDelta;
        Roll(seconds);
        var overshoot = Overshoot(Vector2.Zero);
        if (!Dragging && (overshoot != Vector2.Zero || Velocity != Vector2.Zero))
            Move(overshoot, seconds);
        else if (Dragging && Inertia && seconds > 0)
            Velocity = Vector2.Lerp(Velocity, (Content.AnchoredPosition - _previous) / seconds, Math.Min(1, seconds * 10));
        if (Content.AnchoredPosition != _previous || ContentBounds != _previousContent || ViewBounds != _previousView)
        {
            Remember();
            overshoot = Overshoot(Vector2.Zero);
            Follow(_across, 0, overshoot.X);
            Follow(_up, 1, overshoot.Y);
            Changed.Raise(NormalizedPosition);
        }
        bool moves = Dragging || _wheel != Vector2.Zero || Velocity != Vector2.Zero || Overshoot(Vector2.Zero) != Vector2.Zero;
        if (_moved && !moves)
            Rested.Raise();
        _moved = moves;
    }

    void Remember()
    {
        _previous = Content!.AnchoredPosition;
        _previousContent = ContentBounds;
        _previousView = ViewBounds;
    }

    void Move(Vector2 overshoot, float seconds)
    {
        var (position, velocity) = (Content!.AnchoredPosition, Velocity);
        for (int i = 0; i < 2; i++)
        {
            float speed = velocity[i];
            if (Movement == ScrollMovement.Elastic && overshoot[i] != 0)
                position[i] = Damping.Approach(position[i], position[i] + overshoot[i], ref speed, Elasticity, seconds);
            else if (Inertia)
            {
                speed *= MathF.Pow(Deceleration, seconds);
                position[i] += speed * seconds;
            }
            else
                speed = 0;
            velocity[i] = Math.Abs(speed) < LeastSpeed ? 0 : speed;
        }
        Velocity = velocity;
        if (Movement == ScrollMovement.Clamped)
            position += Overshoot(position - Content.AnchoredPosition);
        SetContentPosition(position);
    }

    void Follow(ScrollbarLink link, int axis, float overshoot)
    {
        float content = ContentBounds.Max[axis] - ContentBounds.Min[axis],
            view = ViewBounds.Max[axis] - ViewBounds.Min[axis];
        link.Follow(content > 0 ? (view - Math.Abs(overshoot)) / content : 1, Position(axis), Hidden(axis) > Least);
    }

    protected override void OnEnable()
    {
        // Gaps between the rows can be dragged too.
        if (View.Object.Get<Graphic>() == null)
            View.Object.Add<HitArea>();
        World.Selection.Changed += Follow;
    }

    protected override void OnDisable()
    {
        World.Selection.Changed -= Follow;
        _finger = null;
        StopMovement();
    }
}
