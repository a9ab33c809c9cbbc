namespace Mercavia;

/// <summary>Lets the windows of the menus be heard.</summary>
public sealed class LoobyWindowListener(IContext context, IUIManager<LogicAtomWindowLobby> uiManager)
    : WindowListener<LogicAtomWindowLobby>(context, uiManager)
{
    protected override bool IsWindow(LogicAtomWindowLobby type) =>
        type
            is not (
                LogicAtomWindowLobby.Undefined
                or LogicAtomWindowLobby.WndSplash
                or LogicAtomWindowLobby.WndConnecting
                or LogicAtomWindowLobby.WndMainMenu
                or LogicAtomWindowLobby.WndTopPanel
                or LogicAtomWindowLobby.WndBackground
                or LogicAtomWindowLobby.WndStore
                or LogicAtomWindowLobby.WndSinglePlayer
                or LogicAtomWindowLobby.WndHallOfFame
                or LogicAtomWindowLobby.WndLeaderBoard
                or LogicAtomWindowLobby.WndPlayerProfile
                or LogicAtomWindowLobby.WndWithBetAndFriend
                or LogicAtomWindowLobby.WndSocialPanel
                or LogicAtomWindowLobby.WndWithoutBet
                or LogicAtomWindowLobby.WndInventory
                or LogicAtomWindowLobby.WndChooseCharacter
                or LogicAtomWindowLobby.WndChooseDice
                or LogicAtomWindowLobby.WndTournament
                or LogicAtomWindowLobby.WndWithBetSolo
                or LogicAtomWindowLobby.WndBoardBackgrounds
                or LogicAtomWindowLobby.WndMapSelection
                or LogicAtomWindowLobby.WndLeaguesLobby
            );
}
