namespace Mercavia;

/// <summary>What follows from a room's mode and its seats.</summary>
public static class RoomSettingsExtensions
{
    static readonly PlayerColor[] TeamColors = [PlayerColor.Blue, PlayerColor.Blue2, PlayerColor.Red, PlayerColor.Red2];
    static readonly PlayerColor[] Colors = [PlayerColor.Red, PlayerColor.Blue, PlayerColor.Yellow, PlayerColor.Green];

    /// <summary>Gives somebody whom this client has seated a pawn that nobody else has at the table.</summary>
    public static void Dress(this RoomSettings room, RoomPlayerInfo seat, IEnumerable<CharacterDefinition> pawns)
    {
        var free = pawns.Where(pawn =>
            pawn.IsAlwaysAvailable && room.RoomPlayersSettings.RoomPlayerInfos.All(other => other.IconId != pawn.ItemId)
        );
        if (free.ToArray().GetRandom() is { } pawn)
            room.UpdatePlayerProperties(seat.Id!, nameof(RoomPlayerInfo.IconId), pawn.ItemId);
    }

    /// <param name="slotIndex">0 to 3.</param>
    public static PlayerColor GetColor(this IRoomSettings room, int slotIndex) =>
        (room.GameModeSettings.ModeTwoWithTwo ? TeamColors : Colors)[slotIndex];

    /// <summary>0 or 1 in a team match, else the seat's own number.</summary>
    public static int GetTeamId(this IRoomSettings room, int slotIndex) => room.GameModeSettings.ModeTwoWithTwo ? slotIndex / 2 : slotIndex;
}
