namespace Mercavia;

/// <summary>A player may hold a tournament in a city of his side, which raises the rent there. Never hands the turn on.</summary>
public sealed class TournamentTurnCommand(IBoardManager board, uint price, float bonus) : TurnCommand(board)
{
    [Card(CardType.SelectWorldTournament)]
    static void OnCard(CardPlay play)
    {
        var turn = new TournamentTurnCommand(play.Board, 0, 1);
        play.Start(turn, () => play.ShowEffectOn(turn.CellId));
    }

    /// <summary>Where it's held; null for nowhere.</summary>
    public int? CellId { get; private set; }

    protected override void OnExecute(object?[] args)
    {
        var player = CurrentActivePlayer;
        var config = new TournamentTurnConfig(BoardManager, player, price, bonus);
        if (BoardManager.RulesConfig.GeneralSettings.MaxTournamentModifier == 0)
            Events.InformTournamentSetFailed_ZeroMultiplier(player);
        else if (!player.PlayerInventory.IsEnoughMoney(price))
            Events.InformTournamentSetFailed_NoMoney(player);
        else if (config.Cells.Count == 0)
            Events.InformTournamentSetFailed_NoCities(player);
        else
        {
            Ask(TurnType.Tournament, config, decision => Apply(player, decision));
            return;
        }
        Complete();
    }

    void Apply(Player player, TournamentTurnDecision decision)
    {
        if (decision.IsSelected)
        {
            CellId = decision.CellId;
            if (price > 0)
                GameplayInventory.PlayerPayToBank(player, price);
            BoardManager.GameplayTournaments.SetTournament(
                new TournamentInfo(player, Map.GetCellById(decision.CellId)!, decision.BonusMultiplier)
            );
        }
        Complete();
    }
}
