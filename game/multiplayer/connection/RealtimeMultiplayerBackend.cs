using System.Collections;
using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Where a connection has led the player.</summary>
public enum ConnectionStatus
{
    InLobby = 0,
    InRoom = 1,
    Reconnecting = 2,
    Disconnected = 3,
}

/// <summary>The game's one connection to the service where players meet.</summary>
public sealed class RealtimeMultiplayerBackend : Entity
{
    /// <summary>Seconds between two attempts to connect.</summary>
    const double ConnectInterval = 1;

    const double CONNECTION_CHECK_INTERVAL = 5;

    readonly RoomClient _client;
    string _region = "";

    // Where he came when any region was right.
    string? _best;

    // By what the backend knows him.
    (string Player, string Region, PvpRegionSetting Choice) _marks;
    Routine? _connecting;
    Routine? _maintainConnectionRoutine;

    public RealtimeMultiplayerBackend(IContext context, RoomClient client)
        : base(context)
    {
        _client = client;
        client.ConnectedToMaster += () => client.JoinLobby(RoomManagement.SqlLobby);
        client.LobbyJoined += () => Connected.Raise(World, ConnectionStatus.InLobby);
        Connected += status =>
        {
            if (status != ConnectionStatus.InLobby)
                return;
            MarkPlayer();
            CheckVersion();
        };
        client.MasterSwitched += master => MasterClientSwitched.Raise(World, master.Number.ToString(CultureInfo.InvariantCulture));
        client.Disconnected += OnDisconnected;
        client.EventReceived += sent =>
        {
            if (sent.Code == (byte)MessageCode.Leave && sent.Sender == client.Room?.OwnNumber)
                Left.Raise(World);
        };
    }

    /// <summary>The player can look for tables, or is back in his room.</summary>
    public event Action<ConnectionStatus>? Connected;

    public event Action? FailedToConnectToBackend;

    /// <summary>The line is gone for good, and no way back into the room was found.</summary>
    public event Action? Disconnected;

    /// <summary>Tells the new master's id.</summary>
    public event Action<string>? MasterClientSwitched;

    /// <summary>The player's own farewell has reached everybody.</summary>
    public event Action? Left;

    /// <summary>Empty while the client is in none.</summary>
    public string CurrentRegionCode => _client.IsConnected ? _client.Region ?? "" : "";

    public bool IsConnected => _client.IsConnected;

    /// <param name="regionCode">Empty for the best one.</param>
    public bool IsIn(string regionCode) => IsConnected && CurrentRegionCode == (regionCode.Length > 0 ? regionCode : _best);

    /// <summary>The game has ended here: see <see cref="Close"/>.</summary>
    public bool IsClosed { get; private set; }

    /// <inheritdoc cref="RoomClient.IsOfOtherVersion"/>
    public bool IsOfOtherVersion => _client.IsOfOtherVersion;

    public bool IsInsideLobby => _client.State == RoomClientState.InLobby;

    public bool IsInsideRoom => _client.State == RoomClientState.InRoom;

    public int PlayersOnlineCount => _client.PlayersOnline;

    public int PlayersInLobbyCount => _client.PlayersOutsideRooms;

    /// <summary>Tries until the player is connected, or <see cref="Disconnect"/> is called.</summary>
    /// <param name="regionCode">Empty for the best one.</param>
    public void Connect(string regionCode)
    {
        Log.Info($"RealtimeMultiplayerBackend::Connect() regionFlag:{regionCode}");
        if (IsClosed)
            return;
        _region = regionCode;
        // Somebody else has signed in.
        if (_client.UserId != UserInfo.MasterId)
            _client.Disconnect();
        if (IsInsideLobby || IsInsideRoom)
            Connected.Raise(World, IsInsideRoom ? ConnectionStatus.InRoom : ConnectionStatus.InLobby);
        else if (!IsConnected && _connecting is null or { Ended: true })
            _connecting = CoroutineManager.StartCoroutine(KeepConnecting());
    }

    public void Disconnect()
    {
        _connecting?.Stop();
        _client.Disconnect();
    }

    /// <summary>The player goes on at another device. Two that come back into his seat in turn would throw each other out.</summary>
    public void Close()
    {
        IsClosed = true;
        StartupManager.ForgetFriends();
        // His seat waits for him there: he hasn't hung up.
        _client.Cut();
        FastReconnector.Stop();
        Disconnect();
    }

