namespace Mercavia;

/// <summary>Finds three others for a match of the tournament, on its own board. Nobody begins before all four are there.</summary>
public sealed class TournamentLobbyModel(IContext context) : TableLobbyModel(context)
{
    protected override LogicAtomWindowLobby Lobby => LogicAtomWindowLobby.WndTournamentMatch;

    /// <summary>It's paid in tickets or gold.</summary>
    protected override int Stake => 0;

    protected override bool CanPay =>
        TournamentManager.Tournament is { ProgressStatus: TournamentStatus.Active, Bet: var bet }
        && CurrencyDataProvider.CanSubtract(bet.Currency, bet.Amount);

    public override GameModeSettings MatchingConfig
    {
        get
        {
            var mode = new GameModeSettings { Tournament = true };
            if (TournamentManager.Tournament is { } tournament)
            {
                if (MapSet.Definitions.FirstOrDefault(board => board.Map == tournament.Data.Map) is { } board)
                    mode.TakeBoard(World, board);
                else
                    Log.Error("Failed to initialize tournament map " + tournament.Data.Map);
                StartupManager.Modify(mode, tournament.TournamentId);
            }
            mode.GadgetsMode = mode.TimeMode == GameTimeMode.QuickGame ? GadgetsMode.GadgetsQuick : GadgetsMode.GadgetsStandard;
            return mode;
        }
    }

    /// <summary>The tournament has its own.</summary>
    public override void ChangeMapSettings(IMapDefinition map, UserMapData? made) { }
}
