namespace Mercavia;

/// <summary>Brings the player to a table of others, and away from it.</summary>
public interface IRoomJoiner
{
    /// <summary>By which others join the player's table; null while he is at none.</summary>
    string? IdForJoin { get; }

    /// <summary>Opens the lobby of a table by such an id. A table that is full or gone is told to the player.</summary>
    void JoinRoom(string id);

    void LeaveRoom(Action onLeft);
}
