using Mercavia.Engine;

namespace Mercavia;

/// <summary>The pads of up to nine players, read by the names of their controls. The config's "namedGamepads" has the game played with it.</summary>
public sealed class StandaloneInputManagerInput(World world) : StandaloneGamepads(world.Input, places: 9), INativeInput
{
    public event Action<int, bool>? InputConnectionChanged;

    public int ControllersCount => ControllersSchemes.Count;

    public int ValidControllersCount => ControllersSchemes.Count(gamepad => ControllerIsValid(gamepad.Index));

    public bool WestButtonPressed => Active?.WestButtonPressed == true;

    public bool RightStickButtonPressed => Active?.RightStickButtonPressed == true;

    public void UpdateControllersStates() => Update((place, isThere) => InputConnectionChanged?.Invoke(place, isThere));

    public int GetMainControllerIndex() => MainGamepadIndex;

    public int GetActiveControllerIndex() => Active?.Index ?? -1;

    public bool ControllerIsMain(int index) => index == MainGamepadIndex;

    public ControllerState GetControllerState(int index) =>
        new(ControllersSchemes[index], ControllersSchemes[index].IsActive, ControllerIsMain(index));

    /// <summary>Guests can't come to a table by a press here: it is an error to ask for one.</summary>
    public bool SecondaryGamepadStandartSelectButtonPressed(out int slotIndex)
    {
        world.Log.Error($"Unexpected behaviour: {this} can't have {nameof(SecondaryGamepadStandartSelectButtonPressed)} invocation");
        slotIndex = -1;
        return false;
    }
}
