/*
 * Turns the flags of a Selectable into numbers that looks such as TileSkin and FocusMark draw
 * from. Each StateChanged runs through Set, which sends the four shares to 0 or 1 with one tween
 * each and starts or stops the breathing. Looks get the shared instance through Of, subscribe to
 * Moved and read the values there.
 */
namespace Mercavia.Engine;

/// <summary>
/// Moves a control's look smoothly from state to state: each share below runs from 0 to 1 while the state holds. Looks read them
/// whenever <see cref="Moved"/> tells.
/// </summary>
public sealed class StateMotion : Component
{
    Selectable? _control;
    Tween? _breathing;

    public float Hover { get; private set; }

    public float Press { get; private set; }

    public float Focus { get; private set; }

    public float Selected { get; private set; }

    /// <summary>Brightness of the focus ring's glow: it breathes.</summary>
    public float Breath { get; private set; } = 1;

    public ControlState State => _control?.State ?? ControlState.Rest;

    public event Action? Moved;

    readonly Tween?[] _running = new Tween?[4];

    /// <summary>The motion of the control on this object or above; made when there is none yet.</summary>
    public static StateMotion Of(Component look)
    {
        // Looks on child objects reach the same instance this way, so one control drives them
        // together. Without a control above, the motion sits on the look's own object and its
        // shares stay 0.
        var control = look.Object.GetInParents<Selectable>();
        return (control?.Object ?? look.Object).GetOrAdd<StateMotion>();
    }

    protected override void OnEnable()
    {
        _control = Get<Selectable>();
        if (_control == null)
            return;
        _control.StateChanged += Follow;
        Set(_control.State, moving: false);
    }

    protected override void OnDisable()
    {
        if (_control != null)
            _control.StateChanged -= Follow;
        Set(ControlState.Rest, moving: false);
    }

    void Follow(ControlState state) => Set(state, moving: true);

    void Set(ControlState state, bool moving)
    {
        // Disabling takes away hover and press, but focus and selection still show.
        bool live = !state.HasFlag(ControlState.Disabled);
        Go(0, Hover, live && state.HasFlag(ControlState.Hover), moving ? Pace.Change : 0, v => Hover = v);
        Go(1, Press, live && state.HasFlag(ControlState.Pressed), moving ? Pace.Press : 0, v => Press = v);
        Go(2, Focus, state.HasFlag(ControlState.Focused), moving ? Pace.Change : 0, v => Focus = v);
        Go(3, Selected, state.HasFlag(ControlState.Selected), moving ? Pace.Change : 0, v => Selected = v);
        Breathe(state.HasFlag(ControlState.Focused) && ActiveAndEnabled);
        // Needed even if no share changes: jumps with zero seconds don't tell by themselves, and
        // TileSkin picks its glaze from State here.
        Moved?.Invoke();
    }

    void Go(int which, float from, bool on, float seconds, Action<float> set)
    {
        float to = on ? 1 : 0;
        // Comes before the comparison: if hover ends while its share is still 0, from equals to,
        // and the old tween would otherwise run on to 1.
        _running[which]?.Kill();
        if (from == to)
            return;
        if (seconds == 0)
        {
            set(to);
            return;
        }
        _running[which] = World.Tweens.To(
            from,
            to,
            seconds,
            v =>
            {
                set(v);
                Moved?.Invoke();
            },
            this
        );
    }

    void Breathe(bool on)
    {
        // Other state changes during focus leave the running breath alone instead of starting it
        // over.
        if (on == (_breathing != null))
            return;
        _breathing?.Kill();
        _breathing = !on
            ? null
            : World
                .Tweens.To(
                    1f,
                    .35f,
                    FocusRing.Breath / 2,
                    v =>
                    {
                        Breath = v;
                        Moved?.Invoke();
                    },
                    this
                )
                .By(Eases.InOutSine)
                .Endless(backAndForth: true);
        // Both start and stop leave full brightness, so a stopped breath doesn't keep a value such
        // as .6.
        Breath = 1;
    }
}
