using System.Numerics;

namespace Mercavia.Engine;

/// <summary>Chooses a number by a handle on a track. A press on the track brings the handle there.</summary>
public class Slider : Selectable, IDragReady, IDrag, ISelectedUpdate
{
    readonly KeyRepeat _keys = new();
    float _value,
        _grip;

    public Slider() => Changed = new Signal<float>(this);

    /// <summary>Tells the new value, whoever set it. What only cuts or rounds it, as another range, tells nobody.</summary>
    public Signal<float> Changed { get; }

    public float Min
    {
        get;
        set
        {
            field = value;
            SetSilently(_value);
            Arrange();
        }
    }

    public float Max
    {
        get;
        set
        {
            field = value;
            SetSilently(_value);
            Arrange();
        }
    } = 1;

    public bool WholeNumbers
    {
        get;
        set
        {
            field = value;
            SetSilently(_value);
        }
    }

    /// <summary>Always within the range: a value set before its range is cut to the old one.</summary>
    public float Value
    {
        get => _value;
        set => Set(value, silently: false);
    }

    /// <summary>The value as a share of the range.</summary>
    public float Share
    {
        get => Max == Min ? 0 : (_value - Min) / (Max - Min);
        set => Value = Min + (Max - Min) * Math.Clamp(value, 0, 1);
    }

    public BarDirection Direction
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>Reaches from the beginning of its parent to the value.</summary>
    public RectTransform? Fill
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>Stands at the value; its parent is the track.</summary>
    public RectTransform? Handle
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    RectTransform Track => (Handle ?? Fill)?.Object.Parent?.RectOrNull ?? Rect;

    public void SetSilently(float value) => Set(value, silently: true);

    void Set(float value, bool silently)
    {
        if (!float.IsFinite(value))
            return;
        // A range turned round is one all the same.
        value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Math.Min(Min, Max), Math.Max(Min, Max));
        if (value == _value)
            return;
        _value = value;
        Arrange();
        OnValueChanged();
        if (!silently)
            Changed.Raise(value);
    }

    /// <summary>The value is another one, also when nobody is told.</summary>
    protected virtual void OnValueChanged() { }

    void Arrange()
    {
        if (Fill != null)
            Direction.Span(Fill, 0, Share);
        if (Handle != null)
            Direction.Span(Handle, Share, Share);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Left || !CanInteract)
            return;
        // Taken by the edge, the handle doesn't jump.
        _grip = Handle?.Contains(e.World) == true && Direction.ShareAt(Track, e.World) is { } share ? share - Share : 0;
        Follow(e);
    }

    void IDragReady.OnDragReady(PointerEvent e) => e.DragsAtOnce = true;

    public virtual void OnDrag(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && CanInteract)
            Follow(e);
    }

    void Follow(PointerEvent e)
    {
        if (Direction.ShareAt(Track, e.World) is { } share)
            Share = share - _grip;
    }

    public override bool TakesStep(Vector2 way) => (way.X != 0) == (Direction.Axis() == Axis.Horizontal);

    void ISelectedUpdate.OnSelectedUpdate()
    {
        if (!CanInteract)
            return;
        bool across = Direction.Axis() == Axis.Horizontal;
        int step =
            _keys.Pressed(World, across ? Key.Right : Key.Up) ? 1
            : _keys.Pressed(World, across ? Key.Left : Key.Down) ? -1
            : 0;
        if (step != 0)
            Value += StepTowards(new Vector2(step));
    }

    /// <summary>What a step of keys or pads adds: a twentieth of the range, or one. Right and up are positive.</summary>
    public float StepTowards(Vector2 way)
    {
        float sign = Direction.Axis() == Axis.Horizontal ? way.X : way.Y;
        return (Direction.IsReversed() ? -sign : sign) * (WholeNumbers ? MathF.Sign(Max - Min) : (Max - Min) / 20);
    }
}
