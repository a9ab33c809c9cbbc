using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Moves its content behind a window: by dragging, wheel, scrollbars or code. Positions are those of the content's anchors, shares
/// count from the lower left, so the top of a list is 1. Subclasses can take over each step.
/// </summary>
public class ScrollView : Component, IDragReady, IDragBegin, IDrag, IDragEnd, IScroll
{
    // Below these a rounding error is no movement, in units and units a second.
    const float Least = .001f, LeastSpeed = 1;

    Vector2 _pointerStart, _previous, _wheel;
    (Vector2 Min, Vector2 Max) _previousContent, _previousView;
    int? _finger;
    bool _syncing;

    public ScrollView() => Changed = new Signal<Vector2>(this);

    /// <summary>Tells the position as shares whenever the content moved, whoever moved it. Raised once a frame, before the layout.</summary>
    public Signal<Vector2> Changed { get; }

    public RectTransform? Content { get; set; }

    /// <summary>What the content is seen through; the view's own rectangle when there is none.</summary>
    public RectTransform? Viewport { get; set; }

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
        get;
        set => Hook(ref field, value, ScrollAcross);
    }

    public Scrollbar? VerticalScrollbar
    {
        get;
        set => Hook(ref field, value, ScrollUp);
    }

    public ScrollbarVisibility HorizontalVisibility { get; set; }

    public ScrollbarVisibility VerticalVisibility { get; set; }

    /// <summary>Room between the viewport and a scrollbar that takes room from it.</summary>
    public float HorizontalScrollbarSpacing { get; set; }

    public float VerticalScrollbarSpacing { get; set; }

    protected RectTransform View => Viewport ?? Rect;

    /// <summary>A pointer holds the content.</summary>
    protected bool Dragging => _finger != null;

    /// <summary>Where the content stood when the drag began.</summary>
    protected Vector2 ContentStart { get; set; }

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
        float hidden = Hidden(axis), before = ViewBounds.Min[axis] - ContentBounds.Min[axis];
        return hidden > Least ? before / hidden : before > Least ? 1 : 0;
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
            !Horizontal ? 0 : min.X < -Least ? min.X : max.X > Least ? max.X : 0,
            !Vertical ? 0 : max.Y > Least ? max.Y : min.Y < -Least ? min.Y : 0);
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

    public virtual void OnDragReady(PointerEvent e)
    {
        if (e.Button == PointerButton.Left)
            StopMovement();
    }

    public virtual void OnDragBegin(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || Dragging || Content == null || !View.TryToLocal(e.World, out var point))
            return;
        _finger = e.Finger;
        _pointerStart = point;
        ContentStart = Content.AnchoredPosition;
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (e.Finger != _finger || Content == null || !View.TryToLocal(e.World, out var point))
            return;
        UpdateBounds();
        var position = ContentStart + point - _pointerStart;
        var overshoot = Overshoot(position - Content.AnchoredPosition);
        position += overshoot;
        if (Movement == ScrollMovement.Elastic)
            position -= new Vector2(Rubber(overshoot.X, View.Width), Rubber(overshoot.Y, View.Height));
        SetContentPosition(position);
    }

    public virtual void OnDragEnd(PointerEvent e)
    {
        if (e.Finger == _finger)
            _finger = null;
    }

    public virtual void OnScroll(PointerEvent e)
    {
        var turned = e.Wheel * WheelStep;
        // One wheel serves a list that lies on its side too.
        if (!Vertical && turned.X == 0)
            turned.X = -turned.Y;
        Velocity = Vector2.Zero;
        _wheel -= turned;
    }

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
            UpdateScrollbars(Overshoot(Vector2.Zero));
            Changed.Raise(NormalizedPosition);
        }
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

    void Hook(ref Scrollbar? field, Scrollbar? bar, Action<float> scroll)
    {
        field?.Changed.Remove(scroll);
        field = bar;
        bar?.Changed.Keep(scroll);
    }

    void ScrollAcross(float value)
    {
        if (!_syncing)
            HorizontalPosition = value;
    }

    void ScrollUp(float value)
    {
        if (!_syncing)
            VerticalPosition = value;
    }

    void UpdateScrollbars(Vector2 overshoot)
    {
        _syncing = true;
        UpdateScrollbar(HorizontalScrollbar, HorizontalVisibility, 0, overshoot.X);
        UpdateScrollbar(VerticalScrollbar, VerticalVisibility, 1, overshoot.Y);
        _syncing = false;
    }

    void UpdateScrollbar(Scrollbar? bar, ScrollbarVisibility visibility, int axis, float overshoot)
    {
        if (!bar.Alive())
            return;
        float content = ContentBounds.Max[axis] - ContentBounds.Min[axis], view = ViewBounds.Max[axis] - ViewBounds.Min[axis];
        bar.Size = content > 0 ? (view - Math.Abs(overshoot)) / content : 1;
        bar.Value = Position(axis);
        if (visibility == ScrollbarVisibility.Permanent)
            return;
        bar.Object.Active = Hidden(axis) > Least;
        if (visibility != ScrollbarVisibility.AutoHideAndExpandViewport || Viewport == null)
            return;
        if (axis == 0)
            Viewport.OffsetMin = Viewport.OffsetMin with { Y = bar.Object.Active ? bar.Rect.Height + HorizontalScrollbarSpacing : 0 };
        else
            Viewport.OffsetMax = Viewport.OffsetMax with { X = bar.Object.Active ? -bar.Rect.Width - VerticalScrollbarSpacing : 0 };
    }

    protected override void OnEnable()
    {
        // Gaps between the rows can be dragged too.
        if (View.Object.Get<Graphic>() == null)
            View.Object.Add<HitArea>();
    }

    protected override void OnDisable()
    {
        _finger = null;
        StopMovement();
    }
}
