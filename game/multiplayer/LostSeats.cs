/*
 * Keeps a table from slot index to the moment the seat was lost. The room's seat notices fill it
 * and the master's message overrides it, so that clients agree on the deadline MayReturn checks.
 * Dispose ends both subscriptions.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Since when seats have had nobody, and whether their players may still come back.</summary>
public sealed class LostSeats : IDisposable
{
    readonly IRoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly TimeProvider _time;
    readonly TimeSpan _limit;
    readonly IDisposable _subscription;

    // In UTC.
    readonly Dictionary<int, DateTime> _since = new();

    /// <param name="time">The server's clock.</param>
    public LostSeats(IRoomSettings room, GameplayMessaging messages, TimeProvider time, TimeSpan limit)
    {
        _room = room;
        _messages = messages;
        _time = time;
        _limit = limit;
        room.RoomPlayersSettings.PlayerPropertiesAdded += OnSeat;
        _subscription = messages.Observe<Dictionary<int, DateTime>>(MessageCode.ObtainedDisconnectTimestamps, OnTold);
    }

    /// <summary>
    /// False for a seat without an entry. With a limit of 90 seconds, a seat lost at 12:00:00 is
    /// still open at 12:01:29 and closed at 12:01:30.
    /// </summary>
    public bool MayReturn(int slotIndex) => _since.TryGetValue(slotIndex, out var since) && _time.GetUtcNow().UtcDateTime < since + _limit;

    /// <summary>The master's times hold for everybody, those too who weren't there.</summary>
    public void Send() => _messages.SendEvent(MessageCode.ObtainedDisconnectTimestamps, Wire.Serialize(_since), EventReceivers.Others);

    public void Dispose()
    {
        _room.RoomPlayersSettings.PlayerPropertiesAdded -= OnSeat;
        _subscription.Dispose();
    }

    void OnSeat(RoomPlayerInfo seat)
    {
        // TryAdd keeps the first time, so repeated notices don't prolong the limit. A state that
        // fits neither branch leaves the entry as it is.
        if (seat.State == PlayerState.Connected)
            _since.Remove(seat.SlotIndex);
        else if (!seat.IsConnected)
            _since.TryAdd(seat.SlotIndex, _time.GetUtcNow().UtcDateTime);
    }

    void OnTold(string sender, Dictionary<int, DateTime> since)
    {
        if (sender != _room.MasterPlayerId)
            return;
        foreach (var (slotIndex, time) in since)
            _since[slotIndex] = time;
    }
}
