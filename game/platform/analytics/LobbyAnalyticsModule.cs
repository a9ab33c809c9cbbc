/*
 * Reports joining a table by its id, copying that id and creating a private table. Each method
 * wraps its argument in its own record and sends it at once, without any check. AnalyticsWatch
 * calls CopiedIdLobby when the button with the table's id is pressed.
 */
namespace Mercavia;

/// <summary>How players find to one another's tables.</summary>
public interface ILobbyAnalyticModule
{
    void JoinedToLobbyById(RoomType roomType);

    void CopiedIdLobby(RoomType roomType);

    void CreatedPrivateLobby(RoomSettings room);
}

public sealed class LobbyAnalyticsModule(IAnalyticsModule sender) : ILobbyAnalyticModule
{
    public void JoinedToLobbyById(RoomType roomType) => sender.SendEvent(new LobbyJoinEvent(roomType));

    public void CopiedIdLobby(RoomType roomType) => sender.SendEvent(new LobbyIdCopyEvent(roomType));

    /// <summary>
    /// Only the bet is taken from the room, so the event says nothing of its other settings.
    /// </summary>
    public void CreatedPrivateLobby(RoomSettings room) => sender.SendEvent(new PrivateLobbyCreatedEvent(room.GameModeSettings.BetValue));
}

public sealed record LobbyJoinEvent(RoomType Mode) : IAnalyticsEventData
{
    const string EventId = "ScreenLobby:ID:Join";

    /// <summary>
    /// The room type goes out as its own text with its capitals kept, unlike the lower-case values
    /// of the booster and chest events.
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection() => new Dictionary<string, object> { ["Mode"] = $"{Mode}" };

    public string GetEventName() => EventId;
}

/// <summary>
/// Has the same data as LobbyJoinEvent, so only the event name tells copying from joining.
/// </summary>
public sealed record LobbyIdCopyEvent(RoomType Mode) : IAnalyticsEventData
{
    const string EventId = "ScreenLobby:ID:Copy";

    public IReadOnlyDictionary<string, object> GetDataCollection() => new Dictionary<string, object> { ["Mode"] = $"{Mode}" };

    public string GetEventName() => EventId;
}

public sealed record PrivateLobbyCreatedEvent(int Bet) : IAnalyticsEventData
{
    const string EventId = "ScreenLobby:Club:Create";

    public IReadOnlyDictionary<string, object> GetDataCollection() => new Dictionary<string, object> { ["BetValue"] = Bet };

    public string GetEventName() => EventId;
}
