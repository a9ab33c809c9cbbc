/*
 * Reports the player's own dice and character when a match starts. OnGameStarted finds the
 * player's seat in the room, looks up its two ids in the sets given to the constructor, and sends
 * one event for each that is found.
 */
namespace Mercavia;

/// <summary>What players wear in their matches.</summary>
public interface ISkinAnalyticsModule
{
    void OnGameStarted(RoomSettings room);
}

public sealed class SkinAnalyticsModule(IAnalyticsModule sender, DiceSet dice, CharacterSet characters) : ISkinAnalyticsModule
{
    public void OnGameStarted(RoomSettings room)
    {
        // MyPlayerId may have no seat in the room, and then neither event is sent.
        if (room.RoomPlayersSettings.GetRoomPlayerInfo(room.MyPlayerId) is not { } seat)
            return;
        // The two lookups don't depend on each other: an unknown dice id leaves out this event,
        // but the character below is still told.
        if (dice.Find(seat.DiceId) is { } thrown)
            sender.SendEvent(new DiceSelectedEvent(thrown.Skin, thrown.ItemNumber));
        if (characters.Find(seat.IconId) is { } played)
            sender.SendEvent(new CharacterSelectedEvent(played.Skin, played.ItemNumber));
    }
}

public sealed record DiceSelectedEvent(string Skin, string Number) : IAnalyticsEventData
{
    const string EventId = "ScreenLevel:DiceSkin:Played";

    /// <summary>
    /// The number is a text and is appended as it stands, so "03" becomes "dice_03".
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["SkinId"] = Skin, ["DiceId"] = "dice_" + Number };

    public string GetEventName() => EventId;
}

public sealed record CharacterSelectedEvent(string Skin, string Number) : IAnalyticsEventData
{
    // So it has been spelt since the first of them.
    const string EventId = "ScreenLevel:ChartacterSkin:Played";

    /// <summary>
    /// The key ChartacterId shares the spelling of the event name and has to keep it as well.
    /// </summary>
    public IReadOnlyDictionary<string, object> GetDataCollection() =>
        new Dictionary<string, object> { ["SkinId"] = Skin, ["ChartacterId"] = "character_" + Number };

    public string GetEventName() => EventId;
}
