namespace Mercavia;

/// <summary>What the window for choosing a player is opened with, and where it puts the choice.</summary>
public sealed class PlayerSelector(IReadOnlyList<string> availablePlayerIds)
{
    public IReadOnlyList<string> AvaiblePlayerIds { get; } = availablePlayerIds;

    /// <summary>Null until one is chosen.</summary>
    public string? SelectedPlayerId { get; private set; }

    public void Select(string playerId) =>
        SelectedPlayerId = AvaiblePlayerIds.Contains(playerId)
            ? playerId
            : throw new ArgumentException($"{playerId} can't be chosen.", nameof(playerId));
}
