using Mercavia.Engine;

namespace Mercavia;

/// <summary>Gamepads with listeners of their own, for where the game's input isn't there.</summary>
public interface INativeInputController
{
    /// <summary>A pad came to a place or left it.</summary>
    event Action<int>? InputConnectionChanged;

    /// <summary>Tells listeners what the pads do. Its owner calls it once a frame.</summary>
    void Update();

    /// <inheritdoc cref="InputMap.AddEvent"/>
    void AddEvent(InputEventType type, Action handler, InputAvaliability avaliability);

    void RemoveEvent(InputEventType type, Action handler, InputAvaliability avaliability);

    bool ControllerIsValid(int index);

    /// <summary>Listens to one pad only; −1 to none.</summary>
    void SetControllerActive(int index);

    void SetControllerAsMain(int index);

    void SwitchToMainPlayer();

    bool StandartSelectButtonPressed { get; }

    ControllerInfo[] GetControllersInfo();
}

/// <summary>The same for up to four pads that are read by the names of their controls.</summary>
public sealed class StandaloneInputManagerInputController(World world, InputConfig config)
    : StandaloneGamepads(world.Input, places: 4),
        INativeInputController
{
    readonly InputMap _mainInputMap = new(config, () => world.Clock.RealTime);
    int _lastValideConnectionCount;

    public event Action<int>? InputConnectionChanged;

    /// <summary>So many pads are plugged in now.</summary>
    public event Action<int>? InputValideConnectionCountChanged;

    public void AddEvent(InputEventType type, Action handler, InputAvaliability avaliability = InputAvaliability.All) =>
        _mainInputMap.AddEvent(type, handler, avaliability);

    public void RemoveEvent(InputEventType type, Action handler, InputAvaliability avaliability = InputAvaliability.All) =>
        _mainInputMap.RemoveEvent(type, handler, avaliability);

    public void Update()
    {
        Update((place, _) => InputConnectionChanged?.Invoke(place));
        int count = ControllersSchemes.Count(gamepad => ControllerIsValid(gamepad.Index));
        if (count != _lastValideConnectionCount)
            InputValideConnectionCountChanged?.Invoke(_lastValideConnectionCount = count);
        foreach (var gamepad in ControllersSchemes)
            _mainInputMap.CheckInputs(gamepad, gamepad.Index == MainGamepadIndex, gamepad.IsActive);
    }
}
