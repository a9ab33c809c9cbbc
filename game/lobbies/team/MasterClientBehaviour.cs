using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Leads a pair: once both are ready he looks for another pair that waits, and goes there. Where there is none they wait themselves. They
/// go on looking meanwhile, as others may have begun to wait at the same moment; of two such pairs the one goes whose table the service names later.
/// </summary>
public sealed class MasterClientBehaviour(IContext context, RoomSettings room) : TeamClientBehaviour(context, room)
{
    const float TIME_LIMIT_FOR_UPDATE_ROOM_LIST = 2;

    /// <summary>The same over a slow line.</summary>
    const float Longest = 16;

    /// <summary>Seconds between two looks, and up to as many more. What a broken line has swallowed is said again then.</summary>
    const double Pause = 3;

    RoomListUpdatePeer? _currentPeer;
    Routine? _search;
    bool _wasLetDown;
    float _timeLimit = TIME_LIMIT_FOR_UPDATE_ROOM_LIST;

    // Tables to which he has set out. The next time he tries another one, if there is any.
    readonly HashSet<string> _tried = [];

    protected override bool LeadsPair => true;

    public bool IsSearchingRoomNow => _search is { Ended: false };

    /// <summary>The table is open to another pair.</summary>
    bool IsWaiting =>
        Client.Room is { } room && room.MaxPlayers > TeamSize && room.Properties.GetValueOrDefault(MatchmakingConst.IsReady) is true;

    /// <summary>How many of this pair there are: one alone only tries the lobby out.</summary>
    int TeamSize => RoomSettings.GameModeSettings.MinPlayersCountToStart / 2;

    bool IsTeamReady =>
        !IsConnectionInProcess
        && !IsGuest
        && !IsCountingDown
        // Of rivals who were cut off the room keeps the places for a while.
        && Client.Room?.Members.Count(member => !member.IsInactive) == TeamSize
        && Seats.Count == TeamSize
        && Seats.All(seat => seat.IsReady);

    public override void Dispose()
    {
        _currentPeer?.Dispose();
        StopWaitingForOtherTeam();
        base.Dispose();
    }

    protected override void OnRejoinedWaitingRoom()
    {
        _wasLetDown = true;
        base.OnRejoinedWaitingRoom();
    }

    protected override void OnSeatsChanged()
    {
        base.OnSeatsChanged();
        if (IsConnectionInProcess || IsGuest || IsCountingDown || RoomSettings.CurrentRoomState != RoomState.Lobby)
            return;
        if (IsTeamReady)
            TryFindRoom();
        else if (Seats.Count <= TeamSize)
            StopWaitingForOtherTeam();
    }

    void TryFindRoom()
    {
        Log.Info("TryFindRoom");
        if (IsSearchingRoomNow)
        {
            Log.Info(
                IsWaiting
                    ? "No need to find another room. Already waiting for other team"
                    : "No need to find another room. Already searching to other team's room"
            );
            return;
        }
        _search = CoroutineManager.StartCoroutine(Search());
    }

    void StopWaitingForOtherTeam()
    {
        if (_currentPeer is { IsDone: false })
        {
            Log.Warning(
                Seats.Count < TeamSize
                    ? "Slave client was disconnected while room list has been updated"
                    : "Client was changed ready state to \"Not ready\" while room list has been updated"
            );
            _currentPeer.Dispose();
        }
        if (!IsSearchingRoomNow)
            return;
        Log.Info("StopWaitingForOtherTeam");
        _search!.Stop();
        // The room of others isn't his to close.
        if (!IsGuest)
            RoomManagement.OpenToOtherTeam(false, TeamSize);
    }

    /// <summary>While the pair waits, only better tables than its own are worth the way.</summary>
    IEnumerable<Room> Before(string own, IReadOnlyList<Room> rooms) =>
        !IsWaiting ? rooms
        : rooms.Any(room => room.Id == own) ? rooms.TakeWhile(room => room.Id != own)
        : [];

    /// <summary>Where there are fewer, or a countdown runs, people are about to leave.</summary>
    bool IsWhole(Room room) => room.CurrentRoomState == RoomState.Lobby && room.PlayerCount == TeamSize;

    Room? Choose(IReadOnlyList<Room> rooms)
    {
        if (rooms.All(room => _tried.Contains(room.Id)))
            _tried.Clear();
        return rooms.FirstOrDefault(room => !_tried.Contains(room.Id));
    }

    IEnumerator Search()
    {
        while (!IsGuest)
        {
            // Not while others are already coming in.
            if (IsTeamReady)
            {
                // At home others find them, too. They don't run back to where nothing came of it.
                if (_wasLetDown && !IsWaiting)
                {
                    RoomManagement.OpenToOtherTeam(true, TeamSize * 2);
                    yield return Wait.RealSeconds(Pause);
                    continue;
                }
                Room? found = null;
                string own = RoomManagement.CurrentRoom!.Id;
                _currentPeer = new RoomListUpdatePeer(Context)
                    .OnSuccess(rooms => found = Choose([.. Before(own, rooms).Where(room => room.Id != own && IsWhole(room))]))
                    .OnFailure(() => Log.Info("Rooms with 2 ready players was not found"));
                _currentPeer.UpdateRoomList(BuildFilter(), _timeLimit);
                yield return Wait.Until(() => _currentPeer.IsDone);
                if (!_currentPeer.HasAnswer)
                    _timeLimit = Math.Min(_timeLimit * 2, Longest);
                // Others may have come meanwhile.
                if (found != null && IsTeamReady)
                {
                    Log.Info($"Room was found. Players count: {found.PlayerCount}. Id: {found.Id} \n\n{Write(found.Properties)}\n\n");
                    RoomManagement.OpenToOtherTeam(false, TeamSize);
                    double due = World.Clock.RealTime + Pause;
                    yield return Wait.Until(() => !IsWaiting || World.Clock.RealTime > due);
                    if (IsTeamReady && !IsWaiting)
                    {
                        Log.Info($"NotifyTeamRoomWasFound. Room id: {found.Id}");
                        _tried.Add(found.Id);
                        GameplayMessaging.SendEvent(MessageCode.TeamMatchMasterFindRoom, found.Id, EventReceivers.All);
                        // Others may have been faster: then nobody hears it.
                        _wasLetDown = true;
                    }
                }
                else if (!IsWaiting)
                {
                    Log.Info("Room does not exist. Waiting for other team");
                    RoomManagement.OpenToOtherTeam(true, TeamSize * 2);
                }
            }
            yield return Wait.RealSeconds(Pause * (1 + World.Random.NextDouble()));
        }
    }

    static string Write(IReadOnlyDictionary<string, object?> properties) =>
        string.Join("\n", properties.Select(property => $"{property.Key}: {property.Value}"));

    /// <summary>Pairs that play the same and wait, of whom nobody blocks anybody of this one.</summary>
    string BuildFilter()
    {
        var table = RoomSettings.GameModeSettings.ToTable();
        table[MatchmakingConst.IsReady] = true;
        table[MatchmakingConst.BlockedPlayers] = RoomManagement.Unwanted;
        foreach (string key in new[] { MatchmakingConst.CurrentPlayers, MatchmakingConst.IsCrossPlatform })
            if (RoomManagement.CurrentRoom!.Properties.GetValueOrDefault(key) is { } value)
                table[key] = value;
        return RoomManagement.BuildMatchmakingSqlCommand(table, addPlatformRestriction: true);
    }
}
