namespace Mercavia;

/// <summary>
/// What the player plays with: mouse, touch and keyboard, or a gamepad. It changes whenever he takes up the other. While a gamepad is
/// current, its events reach those who listen.
/// </summary>
public interface IInputModule
{
    /// <summary>Tells what is current now, also when that is the same as before.</summary>
    event Action<InputType>? StateChangeEvent;

    /// <summary>A pad was plugged in or pulled out.</summary>
    event Action? GamepadConnectedCountChangeEvent;

    InputType CurrentInput { get; }

    bool IsStandartInput { get; }

    bool StandartSelectButtonPressed { get; }

    bool WestButtonPressed { get; }

    bool RightStickButtonPressed { get; }

    /// <summary>Has a method called at each such event. One that listens already moves to the end.</summary>
    void AddEvent(InputEventType type, Action handler, InputAvaliability avaliability = InputAvaliability.All);

    void RemoveEvent(InputEventType type, Action handler, InputAvaliability avaliability = InputAvaliability.All);

    bool TrySetStandartInput();

    /// <summary>False without a pad, and when one of its kind is current already.</summary>
    bool TrySetGamepadInput();

    /// <summary>Switches the events off and on. What is current goes on changing.</summary>
    void SetEnable(bool isEnabled);

    /// <param name="controllerIndex">−1 for mouse and keyboard.</param>
    void AssociateMasterPlayerWithGamepad(int controllerIndex);

    /// <inheritdoc cref="AssociateMasterPlayerWithGamepad"/>
    void AssociatePlayerWithGamepad(int slotIndex, int controllerIndex);

    /// <summary>Asks for the platform's own window for pads; a desktop has none.</summary>
    void ShowNativeControllersSettings();

    ControllerInfo[] GetControllersInfos();

    /// <summary>Pads that are plugged in.</summary>
    int GetControllersCount();

    /// <summary>−1 while the device's own player has mouse and keyboard.</summary>
    int GetMainControllerIndex();

    /// <summary>The seat whose pad is listened to.</summary>
    int GetMainControllerSlot();

    PlayersInputAssociation PlayersInputAssociation { get; }

    /// <inheritdoc cref="INativeInput.SecondaryGamepadStandartSelectButtonPressed"/>
    bool SecondaryGamepadStandartSelectButtonPressed(out int slotIndex);

    IKeysController Keys { get; }

    /// <summary>Made when somebody first wants to know.</summary>
    IPointerController Pointer { get; }
}
