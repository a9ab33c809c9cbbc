using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The pads by their slots. A slot keeps its number when its pad is pulled out, and the next pad that comes takes it: so a player's pad
/// finds its player again.
/// </summary>
public interface INativeInput
{
    /// <summary>A pad came into a slot or left it.</summary>
    event Action<int, bool>? InputConnectionChanged;

    /// <summary>Looks which pads came and went. Called once a frame.</summary>
    void UpdateControllersStates();

    /// <summary>Whether a pad is there.</summary>
    bool ControllerIsValid(int index);

    /// <summary>Listens to one pad only; −1 to none.</summary>
    void SetControllerActive(int index);

    /// <summary>Makes a pad that of the player to whom the device belongs.</summary>
    void SetControllerAsMain(int index);

    int GetMainControllerIndex();

    /// <summary>The pad that is listened to; −1 when none is.</summary>
    int GetActiveControllerIndex();

    /// <summary>Listens to the main pad.</summary>
    void SwitchToMainPlayer();

    bool StandartSelectButtonPressed { get; }
    bool WestButtonPressed { get; }
    bool RightStickButtonPressed { get; }

    /// <summary>Whether somebody says yes on a pad other than the first, and in which slot; −1 when nobody does.</summary>
    bool SecondaryGamepadStandartSelectButtonPressed(out int slotIndex);

    int ControllersCount { get; }

    int ValidControllersCount { get; }

    /// <summary>Only for slots with a pad.</summary>
    ControllerState GetControllerState(int index);

    ControllerInfo[] GetControllersInfo();
}

/// <param name="IsActive">It is listened to.</param>
/// <param name="IsMain">It belongs to the device's own player.</param>
public readonly record struct ControllerState(IInputScheme InputScheme, bool IsActive, bool IsMain);

/// <summary>A slot for those who show it.</summary>
public sealed record ControllerInfo(string Name, bool IsValid, int DeviceId = 0, GamepadMake Make = GamepadMake.Common);
