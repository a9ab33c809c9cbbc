/*
 * Brings a match to its end on the view, and sets up pawns and buildings again after a reconnect.
 * OnGameEnded picks a moment on the timeline, queues the clearing of windows for it and, behind
 * that, ShowVictory, which opens the result window directly or after a VictoryView. The two
 * reconnect methods work from the current state of players and cells, not from queued steps.
 */
namespace Mercavia;

public sealed partial class GameView
{
    VictoryView? _victory;

    /// <summary>When the end of the match begins to show.</summary>
    double _endTime = double.PositiveInfinity;

    void OnGameEnded(ResultWindowData result)
    {
        result = result with { Winners = [.. result.Winners.Select(CallAsHisPanel)] };
        // The end waits for all that is queued, unless news comes last and hasn't begun: with news
        // from 10 to 13 and the clock at 9, the end moves from 13 to 10. From that time on
        // OnCellSelected opens no more cell info.
        _endTime = Timeline.GetLastTweenEndTime();
        // Nobody needs news of what has led to it.
        if (_endTime == _news.End && _news.Start >= Timeline.GetCurrentTime())
            _endTime = _news.Start;
        // Has to be queued before ShowVictory: both start at _endTime, and the timeline runs steps
        // in the order they were added, so the stage and windows are cleared first.
        Timeline.Add(
            () =>
            {
                HintsManager.PassTurn(null);
                HintsManager.HideBubble();
                Stage.Clear();
                _farewell?.Close();
                _wakeUpCall?.Close();
                UIManager.CloseWindowsByCondition(
                    static window =>
                        window.TypeWindow is not (LogicAtomWindowGameplay.WndResult or LogicAtomWindowGameplay.WndAchievementNotes),
                    WindowResult.GameEnded
                );
                // Options or rules would lie under the result, and over the menu afterwards.
                LobbyUIManager?.CloseWindowsByCondition(static window => !window.TypeWindow.Is(WindowTraits.Lasting));
            },
            _endTime
        );
        // These two close as soon as the result arrives, without waiting for _endTime.
        LobbyUIManager?.CloseWindow(LogicAtomWindowLobby.WndGoldStore);
        LobbyUIManager?.CloseWindow(LogicAtomWindowLobby.WndExchange);
        foreach (var winner in result.Winners)
            if (
                winner.WinType != WinType.None
                && _charactersViewHolder.GetCharacterViewByCondition(player => player.Color == winner.PlayerColor) is [var pawn, ..]
            )
                pawn.LoopVictoryAnimation();
        if (UIManager.HasWindow(LogicAtomWindowGameplay.WndResult))
            Timeline.Add(() => ShowVictory(result), _endTime);
    }

    /// <summary>
    /// Keeps the name that came with the result when NameOf gives null.
    /// </summary>
    Winner CallAsHisPanel(Winner line) =>
        line with
        {
            NickName = NameOf(Board.PlayersHolder.Players.FirstOrDefault(player => player.Id == line.PlayerSlot)) ?? line.NickName,
        };

    /// <summary>
    /// Without winning cells there is nothing to present, so sound and window come at once.
    /// Otherwise the window waits for the callback given to the view, which then leaves.
    /// </summary>
    void ShowVictory(ResultWindowData result)
    {
        if (result.WinningCells.Count == 0)
        {
            PlayEnd(result);
            _activeWindowManager.ShowWindow(LogicAtomWindowGameplay.WndResult, result);
            return;
        }
        var layer = UIRoot.GuiLayerHolder.GetLayer(GUILayer.Windows);
        _victory = World.Templates.Get(VictoryView.TemplateName)!.Instantiate<VictoryView>(layer!.Transform.Object);
        _victory.Show(this, result, () =>
        {
            _activeWindowManager.ShowWindow(LogicAtomWindowGameplay.WndResult, result);
            _victory.Leave();
        });
    }

    /// <summary>Whoever only looks on is glad with the winner.</summary>
    internal void PlayEnd(ResultWindowData result) =>
        PlayFx(result.IsMyWin || Board.PlayersHolder.SelfPlayer == null ? Sounds.GameWin : Sounds.GameLoss);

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
            // A level below 0 means that no building stands, as after a destruction; such a cell,
            // like one without an owner, gets only UpdateView.
            if (cell.GetOwner() is { } owner && cell.Building!.Level >= 0)
                Raise(view, cell.Building.Level, owner.Color);
            view.UpdateView(cell);
        }
    }
}
