namespace Mercavia;

/// <summary>A player may hold a tournament in a city of his side, which raises the rent there.</summary>
/// <param name="bonus">By how much it raises the multiplier of all tournaments to come.</param>
public sealed class TournamentTurnCommand(IBoardManager board, uint price, float bonus) : CellTurnCommand(board)
{
    [Card(CardType.SelectWorldTournament)]
    static void OnCard(CardPlay play)
    {
        var turn = new TournamentTurnCommand(play.Board, 0, 1);
        play.Start(turn, () => play.ShowEffectOn(turn.PickedCellId));
    }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        if (BoardManager.RulesConfig.GeneralSettings.MaxTournamentModifier == 0)
        {
            Events.InformTournamentSetFailed_ZeroMultiplier(player);
            Complete();
            return;
        }
        if (!player.PlayerInventory.IsEnoughMoney(price))
        {
            Events.InformTournamentSetFailed_NoMoney(player);
            Complete();
            return;
        }
        var config = new TournamentTurnConfig(BoardManager, player, price, bonus);
        Pick(TurnType.Tournament, config, Events.InformTournamentSetFailed_NoCities, cell =>
        {
            if (price > 0)
                GameplayInventory.PlayerPayToBank(player, price, new(PaymentReason.Place, Map.GetCellById(player.CurrentCellId)));
            BoardManager.GameplayTournaments.SetTournament(new TournamentInfo(player, cell, bonus));
        });
    }
}
