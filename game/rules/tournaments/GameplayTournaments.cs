namespace Mercavia;

/// <summary>A tournament that a player holds in a city.</summary>
/// <param name="BonusMultiplier">By how much it raises the multiplier of all tournaments to come.</param>
public sealed record TournamentInfo(Player Owner, Cell TargetCell, float BonusMultiplier);

/// <summary>The one tournament of a match, which moves from city to city.</summary>
public sealed class GameplayTournaments(BoardManagerEvents events, GameTournamentController controller)
{
    TournamentInfo? _current;

    /// <param name="tournament">Null ends the present one.</param>
    public void SetTournament(TournamentInfo? tournament)
    {
        if (_current?.TargetCell != tournament?.TargetCell)
            _current?.TargetCell.SetMultiplier(CellMultiplier.Tournament, 1);
        _current = tournament;
        if (tournament == null)
            return;
        controller.IncreaseMultiplier(tournament.BonusMultiplier);
        tournament.TargetCell.SetMultiplier(CellMultiplier.Tournament, controller.CurrentMultiplier);
        events.InformCellRentMultiplerChanged(tournament.TargetCell);
        events.InformTournamentSet(tournament);
    }
}
