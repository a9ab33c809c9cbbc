/*
 * Turns the kind of input in use into one variant that hints can watch. UpdateInput writes it and
 * CurrentInput hands it out read-only; the make counts only for input that is neither Standart nor
 * PlaystationController.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Tells hints and texts what the player has in his hands.</summary>
public sealed class InputHelpHintManager
{
    /// <summary>
    /// Starts as Mouse, for which PadSign.Of gives no sign, so button hints stay hidden until a pad
    /// is reported.
    /// </summary>
    readonly ReactiveProperty<InputHelpHintVariant> _currentInput = new(InputHelpHintVariant.Mouse);

    InputHelpHintManager() { }

    public static InputHelpHintManager Of(World world) => world.Item(static _ => new InputHelpHintManager());

    public ReadOnlyReactiveProperty<InputHelpHintVariant> CurrentInput => _currentInput;

    /// <param name="isTouch">Standard input comes from fingers.</param>
    public void UpdateInput(InputType type, GamepadMake make = GamepadMake.Common, bool isTouch = false) =>
        _currentInput.Value = type switch
        {
            InputType.Standart => isTouch ? InputHelpHintVariant.Touch : InputHelpHintVariant.Mouse,
            InputType.PlaystationController => InputHelpHintVariant.PlaystationController,
            _ => make == GamepadMake.Nintendo ? InputHelpHintVariant.NS_Normal : InputHelpHintVariant.Gamepad,
        };
}
