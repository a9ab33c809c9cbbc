/*
 * Runs the input of a game: it picks the source of pads, decides at the start who plays with what,
 * and then follows the device that the player takes up. Each frame OnUpdate refreshes the pads,
 * lets FollowHands look for a change of device, and raises pad events only if there was none.
 * Changes of device go through PlayersInputAssociation; CurrentInput itself is written in Set
 * alone, which also saves it and tells listeners. Open is the way to make one, as the members rely
 * on what Initialize fills in.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IInputModule"/>
public sealed class InputModule : Component, IInputModule, IInputHandler
{
    /// <summary>
    /// Holds the name of an InputType. Only the name of Standart keeps a pad from being chosen at
    /// the start.
    /// </summary>
    const string InputTypeKey = "InputType";

    /// <summary>A stick must be pushed farther than this.</summary>
    const float AxisBorder = .75f;

    IContext _context = null!;
    INativeInput _nativeInput = null!;
    InputEventsInvoker _inputEventsInvoker = null!;
    /// <summary>
    /// Two separate switches: the first stops the events of pads, the second the work of mouse,
    /// fingers and keys on the interface.
    /// </summary>
    bool _isEnable = true,
        _isStandartInputOff;

    /// <summary>The system names its pads only after the start.</summary>
    bool _awaitsPad;

    /// <summary>Pads in use. Whoever takes one up is heard once, so that a choice made with it holds.</summary>
    readonly HashSet<Gamepad> _inHands = new();
    PointerController? _pointer;

    /// <summary>Makes the input of a game, which lives as long as its world.</summary>
    public static InputModule Open(IContext context)
    {
        var module = new SceneObject(context.World, "InputModule") { Persistent = true }.Add<InputModule>();
        module.Initialize(context);
        return module;
    }

    public event Action<InputType>? StateChangeEvent;

    public event Action? GamepadConnectedCountChangeEvent;

    public InputType CurrentInput { get; private set; }

    public bool IsStandartInput => CurrentInput == InputType.Standart;

    public PlayersInputAssociation PlayersInputAssociation { get; private set; } = null!;

    /// <summary>
    /// Asked of the context each time and not kept, so OnDestroy leaves it alone.
    /// </summary>
    public IKeysController Keys => _context.Get<IKeysController>()!;

    public IPointerController Pointer => _pointer ??= new PointerController(World);

    public bool StandartSelectButtonPressed => _nativeInput.StandartSelectButtonPressed;

    public bool WestButtonPressed => _nativeInput.WestButtonPressed;

    public bool RightStickButtonPressed => _nativeInput.RightStickButtonPressed;

    void Initialize(IContext context)
    {
        _context = context;
        InputProvider.Of(World).InitializeInputModule(this);
        // Without a Config, the choice falls on GamepadInputSystem.
        _nativeInput =
            context.Get<Config>()?.NamedGamepads == true ? new StandaloneInputManagerInput(World) : new GamepadInputSystem(World.Input);
        // From here on the objects build on one another: the validator needs the native input, the
        // association needs both, and AssociateMasterPlayerWithGamepad at the end needs the
        // association.
        _nativeInput.InputConnectionChanged += OnConnectionChanged;
        var routines = context.Get<ICoroutineManager>()!;
        var validator = new InputValidator(routines, _nativeInput);
        PlayersInputAssociation = new PlayersInputAssociation(new GameplayEvents(context), this, _nativeInput, validator);
        _inputEventsInvoker = new InputEventsInvoker(_nativeInput, new InputConfig(AxisBorder), () => World.Clock.RealTime);
        World.Pointers.Handlers.Add(this);
        // Who has a pad and never said otherwise wants to play with it.
        bool likesPads = DataSaver.GetString(InputTypeKey) != nameof(InputType.Standart);
        // Gives -1 when no slot is valid, which is also the index for mouse and keyboard. With
        // slots invalid, valid it is 1, and the master gets that pad.
        int first = Array.FindIndex(GetControllersInfos(), static slot => slot.IsValid);
        // Only who would have got a pad waits for one; who chose mouse and keyboard is not moved
        // by plugging one in.
        _awaitsPad = likesPads && first < 0;
        if (likesPads && first >= 0)
        {
            World.Log.Info("SetMasterToGamepad");
            World.Log.Info($"validControllerIndex: {first}");
        }
        AssociateMasterPlayerWithGamepad(likesPads ? first : -1);
    }

    void OnConnectionChanged(int index, bool connected)
    {
        // The first pad to connect goes to the master and ends the waiting; a pad pulled out
        // leaves the flag as it is. Later pads must be taken up by hand.
        if (connected && _awaitsPad)
            AssociateMasterPlayerWithGamepad(index);
        _awaitsPad &= !connected;
        GamepadConnectedCountChangeEvent.Raise(World);
    }

    protected override void OnDestroy()
    {
        World.Pointers.Handlers.Remove(this);
        // Still null when nobody asked for Pointer.
        _pointer?.Dispose();
    }

    /// <summary>
    /// States are refreshed first, as all that follows reads them. FollowHands stands first in the
    /// condition so that it runs even while events are switched off or the mouse is current.
    /// </summary>
    protected override void OnUpdate()
    {
        _nativeInput.UpdateControllersStates();
        // The press with which somebody takes up a pad means nothing else.
        if (FollowHands() || !_isEnable || IsStandartInput)
            return;
        _inputEventsInvoker.RaiseValidInputEvents();
    }

    /// <summary>Changes to the device that somebody took up. Whether it did.</summary>
    bool FollowHands()
    {
        // Mouse and fingers go before pads: while one is down, no pad is looked at, and one in use
        // meanwhile is noticed only after the release.
        if (IsPointerUsed)
        {
            // Whoever clicks or touches before a pad is named has made a choice, and a late pad
            // must not undo it.
            _awaitsPad = false;
            if (IsStandartInput)
            {
                // The device stays, but the hints may have to change between mouse and fingers.
                InputHelpHintManager.Of(World).UpdateInput(InputType.Standart, isTouch: IsTouched);
                return false;
            }
            World.Log.Info("Switching control from gamepad to touch".Highlight("magenta", true));
            return PlayersInputAssociation.TakeUp(-1);
        }
        bool hasChanged = false;
        // A pad held for three frames is heard in the first only, even if it could not be taken
        // up. It must be let go before it counts again, so a pad still held after a click does not
        // take control back.
        for (int i = 0; i < World.Input.Gamepads.Count; i++)
        {
            var gamepad = World.Input.Gamepads[i];
            if (!gamepad.InUse)
                _inHands.Remove(gamepad);
            else if (_inHands.Add(gamepad))
                hasChanged |= TakeUp(gamepad);
        }
        return hasChanged;
    }

    bool TakeUp(Gamepad gamepad)
    {
        // Finds the slot by the device's id, as the order of World.Input.Gamepads need not be that
        // of the slots. A pad without a valid slot changes nothing.
        int place = Array.FindIndex(GetControllersInfos(), slot => slot.IsValid && slot.DeviceId == gamepad.Id);
        // Read before TakeUp, which may change it; the log is only for the way from mouse or
        // touch, not from pad to pad.
        bool wasStandart = IsStandartInput;
        if (place < 0 || !PlayersInputAssociation.TakeUp(place))
            return false;
        if (wasStandart)
            World.Log.Info("Switching control from touch to gamepad".Highlight("magenta", true));
        return true;
    }

    /// <summary>
    /// Keys and mere movement of the mouse do not count, so typing leaves a pad current. Without a
    /// mouse only touches decide.
    /// </summary>
    bool IsPointerUsed =>
        World.Input.Mouse is { Left.Pressed: true } or { Right.Pressed: true } or { Middle.Pressed: true }
        || World.Input.Touches.Now.Count > 0;

    /// <summary>
    /// Leaves out the finger that stands for the mouse, so a click alone is no touch.
    /// </summary>
    bool IsTouched => World.Input.Touches.Now.Any(static touch => touch.Finger != Touches.MouseFinger);

    /// <summary>
    /// Unlike TrySetGamepadInput, it saves and raises the event even when this input is current
    /// already.
    /// </summary>
    public bool TrySetStandartInput()
    {
        InputHelpHintManager.Of(World).UpdateInput(InputType.Standart, isTouch: IsTouched);
        Set(InputType.Standart);
        return true;
    }

    public bool TrySetGamepadInput()
    {
        // An index outside the array, such as -1, gives the default, which the next check turns
        // down.
        var pad = GetControllersInfos().ElementAtOrDefault(_nativeInput.GetActiveControllerIndex());
        if (pad is not { IsValid: true })
            return false;
        var type = pad.Make == GamepadMake.PlayStation ? InputType.PlaystationController : InputType.Gamepad;
        // Comes before the comparison, because two pads of different makes can share
        // InputType.Gamepad: the hints then change although the method returns false.
        InputHelpHintManager.Of(World).UpdateInput(type, pad.Make);
        if (type == CurrentInput)
            return false;
        Set(type);
        return true;
    }

    void Set(InputType type)
    {
        // Written before the event, so that listeners who ask CurrentInput see the new one.
        CurrentInput = type;
        DataSaver.SetString(InputTypeKey, type.ToString());
        StateChangeEvent.Raise(World, type);
    }

    /// <summary>
    /// The default for the last argument stands in IInputModule only; a call through the class must
    /// give it.
    /// </summary>
    public void AddEvent(InputEventType type, Action handler, InputAvaliability avaliability) =>
        _inputEventsInvoker.AddEvent(type, handler, avaliability);

    public void RemoveEvent(InputEventType type, Action handler, InputAvaliability avaliability) =>
        _inputEventsInvoker.RemoveEvent(type, handler, avaliability);

    public void SetEnable(bool isEnabled) => _isEnable = isEnabled;

    public void AssociateMasterPlayerWithGamepad(int controllerIndex) =>
        PlayersInputAssociation.AssociateMasterPlayerWithGamepad(controllerIndex);

    public void AssociatePlayerWithGamepad(int slotIndex, int controllerIndex) =>
        PlayersInputAssociation.SetAssociation(slotIndex, controllerIndex);

    public void ShowNativeControllersSettings() => PlayersInputAssociation.Events.RequestNativeInputSettings();

    public ControllerInfo[] GetControllersInfos() => _nativeInput.GetControllersInfo();

    public int GetControllersCount() => _nativeInput.ValidControllersCount;

    public int GetMainControllerIndex() => _nativeInput.GetMainControllerIndex();

    public int GetMainControllerSlot() => PlayersInputAssociation.CurrentActiveSlot;

    public bool SecondaryGamepadStandartSelectButtonPressed(out int slotIndex) =>
        _nativeInput.SecondaryGamepadStandartSelectButtonPressed(out slotIndex);

    /// <summary>Has mouse, fingers and keys work the interface, or not. What is taken up next decides no more while they don't.</summary>
    public void SetStandartInputComponentsState(bool isEnabled) => _isStandartInputOff = !isEnabled;

    /// <summary>Mouse and fingers work the interface again from the very press that takes them up.</summary>
    bool IInputHandler.Active => _isStandartInputOff || !IsStandartInput && !IsPointerUsed;

    /// <summary>The keyboard goes on beside the pad.</summary>
    void IInputHandler.Update()
    {
        if (!_isStandartInputOff)
            World.Selection.Update();
    }

    /// <summary>Writes down every few seconds which pads there are, and who plays with which.</summary>
    public IEnumerator LogControllers()
    {
        const float Interval = 5;
        // Has no end of its own: it reports at once, then after each wait, until whoever runs the
        // coroutine stops it.
        while (true)
        {
            var lines = new List<string> { "Controllers:" };
            foreach (var (i, slot) in GetControllersInfos().Index())
            {
                lines.Add($"--{i} valid:{slot.IsValid}");
                lines.Add($"  active: {i == _nativeInput.GetActiveControllerIndex()} isMain:{i == GetMainControllerIndex()}");
            }
            lines.Add("PADS:");
            lines.AddRange(World.Input.Gamepads.Select(static pad => $"--DeviceID:{pad.Id} dispName:{pad.Name}"));
            lines.AddRange(
                PlayersInputAssociation.ControllersAssociation.Select(static seat => $"seat {seat.Slot}: {seat.ControllerIndex}")
            );
            World.Log.Info(string.Join('\n', lines));
            yield return Wait.RealSeconds(Interval);
        }
    }
}