    void OnDisconnected(DisconnectCause cause)
    {
        if (IsClosed)
            return;
        // Maybe he sits there at another device.
        if (cause == DisconnectCause.ConnectionLost)
            SessionObserver?.CheckSessionKey();
        // One of its attempts failed.
        if (FastReconnector.Reconnecting)
            return;
        if (cause == DisconnectCause.ConnectFailed)
            FailedToConnectToBackend.Raise(World);
        // Whoever was thrown out stays outside.
        else if (cause == DisconnectCause.ConnectionLost && RoomManagement is { HasLeft: false, CurrentRoom: { } room })
            FastReconnector.TryFastReconnect(room, () => Connected.Raise(World, ConnectionStatus.InRoom), GiveUp);
        else
        {
            GiveUp();
            // Whoever was nowhere in particular is there again by himself: friends look for him.
            if (cause == DisconnectCause.ConnectionLost)
                Connect(_region);
        }
    }

    void GiveUp()
    {
        // If that takes a moment, this is called again.
        if (_client.Disconnect())
            return;
        RoomManagement.ForgetRoom();
        Disconnected.Raise(World);
    }

    IEnumerator KeepConnecting()
    {
        // The line may break again before he is there.
        while (!IsInsideLobby && !IsInsideRoom)
        {
            (_client.UserId, _client.NickName) = (UserInfo.MasterId, UserInfo.Name);
            string region = "";
            VersionNumberProvider.RequestMultiplayerVersion(version => _client.Connect(region = _region, version));
            yield return Wait.Until(() => IsInsideLobby || IsInsideRoom || _client.State == RoomClientState.Disconnected);
            if (IsConnected && region.Length == 0)
                _best = CurrentRegionCode;
            if (!IsConnected)
                yield return Wait.RealSeconds(ConnectInterval);
        }
    }

    /// <summary>By the regions where he is and wants to be, for those who write to the players of one.</summary>
    void MarkPlayer()
    {
        string region = CurrentRegionCode;
        PvpRegionSettingProvider.LoadSelectedPvpRegionSetting(choice =>
        {
            var marks = (UserInfo.MasterId, region, choice.Id);
            if (marks == _marks)
                return;
            _marks = marks;
            new SetConnectedPvpRegionTagCommand(Context, region).Execute();
            new SetSelectedPvPRegionTagCommand(Context, choice.Id).Execute();
        });
    }

    /// <summary>
    /// The server may have been replaced since the game started. Who is in a match, or led back into one, hears of it afterwards.
    /// </summary>
    void CheckVersion()
    {
        bool isInMatch = StartupManager is { GamePlayManager: not null } or { IsTravelling: true, IsLedBack: true };
        if (IsOfOtherVersion && !isInMatch && !FastReconnector.Reconnecting)
            CriticalErrorHandler.ShutdownGame("network_dlg_other_game");
    }

    public void JoinLobby() => _client.JoinLobby(RoomManagement.SqlLobby);

    /// <summary>Says farewell to the room; see <see cref="Left"/>. Nobody waits for who has done so.</summary>
    public void Leave() =>
        GameplayMessaging.SendEvent(MessageCode.Leave, _client.Room?.OwnNumber.ToString(CultureInfo.InvariantCulture), EventReceivers.All);

    /// <summary>While a lobby is open: leads the player to the menu when the line is gone and doesn't come back, and says why.</summary>
    public void StartMaintainConnectionRoutine()
    {
        StopMaintainConnectionRoutine();
        _maintainConnectionRoutine = CoroutineManager.StartCoroutine(MaintainConnection());
    }

    public void StopMaintainConnectionRoutine() => _maintainConnectionRoutine?.Stop();

    IEnumerator MaintainConnection()
    {
        while (true)
        {
            yield return Wait.RealSeconds(CONNECTION_CHECK_INTERVAL);
            if (IsConnected || FastReconnector.Reconnecting)
                continue;
            Connect(_region);
            yield return Wait.RealSeconds(CONNECTION_CHECK_INTERVAL);
            if (IsConnected)
                continue;
            LobbyUIManager.TellNoServer();
            StartupManager.LeaveGame(GameState.MainMenu);
            yield break;
        }
    }
}
