/*
 * Turns the readings of an action's bindings into Started, Performed and Cancelled events. Each
 * binding sits in a Track with its reading and its history. Update first reads all tracks and only
 * then hands them to FollowStrongest, PassOn or Press, according to the kind, so handlers run when
 * the readings are complete. What links the frames is _driver, the track that has the action under
 * way; Disable cancels it.
 */
using System.Numerics;
using R3;

namespace Mercavia.Engine;

public enum ActionKind
{
    /// <summary>Started and performed when it goes down, cancelled when it comes up.</summary>
    Button,

    /// <summary>Started when it leaves its rest, performed at every change, cancelled when it is back. The strongest control counts.</summary>
    Value,

    /// <summary>Performed at every change of any of its controls.</summary>
    PassThrough,
}

public enum ActionPhase
{
    Started,
    Performed,
    Cancelled,
}

/// <summary>
/// Something that a player can do, whatever the control. Its events come at the start of a frame, while it is enabled; what was down
/// before is news only where <see cref="ReportsHeld"/> says so.
/// </summary>
public sealed class InputAction
{
    readonly ActionMap _map;
    readonly List<Track> _tracks = new();
    /// <summary>
    /// The pressed track of a Button or the strongest of a Value; null at rest, and a PassThrough
    /// doesn't use it.
    /// </summary>
    Track? _driver;
    /// <summary>
    /// Set from Enable until the next Update, the one in which a control can turn out to have been
    /// held before.
    /// </summary>
    bool _fresh;

    internal InputAction(ActionMap map, string name, ActionKind kind)
    {
        _map = map;
        Name = name;
        Kind = kind;
        ReportsHeld = kind == ActionKind.Value;
    }

    public string Name { get; }

    public ActionKind Kind { get; }

    public ActionMap Map => _map;

    /// <summary>An action that is enabled while its control is held reports that at once.</summary>
    public bool ReportsHeld { get; set; }

    public IEnumerable<ActionBinding> Bindings => _tracks.Select(track => track.Binding);

    public bool Enabled { get; private set; }

    /// <summary>The value that was reported last: X alone for buttons, triggers and wheels.</summary>
    public Vector2 Value { get; private set; }

    /// <summary>Whether any of its controls is down now.</summary>
    public bool Pressed { get; private set; }

    /// <summary>What is printed on its controls.</summary>
    public string DisplayName => string.Join(" | ", Bindings.Select(binding => binding.DisplayName));

    public event Action<InputAction>? Started;
    public event Action<InputAction>? Performed;
    public event Action<InputAction>? Cancelled;

    /// <summary>The same events as a stream.</summary>
    public Observable<InputAction> Observe(ActionPhase phase) =>
        phase switch
        {
            ActionPhase.Started => Observable.FromEvent<InputAction>(h => Started += h, h => Started -= h),
            ActionPhase.Performed => Observable.FromEvent<InputAction>(h => Performed += h, h => Performed -= h),
            _ => Observable.FromEvent<InputAction>(h => Cancelled += h, h => Cancelled -= h),
        };

    public InputAction Bind(ActionBinding binding)
    {
        _tracks.Add(new Track(binding));
        return this;
    }

    public InputAction Bind(string path, string id = "", string group = "", Interaction interaction = Interaction.Usual) =>
        Bind(
            new ActionBinding(path)
            {
                Id = id,
                Group = group,
                Interaction = interaction,
            }
        );

    /// <summary>
    /// Raises nothing itself; held controls are looked at in the next Update. A second call changes
    /// nothing, so they aren't examined anew.
    /// </summary>
    public void Enable()
    {
        if (Enabled)
            return;
        Enabled = _fresh = true;
    }

    public void Disable()
    {
        if (!Enabled)
            return;
        // Cleared before the event, so that a handler of Cancelled finds the action disabled and
        // its Value zero.
        Enabled = Pressed = false;
        Value = Vector2.Zero;
        foreach (var track in _tracks)
            track.Reset();
        if (_driver == null)
            return;
        _driver = null;
        Raise(Cancelled);
    }

    internal void Update(Controls controls, double now)
    {
        if (!Enabled)
            return;
        Pressed = false;
        for (int i = 0; i < _tracks.Count; i++)
        {
            var track = _tracks[i];
            var state = track.Binding.Read(controls);
            Pressed |= state.Down;
            // Down without Pressed is taken as held since before Enable. Marking it as pressed
            // lets Press start on it; otherwise Press waits for a new press, and the stored Last
            // keeps PassOn quiet until the value changes.
            if (_fresh && state.Down && !state.Pressed)
                if (ReportsHeld)
                    state = state with { Pressed = true };
                else
                    track.Last = state.Value;
            track.State = state;
        }
        _fresh = false;
        // A handler may disable the action, so the loop below checks Enabled before each further
        // track.
        if (Kind == ActionKind.Value)
            FollowStrongest();
        else
            for (int i = 0; i < _tracks.Count && Enabled; i++)
                if (Kind == ActionKind.PassThrough)
                    PassOn(_tracks[i]);
                else
                    Press(_tracks[i], now);
    }

