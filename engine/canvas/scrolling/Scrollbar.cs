namespace Mercavia.Engine;

/// <summary>Shows and moves which part of something long is in view.</summary>
public class Scrollbar : Selectable, IDragReady, IDrag
{
    float _value,
        _grip;

    public Scrollbar()
    {
        Changed = new Signal<float>(this);
        // Whoever has no pointer scrolls by going through the list.
        TakesFocus = false;
    }

    /// <summary>Tells the new value, whoever changed it.</summary>
    public Signal<float> Changed { get; }

    /// <summary>From 0 to 1 in the bar's direction.</summary>
    public float Value
    {
        get => _value;
        set => Set(value, silently: false);
    }

    /// <summary>The part in view.</summary>
    public float Size
    {
        get;
        set
        {
            if (!float.IsFinite(value) || value == field)
                return;
            field = Math.Clamp(value, 0, 1);
            Arrange();
        }
    } = .2f;

    public BarDirection Direction
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>Its parent is the track.</summary>
    public RectTransform? Handle
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    }

    /// <summary>However long the content is, the handle can be seen and taken: it never gets shorter than this.</summary>
    public float LeastHandle { get; set; } = 48;

    /// <summary>The handle's share of its track.</summary>
    float Length => Track.Size[(int)Direction.Axis()] is var track and > 0 ? Math.Clamp(LeastHandle / track, Size, 1) : Size;

    RectTransform Track => Handle?.Object.Parent?.RectOrNull ?? Rect;

    public void SetSilently(float value) => Set(value, silently: true);

    void Set(float value, bool silently)
    {
        if (!float.IsFinite(value))
            return;
        value = Math.Clamp(value, 0, 1);
        if (value == _value)
            return;
        _value = value;
        Arrange();
        if (!silently)
            Changed.Raise(value);
    }

    void Arrange()
    {
        if (Handle != null)
            Direction.Span(Handle, _value * (1 - Length), _value * (1 - Length) + Length);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (e.Button != PointerButton.Left || !CanInteract || Direction.ShareAt(Track, e.World) is not { } share)
            return;
        // Beside the handle its middle comes to the pointer.
        _grip = Handle?.Contains(e.World) == true ? share - _value * (1 - Length) : Length / 2;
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
        if (Length < 1 && Direction.ShareAt(Track, e.World) is { } share)
            Value = (share - _grip) / (1 - Length);
    }
}
