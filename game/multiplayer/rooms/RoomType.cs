namespace Mercavia;

/// <summary>What kind of table a room is. The numbers begin the ids by which players join.</summary>
public enum RoomType
{
    Unknown = 0,
    NoBet = 1,
    WithBetAndFriend = 2,
    Tournament = 3,
    WithBetSolo = 4,
    LeagueSolo = 5,
}
