namespace Mercavia;

/// <summary>How much a tournament multiplies the rent of its city: more each time, up to a limit.</summary>
/// <param name="maxTournamentModifier">How many tournaments raise it.</param>
public sealed class GameTournamentController(uint maxTournamentModifier)
{
    uint _timesUsed;

    public float CurrentMultiplier { get; private set; } = 1;

    public bool CanBeIncreased => _timesUsed < maxTournamentModifier;

    /// <summary>Counts another tournament.</summary>
    public void IncreaseMultiplier(float bonus)
    {
        if (CanBeIncreased)
            CurrentMultiplier += bonus;
        _timesUsed++;
    }
}
