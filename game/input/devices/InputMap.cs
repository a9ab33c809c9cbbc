/*
 * Holds a fixed list of checks, each of which reads one thing from a pad, and two tables of
 * listeners: one for the pad whose turn it is, one for the main pad. The constructor fills the
 * list; AddEvent and RemoveEvent change the tables. CheckInputs, called for each valid pad in a
 * frame, runs through the list and calls the listeners of what it finds. Checks made with Step
 * also keep a rhythm per pad, so they must be asked once a frame and no more.
 */
using static Mercavia.InputEventType;

namespace Mercavia;

/// <param name="AxisBorder">A stick must be pushed farther than this to count.</param>
public readonly record struct InputConfig(float AxisBorder);

/// <summary>
/// Turns what pads report into events, and keeps who listens. Events of one frame come in the order of the checks below; listeners of
/// one event in the order in which they came.
/// </summary>
public sealed class InputMap
{
    /// <summary>
    /// Made once and kept, as the checks of steps remember when each pad may fire next.
    /// </summary>
    readonly List<(InputEventType Type, InputCheck Check)> _inputCheckMap = new();
    /// <summary>
    /// A list is made with the first listener of its event and stays when the last one leaves, so
    /// it may be empty.
    /// </summary>
    readonly Dictionary<InputEventType, List<Action>> _mainConrollerOnlyInputEvents = new(),
        _commonInputEvents = new();
    readonly InputConfig _config;

    /// <param name="now">Seconds, the same for a whole frame.</param>
    public InputMap(InputConfig config, Func<double> now)
    {
        _config = config;
        void On(InputEventType type, Func<IInputScheme, bool> input) => _inputCheckMap.Add((type, new InputCheck(input)));
        // Held from second 10.0, a direction fires at once, then in the first frame after 10.4; if
        // that is 10.41, the next comes after 10.61. Letting go starts the rhythm afresh.
        void Step(InputEventType type, Func<IInputScheme, bool> input) =>
            _inputCheckMap.Add((type, new InputCheckRestrictedByTime(input, now)));
        On(SouthButtonPressed, static pad => pad.SouthButtonPressed);
        On(EastButtonPressed, static pad => pad.EastButtonPressed);
        On(WestButtonPressed, static pad => pad.WestButtonPressed);
        On(NorthButtonPressed, static pad => pad.NorthButtonPressed);
        On(NorthButtonPressing, static pad => pad.NorthButtonPressing);
        On(SouthButtonPressing, static pad => pad.SouthButtonPressing);
        On(WestButtonPressing, static pad => pad.WestButtonPressing);
        On(EastButtonPressing, static pad => pad.EastButtonPressing);
        Step(DirectionalPadUp, static pad => pad.DPadUp);
        Step(DirectionalPadDown, static pad => pad.DPadDown);
        Step(DirectionalPadLeft, static pad => pad.DPadLeft);
        Step(DirectionalPadRight, static pad => pad.DPadRight);
        // These go by the axis and the border, while the steps above go by the pad's own D-pad
        // buttons.
        On(DpadUpContinuous, pad => CheckAxisMax(pad.DPadVertical));
        On(DpadDownContinuous, pad => CheckAxisMin(pad.DPadVertical));
        On(DpadLeftContinuous, pad => CheckAxisMin(pad.DPadHorizontal));
        On(DpadRightContinuous, pad => CheckAxisMax(pad.DPadHorizontal));
        On(LeftBumperPressed, static pad => pad.LeftBumperPressed);
        On(RightBumperPressed, static pad => pad.RightBumperPressed);
        On(StartButtonPressed, static pad => pad.StartButtonPressed);
        On(BackButtonPressed, static pad => pad.BackButtonPressed);
        // Same axes and border as the events in every frame further below. When a stick is first
        // pushed up, LeftStepStickUp therefore comes just before LeftStickUp.
        Step(LeftStepStickUp, pad => CheckAxisMax(pad.LeftStickVertical));
        Step(LeftStepStickDown, pad => CheckAxisMin(pad.LeftStickVertical));
        Step(LeftStepStickLeft, pad => CheckAxisMin(pad.LeftStickHorizontal));
        Step(LeftStepStickRight, pad => CheckAxisMax(pad.LeftStickHorizontal));
        Step(RightStepStickUp, pad => CheckAxisMax(pad.RightStickVertical));
        Step(RightStepStickDown, pad => CheckAxisMin(pad.RightStickVertical));
        Step(RightStepStickLeft, pad => CheckAxisMin(pad.RightStickHorizontal));
        Step(RightStepStickRight, pad => CheckAxisMax(pad.RightStickHorizontal));
        On(LeftStickUp, pad => CheckAxisMax(pad.LeftStickVertical));
        On(LeftStickDown, pad => CheckAxisMin(pad.LeftStickVertical));
        On(LeftStickLeft, pad => CheckAxisMin(pad.LeftStickHorizontal));
        On(LeftStickRight, pad => CheckAxisMax(pad.LeftStickHorizontal));
        On(RightStickUp, pad => CheckAxisMax(pad.RightStickVertical));
        On(RightStickDown, pad => CheckAxisMin(pad.RightStickVertical));
        On(RightStickLeft, pad => CheckAxisMin(pad.RightStickHorizontal));
        On(RightStickRight, pad => CheckAxisMax(pad.RightStickHorizontal));
        On(LeftStickButtonPressed, static pad => pad.LeftStickButtonPressed);
        On(RightStickButtonPressed, static pad => pad.RightStickButtonPressed);
        Step(LeftTriggerDown, static pad => pad.LeftTriggerPressed);
        Step(RightTriggerDown, static pad => pad.RightTriggerPressed);
        On(LeftTriggerPressing, static pad => pad.LeftTriggerIsPressing);
        On(RightTriggerPressing, static pad => pad.RightTriggerIsPressing);
        Step(LeftTriggerPressedJoyconZL, static pad => pad.LeftTriggerPressedAlternative);
        Step(RightTriggerPressedJoyconZR, static pad => pad.RightTriggerPressedAlternative);
    }

