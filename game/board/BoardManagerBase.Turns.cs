/*
 * Carries the turn from one player to the next. GoToNextPlayer queues a command that checks
 * whether time is up, wakes the next active player and starts his turn. The start announces him,
 * runs the before-turn commands of his cell and then plays his held cards. _playedCards and
 * _lastCardsHolder outlast a single start, so the limit on card kinds spans consecutive turns of
 * one player.
 */
namespace Mercavia;

public partial class BoardManagerBase
{
    public void GoToNextPlayer() => BoardCommandsFacade.ExecuteOnNextTick(new CallMethodCommand(Context, "EndTurn", () =>
            {
                // The match may have stopped between the queueing and this tick.
                if (_isStopped)
                    return;
                if (!_isTimeTold && CheckIsTimeGameOver())
                {
                    _isTimeTold = true;
                    Events.InformPlayerWonTime();
                    // Whoever listened has ended the match, unless nobody won.
                    if (_isStopped)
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

    void StartCurrentPlayerTurn()
    {
        var player = CurrentActivePlayer;
        Events.InformBeforePlayerStartsTurn(player);
        if (!CanCreateCommand(player))
            return;
        BoardCommandsFacade.ExecuteBeforeTurn(player.CurrentCellId, player);
        PlayHeldCards(player);
    }

    // Each kind plays once while a player holds the turn, and waits while he is arrested.
    void PlayHeldCards(Player player)
    {
        if (_lastCardsHolder != player)
            _playedCards.Clear();
        _lastCardsHolder = player;
        if (player.RemainingTurnsArrested > 0)
            return;
        bool flies = Map.GetCellById(player.CurrentCellId)!.CellData.CellType == CellType.TravelWonderland;
        // Loops over a copy, because RemoveCard changes the inventory meanwhile.
        foreach (var card in player.PlayerInventory.Cards.ToArray())
        {
            // Add comes last because it also marks the kind as played: a portal card held back on
            // TravelWonderland stays unmarked and can play later.
            if (
                CardEffects.OfHeld(card.CardType) is not { } effect
                || flies && card.CardType == CardType.WonderlandPortal
                || !_playedCards.Add(card.CardType)
            )
                continue;
            Events.InformCardApplied(card);
            player.PlayerInventory.RemoveCard(card.CardType);
            GameplayInventory.UpdateWithPlayer(player);
            effect(this, player);
        }
    }
}
