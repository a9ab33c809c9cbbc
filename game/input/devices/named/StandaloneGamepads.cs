using Mercavia.Engine;

namespace Mercavia;

/// <summary>A fixed number of places for gamepads that are read by the names of their controls. At first all are listened to.</summary>
public abstract class StandaloneGamepads
{
    readonly NamedGamepadInput _input;
    readonly StandaloneGamepadInputScheme[] _gamepads;

    /// <summary>Where pads were when it was last looked.</summary>
    readonly bool[] _wereThere;

    protected StandaloneGamepads(Devices devices, int places)
    {
        _input = new NamedGamepadInput(devices);
        _input.Update();
        _gamepads = [.. Enumerable.Range(0, places).Select(i => new StandaloneGamepadInputScheme(_input, i))];
        _wereThere = [.. Enumerable.Range(0, places).Select(ControllerIsValid)];
    }

    public IReadOnlyList<StandaloneGamepadInputScheme> ControllersSchemes => _gamepads;

    public bool StandartSelectButtonPressed => Active?.StandartSelectButtonPressed == true;

    protected StandaloneGamepadInputScheme? Active => Array.Find(_gamepads, static gamepad => gamepad.IsActive);

    protected int MainGamepadIndex { get; private set; }

    public bool ControllerIsValid(int index) => index >= 0 && index < _gamepads.Length && _input.Places.ElementAtOrDefault(index) != null;

    public void SetControllerActive(int index)
    {
        foreach (var gamepad in _gamepads)
            gamepad.IsActive = gamepad.Index == index;
    }

    public void SetControllerAsMain(int index) => MainGamepadIndex = index;

    public void SwitchToMainPlayer() => SetControllerActive(MainGamepadIndex);

    public ControllerInfo[] GetControllersInfo() =>
        [
            .. _input
                .Places.Take(_gamepads.Length)
                .Select(static pad => pad == null ? new ControllerInfo("", false) : new ControllerInfo(pad.Name, true, pad.Id, pad.Make)),
        ];

    /// <summary>Looks which pads came and went.</summary>
    /// <param name="changed">Told the place, and whether a pad is there now.</param>
    protected void Update(Action<int, bool> changed)
    {
        _input.Update();
        for (int i = 0; i < _wereThere.Length; i++)
            if (ControllerIsValid(i) != _wereThere[i])
                changed(i, _wereThere[i] = !_wereThere[i]);
    }
}