    void FollowStrongest()
    {
        Track? strongest = null;
        // A comparison with null is false, so the first track off zero is taken and a later one
        // must be strictly stronger; of equals the earlier binding wins.
        foreach (var track in _tracks)
            if (track.State.Value != Vector2.Zero && !(track.State.Value.LengthSquared() <= strongest?.State.Value.LengthSquared()))
                strongest = track;
        var value = strongest?.State.Value ?? Vector2.Zero;
        // Compared before Value is overwritten. X at 0, 0.4, 0.4, 0 gives nothing, Started and
        // Performed, nothing, Cancelled; a Moving control raises Performed at the second 0.4 too.
        bool news = value != Value || strongest is { State.Moving: true };
        var before = _driver;
        (_driver, Value) = (strongest, value);
        if (strongest == null)
        {
            if (before != null)
                Raise(Cancelled);
            return;
        }
        if (before == null)
            Raise(Started);
        if (news)
            Raise(Performed);
    }

    void PassOn(Track track)
    {
        var state = track.State;
        // Measured against the track's own last value, so that controls don't hide each other's
        // changes; a return to zero counts as well. A button pressed and released within one frame
        // can end with the value it had, so that is tested separately.
        bool news = state.Value != track.Last || (state.Moving && state.Value != Vector2.Zero) || (state.Pressed && state.Released);
        track.Last = state.Value;
        if (!news)
            return;
        Value = state.Value;
        Raise(Performed);
    }

    void Press(Track track, double now)
    {
        var state = track.State;
        // The first press holds the action; presses of other tracks are ignored until it is let
        // go.
        if (state.Pressed && _driver == null)
        {
            _driver = track;
            track.PressedAt = now;
            Value = Vector2.UnitX;
            // The second press of a double tap continues the first, which has already raised
            // Started.
            if (track.Taps == 0)
                Raise(Started);
            if (track.Binding.Interaction is Interaction.Usual or Interaction.PressAndRelease)
                Raise(Performed);
        }
        // Not an else, so a press and release in the same frame start and end the action at once.
        // Down is tested too, because a control exchanged through Override while held may not
        // report its release.
        if (_driver == track && (state.Released || !state.Down))
        {
            _driver = null;
            Value = Vector2.Zero;
            // The small margin keeps a time right at the limit from failing through rounding.
            bool tapped = now - track.PressedAt <= ActionBinding.TapTime + 1e-6;
            switch (track.Binding.Interaction)
            {
                case Interaction.Release or Interaction.PressAndRelease:
                    Raise(Performed);
                    break;
                case Interaction.Tap when tapped:
                    Raise(Performed);
                    break;
                // Down at 1.0 and up at 1.1 stores the first tap without an event; down at 1.3 and
                // up at 1.4 then performs.
                case Interaction.DoubleTap when tapped && track.Taps == 0:
                    (track.Taps, track.TappedAt) = (1, now);
                    break;
                case Interaction.DoubleTap when tapped:
                    track.Taps = 0;
                    Raise(Performed);
                    break;
                // Reached by Usual at its release, and by taps that were held too long.
                default:
                    track.Taps = 0;
                    Raise(Cancelled);
                    break;
            }
        }
        else if (_driver == null && track.Taps > 0 && now - track.TappedAt > ActionBinding.TapDelay + 1e-6)
        {
            // The first press raised Started, so an attempt without a second one has to end with
            // Cancelled.
            track.Taps = 0;
            Raise(Cancelled);
        }
    }

    void Raise(Action<InputAction>? handlers) => handlers.Raise(_map.Set.World, this);

    /// <summary>One binding and what has been made of it so far.</summary>
    sealed class Track(ActionBinding binding)
    {
        public readonly ActionBinding Binding = binding;
        public ControlReading State;
        public Vector2 Last;
        public double PressedAt,
            TappedAt;
        public int Taps;

        /// <summary>
        /// The times may stay: PressedAt is read only after a new press has set it, TappedAt only
        /// while Taps is above zero.
        /// </summary>
        public void Reset() => (State, Last, Taps) = (default, default, 0);
    }
}
