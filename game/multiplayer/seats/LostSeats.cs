/*
 * Remembers when each seat was first seen without a connected player, and raises TimeIsOver once
 * the limit has passed. Changes of seats come in through OnSeat, and the master's earlier times
 * through OnTold; both write the time into _since before they call StartTimer, which reckons from
 * it. The slot index is the key throughout.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Since when seats have had nobody, and whether their players may still come back.</summary>
public sealed class LostSeats : Entity, IDisposable
{
    readonly IRoomSettings _room;
    readonly GameplayMessaging _messages;
    readonly TimeProvider _time;
    readonly TimeSpan _limit;
    readonly IDisposable _subscription;

    // In UTC.
    readonly Dictionary<int, DateTime> _since = new();
    /// <summary>
    /// At most one per slot. An entry goes when its timer ends or is stopped, while the time in
    /// _since stays until the seat is connected again.
    /// </summary>
    readonly Dictionary<int, Routine> _timers = new();

    /// <param name="limit">Without one, everybody may come back as long as the match lasts.</param>
    public LostSeats(IContext context, IRoomSettings room, GameplayMessaging messages, TimeSpan limit)
        : base(context)
    {
        _room = room;
        _messages = messages;
        // The server's clock.
        _time = context.Get<TimeProvider>()!;
        _limit = limit;
        if (limit <= TimeSpan.Zero)
            Log.Error("Reconnection Time interval was not recived");
        // The event only tells of later changes, so seats already lost are counted from now, until
        // the master's times set them back.
        foreach (var seat in room.RoomPlayersSettings.RoomPlayerInfos)
            OnSeat(seat);
        room.RoomPlayersSettings.PlayerPropertiesAdded += OnSeat;
        _subscription = messages.Observe<Dictionary<int, DateTime>>(MessageCode.ObtainedDisconnectTimestamps, OnTold);
    }

    /// <summary>Nobody came back to this seat in time.</summary>
    public event Action<RoomPlayerInfo>? TimeIsOver;

    /// <summary>
    /// With a limit of 60 seconds, a seat lost 45 seconds ago has 15 left and gives true; at 60 it
    /// gives false, as does a seat without an entry.
    /// </summary>
    public bool MayReturn(int slotIndex) =>
        _since.ContainsKey(slotIndex) && (_limit <= TimeSpan.Zero || GetTimeLeft(slotIndex) > TimeSpan.Zero);

    /// <summary>The master's times hold for everybody, those too who weren't there.</summary>
    public void Send() =>
        _messages.SendEvent(MessageCode.ObtainedDisconnectTimestamps, PhotonSerializer.Serialize(_since), EventReceivers.Others);

    public void Dispose()
    {
        _room.RoomPlayersSettings.PlayerPropertiesAdded -= OnSeat;
        _subscription.Dispose();
        foreach (var timer in _timers.Values)
            timer.Stop();
    }

    /// <summary>
    /// The first time stands: going from Disconnected to Reconnecting restarts neither clock nor
    /// timer. Only Connected clears both.
    /// </summary>
    void OnSeat(RoomPlayerInfo seat)
    {
        if (seat.State == PlayerState.Connected)
        {
            _since.Remove(seat.SlotIndex);
            StopTimer(seat.SlotIndex);
        }
        else if (_since.TryAdd(seat.SlotIndex, _time.GetUtcNow().UtcDateTime))
        {
            Log.Info($"Disconnected player slot: {seat.SlotIndex}");
            StartTimer(seat.SlotIndex);
        }
    }

    void OnTold(string sender, Dictionary<int, DateTime> since)
    {
        if (sender != _room.MasterClientId)
            return;
        Log.Info("Obtained disconnect timestamps");
        foreach (var (slotIndex, time) in since)
        {
            // Whoever came later knows of the loss, but thinks that it was just now.
            if (!_since.TryGetValue(slotIndex, out var known) || time >= known)
                continue;
            _since[slotIndex] = time;
            // Started again because less time is left: if the loss moves back by 30 seconds, the
            // timer ends 30 seconds sooner.
            StartTimer(slotIndex);
        }
    }

    TimeSpan GetTimeLeft(int slotIndex) => _since[slotIndex] + _limit - _time.GetUtcNow().UtcDateTime;

    void StartTimer(int slotIndex)
    {
        StopTimer(slotIndex);
        if (_limit <= TimeSpan.Zero)
            return;
        var left = GetTimeLeft(slotIndex);
        Log.Info($"Starting disconnected timer for slot {slotIndex} with time {left}");
        // A loss told late may have used up its time already; zero instead of a negative wait
        // still leads to OnTimeIsOver.
        _timers[slotIndex] = CoroutineManager.WaitFor(left > TimeSpan.Zero ? left : TimeSpan.Zero, () => OnTimeIsOver(slotIndex))!;
    }

    void StopTimer(int slotIndex)
    {
        if (!_timers.Remove(slotIndex, out var timer))
            return;
        Log.Info($"Stopping disconnected timer for slot {slotIndex}");
        timer.Stop();
    }

    void OnTimeIsOver(int slotIndex)
    {
        _timers.Remove(slotIndex);
        Log.Info($"Disconnected timer is over for slot {slotIndex}");
        // The seat is looked up anew, since a player who is Reconnecting hasn't stopped the timer.
        if (_room.RoomPlayersSettings.GetRoomPlayerInfo(slotIndex) is not { } seat)
            Log.Error($"Disconnected timer. Can't find player info for slot {slotIndex}");
        else if (seat.State == PlayerState.Disconnected)
            TimeIsOver?.Invoke(seat);
        else
            Log.Info($"Disconnected timer. Player at slot {slotIndex} is connected or reconnecting. Shouldn't disallow reconnect for him");
    }
}
