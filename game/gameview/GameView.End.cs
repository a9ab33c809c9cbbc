/*
 * Shows the end of a match, and puts its present state on the screen when the view opens while it
 * already runs. Start calls the two reconnect methods last, after the map's views have been
 * initialized.
 */
namespace Mercavia;

public sealed partial class GameView
{
    void OnGameEnded(ResultWindowData result)
    {
        // Queued, so that the windows stay until what came before has been shown; the result
        // window is queued behind this step and opens after it.
        Timeline.Add(() => UIManager.CloseWindowsByCondition(window => window.TypeWindow != LogicAtomWindowGameplay.WndResult, WindowResult.GameEnded));
        LobbyUIManager?.CloseWindow(LogicAtomWindowLobby.WndGoldStore);
        LobbyUIManager?.CloseWindow(LogicAtomWindowLobby.WndExchange);
        foreach (var winner in result.Winners)
            if (winner.WinType != WinType.None && _pawns.FirstOrDefault(pair => pair.Key.Color == winner.PlayerColor).Value is { } pawn)
                pawn.LoopVictoryAnimation();
        if (UIManager.HasWindow(LogicAtomWindowGameplay.WndResult))
            ShowWindow(LogicAtomWindowGameplay.WndResult, result);
    }

    /// <summary>Puts the pawns where the match has them by now. Who is out of it has none.</summary>
    void ShowPlayersAfterReconnect()
    {
        foreach (var player in Board.PlayersHolder.Players)
            if (!player.IsBankrupt)
            {
                CreateNewCharacterView(player);
                SetupPlayerToCell(player, player.CurrentCellId, 0);
            }
    }

    void ShowCellsAfterReconnect()
    {
        foreach (var cell in Board.Map.Cells)
        {
            var view = MapView.GetCellViewById(cell.Id);
            // A building counts from level 0; without an owner or a building the cell's view is
            // only updated.
            if (cell is { Owner: { } owner, Building.Level: >= 0 })
                Raise(view, cell.Building.Level, owner.Color);
            view.UpdateView(cell);
        }
    }
}
