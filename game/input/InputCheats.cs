using Mercavia.Cheats;

namespace Mercavia;

/// <summary>Shows whether a gamepad is enough, and what becomes of several.</summary>
static class InputCheats
{
    [Cheat("Input/Mouse and keys")]
    static void EnableMouse(Entity game, bool isEnabled = true) =>
        ((InputModule)game.InputModule).SetStandartInputComponentsState(isEnabled);

    [Cheat("Input/Log gamepads")]
    static void LogGamepads(Entity game) => ((InputModule)game.InputModule).StartRoutine(((InputModule)game.InputModule).LogControllers());
}
