/*
 * Hands the turn from one player to the next and opens each turn. GoToNextPlayer queues its work
 * as a command, so the change comes on a later tick and not inside the caller. The command checks
 * for a stopped match, for time run out and for a player left alone before it wakes the next one.
 * StartCurrentPlayerTurn then opens the turn, as it does for the first turn after the layout.
 */
namespace Mercavia;

public partial class BoardManagerBase
{
    public void GoToNextPlayer() => BoardCommandsFacade.ExecuteOnNextTick(new CallMethodCommand(Context, "EndTurn", () =>
            {
                if (IsStopped)
                    return;
                // The flag is tested first, so once the time win has been told CheckIsTimeGameOver
                // isn't asked again.
                if (!_isTimeTold && CheckIsTimeGameOver())
                {
                    _isTimeTold = true;
                    Events.InformPlayerWonTime();
                    // Whoever listened has ended the match, unless nobody won.
                    if (IsStopped)
                        return;
                }
                // Whoever plays alone has nobody to lose to.
                if (BoardPlayers.GetNextPlayer() == null)
                {
                    Events.InformPlayerWonBankrupt();
                    return;
                }
                BoardPlayers.AwakeNextActivePlayer();
                StartCurrentPlayerTurn();
            }));

    public void SetActivePlayer(Player player, TurnType turnType, TurnConfigBase config)
    {
        BoardPlayers.SetActivePlayer(player);
        Events.InformActivePlayerChanged(player, turnType, config);
    }

    protected void StartCurrentPlayerTurn()
    {
        // Read only after AwakeNextActivePlayer or InitializeFirstPlayer has chosen the player,
        // since both set whom this turn belongs to.
        var player = CurrentActivePlayer;
        Events.InformBeforePlayerStartsTurn(player);
        BoardCommandsFacade.ExecuteBeforeTurn(player.CurrentCellId, player);
        _chanceCardsExecutor.ProcessPlayerCards(player);
    }
}
