namespace Mercavia;

/// <summary>The player who drew a card hands it to another one, for whom it works later. Never hands the turn on.</summary>
public abstract class GivePlayerCardTurnCommand(IBoardManager board, TurnType turnType, CardData card) : TurnCommand(board)
{
    /// <summary>Who got it; null when nobody was there to get it.</summary>
    public Player? SelectedPlayer { get; private set; }

    /// <param name="player">One who still plays.</param>
    protected abstract bool CanPlayerBeChosen(Player player);

    /// <summary>Plays a drawn card that way. It shows where its receiver stands.</summary>
    protected static void Give(CardPlay play, GivePlayerCardTurnCommand turn) =>
        play.Start(turn, () => play.ShowEffectOn(turn.SelectedPlayer?.CurrentCellId));

    protected override void OnExecute(object?[] args)
    {
        var config = new GivePlayerCardTurnConfig(
            BoardManager,
            PlayersHolder.Players.Where(player => !player.IsBankrupt && CanPlayerBeChosen(player))
        );
        if (config.Players.Count == 0)
        {
            Complete();
            return;
        }
        Ask(turnType, config, decision =>
        {
            SelectedPlayer = PlayersHolder.GetPlayerById(decision.PlayerId)!;
            SelectedPlayer.PlayerInventory.AddCard(card);
            GameplayInventory.UpdateWithPlayer(SelectedPlayer);
            Events.InformCardGiven(CurrentActivePlayer, SelectedPlayer, card);
            Complete();
        });
    }
}
