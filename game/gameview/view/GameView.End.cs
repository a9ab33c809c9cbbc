namespace Mercavia;

public sealed partial class GameView
{
    void OnGameEnded(ResultWindowData result)
    {
        double start = Timeline.GetLastTweenEndTime();
        // Nobody needs a warning of what has happened by now.
        if (start == _warning.End && _warning.Start >= Timeline.GetCurrentTime())
            start = _warning.Start;
        Timeline.Add(
            () =>
                UIManager.CloseWindowsByCondition(window => window.TypeWindow != LogicAtomWindowGameplay.WndResult, WindowResult.GameEnded),
            start
        );
        LobbyUIManager?.CloseWindow(LogicAtomWindowLobby.WndGoldStore);
        LobbyUIManager?.CloseWindow(LogicAtomWindowLobby.WndExchange);
        foreach (var winner in result.Winners)
            if (
                winner.WinType != WinType.None
                && _charactersViewHolder.GetCharacterViewByCondition(player => player.Color == winner.PlayerColor) is [var pawn, ..]
            )
                pawn.LoopVictoryAnimation();
        if (UIManager.HasWindow(LogicAtomWindowGameplay.WndResult))
            Timeline.Add(() => _activeWindowManager.ShowWindow(LogicAtomWindowGameplay.WndResult, result), start);
    }

    public void ShowPlayersAfterReconnect(IEnumerable<Player> players)
    {
        foreach (var player in players)
            if (!player.IsBankrupt)
            {
                CreateNewCharacterView(player);
                SetupPlayerToCell(player, player.CurrentCellId, 0);
            }
    }

    public void ShowCellsAfterReconnect(IEnumerable<Cell> cells)
    {
        foreach (var cell in cells)
        {
            var view = MapView.GetCellViewById(cell.Id);
            if (cell.GetOwner() is { } owner && cell.Building!.Level >= 0)
                Raise(view, cell.Building.Level, owner.Color);
            view.UpdateView(cell);
        }
    }
}
