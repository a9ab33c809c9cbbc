/*
 * Opens windows that the game's usual path doesn't lead to, in the lobby of a company of one
 * player.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What only developers see.</summary>
static class CheatShows
{
    [Showcase("cheats", At = [6])]
    static void Panel(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                // Set before the window is shown, so that the window finds the cheats allowed when
                // it opens.
                game.Config.Cheats = true;
                game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDebugCheats);
            }));

    /// <summary>No step of the game asks for it so far.</summary>
    [Showcase("parental-control", At = [6])]
    static void Gate(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                // The controller is added under Undefined, and shown by the same value; without
                // this step there would be nothing to show under it.
                game.LobbyUIManager.AddWindow(LogicAtomWindowLobby.Undefined, new UIParentalControlController(game.Context));
                game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.Undefined);
            }));
}
