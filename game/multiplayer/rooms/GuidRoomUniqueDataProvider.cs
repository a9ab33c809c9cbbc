namespace Mercavia;

/// <summary>Names new rooms, and shortens their names to what players can tell each other.</summary>
static class GuidRoomUniqueDataProvider
{
    const int ShortPart = 3;

    /// <summary>The digits in the middle make the short name; all of them the seed of the match.</summary>
    public static string GenerateRoomName(Random random, bool isForFriends)
    {
        string id = $"{Guid.NewGuid()}";
        string digits = $"{random.Next(10_000):0000}-{random.Next(10_000):0000}";
        return $"{(isForFriends ? "+" : "")}{id[..14]}{digits}{id[23..]}";
    }

    /// <summary>A digit for the kind of the room, and its short name.</summary>
    public static string GetUniqueId(Room room) => $"{(int)GetRoomType(room.GameSettings)}{GetShortName(room.Id)}";

    /// <param name="name">A room's name, or its id for joining.</param>
    public static string GetShortName(string name)
    {
        string[] parts = name.Split('-');
        return parts.Length >= 3 && parts[^3].Length >= ShortPart && parts[^2].Length >= ShortPart
            ? parts[^3][..ShortPart] + parts[^2][..ShortPart]
            : name;
    }

    public static RoomType GetRoomType(GameModeSettings mode) =>
        mode switch
        {
            { ModeWithFriend: true } => RoomType.WithBetAndFriend,
            { ModeWithBet: true } => RoomType.WithBetSolo,
            { Tournament: true } => RoomType.Tournament,
            { League: true } => RoomType.LeagueSolo,
            _ => RoomType.NoBet,
        };
}
