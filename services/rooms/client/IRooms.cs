namespace Mercavia.Services;

/// <summary>A realtime service: makes the clients through which players meet in rooms.</summary>
public interface IRooms
{
    /// <param name="userId">The player's id at the backend. Several clients of one user may be connected, one of them in a given room.</param>
    RoomClient CreateClient(string userId);
}
