namespace Mercavia;

/// <summary>A tournament that a player holds in a city.</summary>
/// <param name="BonusMultiplier">By how much it raises the multiplier of all tournaments to come.</param>
public sealed record TournamentInfo(Player Owner, Cell TargetCell, float BonusMultiplier);

/// <summary>The one tournament of a match: it moves from city to city, and each time the rent there rises higher.</summary>
/// <param name="maxIncreases">How many tournaments raise the multiplier.</param>
public sealed class GameplayTournaments(BoardManagerEvents events, uint maxIncreases)
{
    TournamentInfo? _current;
    uint _held;

    public float CurrentMultiplier { get; private set; } = 1;

    public bool CanBeIncreased => _held < maxIncreases;

    public void SetTournament(TournamentInfo tournament)
    {
        if (_current?.TargetCell != tournament.TargetCell)
            ClearTournament();
        _current = tournament;
        if (CanBeIncreased)
            CurrentMultiplier += tournament.BonusMultiplier;
        _held++;
        tournament.TargetCell.SetMultiplier(CellMultiplier.Tournament, CurrentMultiplier);
        events.InformCellRentMultiplerChanged(tournament.TargetCell);
        events.InformTournamentSet(tournament);
    }

    public void ClearTournament()
    {
        _current?.TargetCell.SetMultiplier(CellMultiplier.Tournament, 1);
        _current = null;
    }
}
