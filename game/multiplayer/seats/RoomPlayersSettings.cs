using Mercavia.Engine;

namespace Mercavia;

/// <summary>The seats of a room.</summary>
/// <param name="maximumPlayersCount">4, or 2 in a league.</param>
public sealed class RoomPlayersSettings(int maximumPlayersCount, Log log)
{
    readonly RoomPlayerInfo?[] _seats = new RoomPlayerInfo?[maximumPlayersCount];

    /// <summary>A seat was taken or its record replaced.</summary>
    public event Action<RoomPlayerInfo>? PlayerPropertiesAdded;

    public int PlayerCount => _seats.Count(seat => seat != null);

    /// <summary>The taken seats, in their order.</summary>
    public IReadOnlyList<RoomPlayerInfo> RoomPlayerInfos => [.. _seats.OfType<RoomPlayerInfo>()];

    /// <summary>-1 when all are taken.</summary>
    public int GetFreeSlotIndex() => Array.IndexOf(_seats, null);

    /// <summary>Null for a free seat, and for one that isn't there.</summary>
    public RoomPlayerInfo? GetRoomPlayerInfo(int index) => index >= 0 && index < _seats.Length ? _seats[index] : null;

    public RoomPlayerInfo? GetRoomPlayerInfo(string? playerId) => _seats.FirstOrDefault(seat => seat != null && seat.Id == playerId);

    /// <summary>The seats that one client plays: its player's own, and those of his bots and guests.</summary>
    public IReadOnlyList<RoomPlayerInfo> GetSeatsOf(string playerId) =>
        [.. RoomPlayerInfos.Where(seat => seat.Id == playerId || seat.OwnerId == playerId)];

    /// <summary>Puts a record into a seat, or frees it. With a wrong index the seat of the same player at the backend takes it.</summary>
    public void SetPlayerProperties(int index, RoomPlayerInfo? seat)
    {
        log.Info($"SetPLayerProperties: {index} - is null {seat == null}");
        if (index < 0 || index >= _seats.Length)
        {
            log.Warning(
                $"SetPLayerProperties: index {index} is out of range (length: {_seats.Length}). trying to get index by PlayFabID ({seat?.GameServiceId})"
            );
            int known = Array.FindIndex(_seats, other =>
                seat?.GameServiceId.IsNotNullOrEmpty() == true && other?.GameServiceId == seat.GameServiceId
            );
            if (known < 0)
            {
                log.Error(
                    $"SetPLayerProperties: index {index} is out of range (length: {_seats.Length}). unable to find index by playfabID"
                );
                return;
            }
            index = known;
        }
        _seats[index] = seat;
        if (seat == null)
            return;
        seat.SlotIndex = index;
        PlayerPropertiesAdded?.Invoke(seat);
    }

    public void RemovePlayer(string playerId)
    {
        log.Info("Removing player " + playerId);
        if (GetRoomPlayerInfo(playerId) is { } seat)
            _seats[seat.SlotIndex] = null;
    }

    public void RemovePlayer(int slotIndex)
    {
        log.Info($"Removing player at slot {slotIndex}");
        if (slotIndex >= 0 && slotIndex < _seats.Length)
            _seats[slotIndex] = null;
        else
            log.Error($"Can't remove player. Wrong slot index: {slotIndex}");
    }

    public void Release() => Array.Clear(_seats);
}
