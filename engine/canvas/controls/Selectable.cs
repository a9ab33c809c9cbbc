using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// The base of every control: whether it answers, and how it stands. It draws nothing; whoever dresses it follows
/// <see cref="StateChanged"/>, or sets pictures or colours for its states.
/// </summary>
public class Selectable : Component, IPointerEnter, IPointerLeave, IPointerDown, IPointerUp, ISelected, IHitFilter
{
    /// <summary>Seconds that a key or button holds a control down.</summary>
    const float Push = .12f;

    bool _hover,
        _pressed,
        _pushed,
        _focused;

    /// <summary>The control's own switch. A locked control keeps its place and takes clicks that then do nothing.</summary>
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    } = true;

    /// <summary>Whether it answers now: its own switch and those of all groups above.</summary>
    public bool CanInteract => Interactable && !IsBelow(static group => !group.Interactable || group.Frozen);

    bool IsBelow(Predicate<OpacityGroup> group)
    {
        for (var o = Object; o != null; o = o.Parent)
            foreach (var component in o.Components)
                if (component is OpacityGroup { ActiveAndEnabled: true } found && group(found))
                    return true;
        return false;
    }

    /// <summary>
    /// A note that this control answers: steps up and down find it wherever the note lies straight ahead, over any layer. Null for one that is
    /// found where it is.
    /// </summary>
    public RectTransform? Answers { get; set; }

    /// <summary>What the control holds can't be accepted; set by the code that knows.</summary>
    public bool Fault
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    public ControlState State { get; private set; }

    /// <summary>The state changed; also told when the control is enabled.</summary>
    public event Action<ControlState>? StateChanged;

    /// <summary>The picture that stands for the control: it wears <see cref="Sprites"/> and <see cref="Colors"/>.</summary>
    public Graphic? Target
    {
        get;
        set
        {
            field = value;
            Show(State);
        }
    }

    /// <summary>Pictures of the states, when they have pictures of their own.</summary>
    public StateSprites? Sprites
    {
        get;
        set
        {
            field = value;
            Show(State);
        }
    }

    /// <summary>Tints of the states.</summary>
    public StateColors? Colors
    {
        get;
        set
        {
            field = value;
            Show(State);
        }
    }

    /// <summary>What the mouse becomes over the control while it answers.</summary>
    public virtual Cursor Cursor { get; set; } = Cursor.Hand;

    /// <summary>Keys and gamepads pass over a control that only pointers need, such as the ground that closes a window.</summary>
    public virtual bool TakesFocus { get; set; } = true;

    /// <summary>Whether the control does something itself with a step up, down, left or right, so that the focus stays.</summary>
    public virtual bool TakesStep(Vector2 way) => false;

    /// <summary>What the control itself adds to its state.</summary>
    protected virtual ControlState OwnState => ControlState.Rest;

    /// <summary>Whether a pointer that chose the control shows it as focused too.</summary>
    protected virtual bool ShowsPointerFocus => false;

    /// <summary>Finds the state anew and tells when it changed.</summary>
    public void UpdateState()
    {
        if (!ActiveAndEnabled || IsBelow(static group => group.Frozen))
            return;
        var state = OwnState;
        if (Fault)
            state |= ControlState.Fault;
        if (_focused)
            state |= ControlState.Focused;
        if (!CanInteract)
            state |= ControlState.Disabled;
        else if (_hover)
            state |= _pressed ? ControlState.Hover | ControlState.Pressed : ControlState.Hover;
        if (_pushed && !state.HasFlag(ControlState.Disabled))
            state |= ControlState.Pressed;
        if (state != State)
            Enter(state);
    }

    void Enter(ControlState state)
    {
        State = state;
        Show(state);
        StateChanged.Raise(World, state);
    }

    /// <summary>Puts the state's picture and colour on the target.</summary>
    protected virtual void Show(ControlState state)
    {
        if (Target is not { } target)
            return;
        target.Tint = Colors?.Of(state) ?? SkiaSharp.SKColors.White;
        if (target is Image image)
            image.StateSprite = Sprites?.Of(state);
    }

    /// <summary>Lets the control give way for a moment, as under a finger.</summary>
    internal void GiveWay()
    {
        _pushed = true;
        UpdateState();
        World
            .Tweens.Sequence(this)
            .Call(Push, () =>
            {
                _pushed = false;
                UpdateState();
            });
    }

    /// <summary>Whether a point inside the control counts as on it.</summary>
    public virtual bool Accepts(Vector2 world) => true;

    protected override void OnEnable()
    {
        State = ControlState.Rest;
        UpdateState();
        if (State == ControlState.Rest)
            Enter(State);
    }

    protected override void OnDisable()
    {
        _hover = _pressed = _pushed = _focused = false;
        if (World.Selection.Current == Object)
            World.Selection.Select(null);
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        _hover = true;
        UpdateState();
    }

    public virtual void OnPointerLeave(PointerEvent e)
    {
        _hover = false;
        UpdateState();
    }

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (e.Button != PointerButton.Left)
            return;
        if (CanInteract)
            World.Selection.Select(Object, byPointer: true);
        _pressed = true;
        UpdateState();
    }

    public virtual void OnPointerUp(PointerEvent e)
    {
        if (e.Button != PointerButton.Left)
            return;
        _pressed = false;
        UpdateState();
    }

    /// <summary>Shows the control as focused. Called by the selection, or by code that only wants it to look so.</summary>
    public virtual void OnSelect()
    {
        _focused = ShowsPointerFocus || World.Selection.Current != Object || !World.Selection.ByPointer;
        UpdateState();
    }

    public virtual void OnDeselect()
    {
        _focused = false;
        UpdateState();
    }
}