    /// <summary>
    /// An undefined value gives null, which makes adding and removing do nothing.
    /// </summary>
    Dictionary<InputEventType, List<Action>>? TableOf(InputAvaliability avaliability) =>
        avaliability switch
        {
            InputAvaliability.All => _commonInputEvents,
            InputAvaliability.MainContollerOnly => _mainConrollerOnlyInputEvents,
            _ => null,
        };

    /// <summary>Adds a listener, or moves it to the end when it listens already.</summary>
    public void AddEvent(InputEventType type, Action handler, InputAvaliability avaliability)
    {
        if (TableOf(avaliability) is not { } table)
            return;
        if (!table.TryGetValue(type, out var handlers))
            table[type] = handlers = [];
        // Keeps a handler from standing in the list twice. Delegates are equal when method and
        // target are, so a method group given again is found.
        handlers.Remove(handler);
        handlers.Add(handler);
    }

    /// <summary>
    /// Quiet when the event has no list or the handler is not in it. The same availability as in
    /// AddEvent is needed, since only that table is searched.
    /// </summary>
    public void RemoveEvent(InputEventType type, Action handler, InputAvaliability avaliability) =>
        TableOf(avaliability)?.GetValueOrDefault(type)?.Remove(handler);

    /// <summary>Tells listeners what a pad does in this frame.</summary>
    public void CheckInputs(IInputScheme scheme, bool isMainController, bool isActive)
    {
        foreach (var (type, check) in _inputCheckMap)
        {
            // Asked even for a pad that is neither active nor main: its rhythm runs on, so a
            // direction held while the turn passes to it does not count as a new press.
            if (!check.IsInput(scheme))
                continue;
            // Both flags were read before the first listener ran, and hold for the whole list even
            // if one hands over to another pad. For a pad that is both, the common listeners come
            // first.
            if (isActive)
                TryInvokeEvent(type, _commonInputEvents);
            if (isMainController)
                TryInvokeEvent(type, _mainConrollerOnlyInputEvents);
        }
    }

    /// <summary>
    /// Works on a copy of the list: a handler removed during the round is still called in it, and
    /// one added waits for the next.
    /// </summary>
    static void TryInvokeEvent(InputEventType type, Dictionary<InputEventType, List<Action>> table)
    {
        if (table.GetValueOrDefault(type) is not { Count: > 0 } handlers)
            return;
        // They come and go while they are called.
        foreach (var handler in handlers.ToArray())
            handler();
    }

    /// <summary>
    /// With a border of .75, a value of .8 counts and .75 itself does not. The test against zero
    /// keeps a resting stick out even if the border is negative.
    /// </summary>
    bool CheckAxisMax(float value) => value > 0 && value > _config.AxisBorder;

    /// <summary>
    /// The mirror of CheckAxisMax: -.8 counts, -.75 does not. Each axis is judged alone, so a stick
    /// far out on both raises two directions in one frame.
    /// </summary>
    bool CheckAxisMin(float value) => value < 0 && value < -_config.AxisBorder;
}
