/*
 * Joins the table whose number was typed, taking any text that isn't empty as it stands.
 */
namespace Mercavia;

/// <summary>Leads to the table whose number the player types.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndSubmitRoomKey)]
public sealed class UISubmitRoomKeyController(IContext context) : UISubmitKeyControllerBase(context)
{
    protected override string GetCorrectedText(string text) => text;

    protected override bool IsValid(string text) => text.Length > 0;

    protected override void OnSubmit()
    {
        // The window closes first; Key keeps its value for the call below.
        Close(WindowResult.Yes);
        StartupManager.JoinRoom(Key);
    }
}
