namespace Mercavia;

/// <summary>How much a tournament multiplies the rent of its city: more each time, up to a limit.</summary>
/// <param name="maxTournamentModifier">How many tournaments raise it.</param>
public sealed class GameTournamentController(uint maxTournamentModifier)
{
    uint _timesUsed;

    public float CurrentMultiplier { get; private set; } = 1;

    public bool CanBeIncreased => _timesUsed < maxTournamentModifier;

    /// <summary>What another tournament would make of it.</summary>
    public float GetNextMultiplier(float bonus) => CurrentMultiplier + (CanBeIncreased ? bonus : 0);

    /// <summary>Counts another tournament.</summary>
    public void IncreaseMultiplier(float bonus)
    {
        CurrentMultiplier = GetNextMultiplier(bonus);
        _timesUsed++;
    }
}
