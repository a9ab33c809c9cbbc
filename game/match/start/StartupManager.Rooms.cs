using System.Runtime.CompilerServices;
using Mercavia.Services;

namespace Mercavia;

// The room where the player is: one of the service, where others join him, or one inside this program.
public sealed partial class StartupManager
{
    /// <summary>There is a new <see cref="CurrentRoomSettings"/>.</summary>
    public event Action? RoomWasBeenCreated;

    /// <summary>Null outside lobbies and matches.</summary>
    public RoomSettings? CurrentRoomSettings => _room?.Settings;

    /// <summary>His line has broken since the match began, and he has missed some of it.</summary>
    internal bool HasMissedBegin => _room is { Hearing.IsTorn: true };

    /// <summary>By which others join the player's table, in whatever region they are; null while he is at none.</summary>
    public string? IdForJoin =>
        !IsPrivate && CurrentRoomSettings != null && RoomManagement.CurrentRoom is { } room
            ? GetIdForJoin(room, Context.Get<RoomClient>()!.RoomRegion ?? "")
            : null;

    internal string GetIdForJoin(Room room, string region) =>
        TempPvpRegionCodeService.ConvertToDigit(region) + RoomManagement.GetIdForJoin(room);

    /// <summary>The player is cut off from a table or a match, and will be led back there: his stake stays on it.</summary>
    public bool IsLedBack =>
        Variables.SavedRoomData != null && RoomManagement.CurrentRoom is not { CurrentRoomState: < RoomState.ConfirmStart };

    /// <summary>The present room is one inside this program.</summary>
    internal bool IsPrivate => _room is PrivateRoom;

    /// <summary>Lets the player find back to the present room after the program has ended.</summary>
    /// <param name="isBeginning">Its match begins with him, even if his line breaks now.</param>
    public void RememberCurrentRoom(bool isBeginning = false)
    {
        if (IdForJoin is not { } id)
            return;
        var data = Variables.SavedRoomData is { } known && known.RoomId == id ? known : SavedRoomData.Begin(UserInfo.MasterId, id);
        var room = CurrentRoomSettings!;
        Log.Info($"RememberCurrentRoom. Id for join: {id}. Room id: {room.RoomId}");
        bool isWaiting = !isBeginning && room.CurrentRoomState < RoomState.ConfirmStart;
        bool isForChips = room.GameModeSettings.IsForChips;
        new SaveRoomDataCommand(
            Context,
            data with
            {
                PlayerId = room.MyPlayerId,
                IsWaiting = isWaiting,
                IsForChips = isForChips,
                IsTournament = room.GameModeSettings.Tournament,
            }
        ).Execute();
    }

    /// <summary>Lets the player find back to friends with whom he waits, if his program ends without a word.</summary>
    internal void RememberFriends()
    {
        bool areThere =
            CurrentRoomSettings?.RoomPlayersSettings.RoomPlayerInfos.Any(seat =>
                seat is { IsBot: false, OwnerId: null or "" } && seat.GameServiceId != UserInfo.MasterId
            ) == true;
        NoteFriendsTable(areThere ? IdForJoin : null);
    }

    internal void ForgetFriends() => NoteFriendsTable(null);

    void NoteFriendsTable(string? id)
    {
        // Each word goes to disk.
        if (Variables.FriendsTable.Value != (id ?? ""))
            Variables.FriendsTable.Value = id ?? "";
    }

    /// <param name="caller">For the log.</param>
    public void ForgetCurrentRoom([CallerMemberName] string caller = "") =>
        new ForgetSavedRoomDataCommand(Context)
            .WithLogs($"ForgetCurrentRoom. Caller: {caller}. Room state: {CurrentRoomSettings?.CurrentRoomState}")
            .Execute();

    /// <summary>Opens a room inside this program.</summary>
    /// <param name="name">Of the room; decisions of a recorded match fit only where it was played.</param>
    internal RoomSettings OpenPrivateRoom(string? name = null)
    {
        CloseRoom();
        return Open(new PrivateRoom(Context, UserInfo.MasterId, name ?? $"private{World.Random.NextInt64()}"));
    }

    /// <summary>
    /// The player is in no room any more, and in none yet: whatever room his client comes into next has these settings.
    /// </summary>
    internal RoomSettings OpenSharedRoom()
    {
        CloseRoom();
        var client = Context.Get<RoomClient>()!;
        var room = Open(new PresentRoom(Context, client, GameplayMessaging));
        room.CreateRoomPlayerInfo = id => RoomPlayerInfoProvider.GetPlayerInfo(id, client.UserId);
        room.AllPlacesAreOccupied += () =>
        {
            // A lobby that is open tells it itself, and knows where to go from there.
            if (!LobbyUIManager.OpenedWindows.Any(IsLobby) && !RoomManagement.HasLeft)
                new JoinFailure(Context).FailToJoin(isReturning: false, ConnectionReason.RoomIsFull);
        };
        RealtimeMultiplayerBackend.Disconnected += OnDisconnected;
        return room;
    }

    RoomSettings Open(PresentRoom room)
    {
        _room = room;
        RoomWasBeenCreated?.Invoke();
        return room.Settings;
    }

    void CloseRoom()
    {
        RealtimeMultiplayerBackend.Disconnected -= OnDisconnected;
        _room?.Dispose();
        _room = null;
    }

    static bool IsLobby(IWindow<LogicAtomWindowLobby> window) => window.TypeWindow.Is(WindowTraits.Lobby);
}
