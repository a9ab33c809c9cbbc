using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Friends beside a lobby: who is here, and a way to call him to the table; and those who are blocked, to forgive them. It opens with five arguments: whether it is seen, the
/// <see cref="StartData"/> of invitations (with game and key, the table's id by which others join), the <see cref="IRoomSettings"/>, the
/// <see cref="SceneObject"/> that it fills or null, and the lobby's own window id. Lobbies close it, and lock invitations by
/// <see cref="IFriendManager.ChangeInteractableState"/>.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndSocialPanel)]
public sealed class UISocialPanelController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    const double INVITE_COOLDOWN = 5;

    const string FRIEND_OFFLINE_NOTIFICATION_KEY = "offline_friend_txt",
        LOCALIZATION_KEY_BUTTON_OK = "gui_btn_ok";

    static readonly Wait FRIENDS_UPDATE_COOLDOWN = Wait.Seconds(5);

    readonly Dictionary<string, SocialPanelFriend> _friendsCollection = [];
    UISocialPanelView _view = null!;
    DynamicScroll<SocialPanelFriend, FriendView>? _playfabScroll;
    DynamicScroll<FriendProfile, BlockedPlayerView>? _blockedScroll;
    string _blockedIds = "";
    Routine? _updateStatusCoroutine;
    StartData? _invitation;
    IRoomSettings? _roomSettings;
    bool _isInteractable;

    IFriendStatus FriendStatus => FriendsManager.PlayfabFriendStatusProvider;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _invitation = args.ElementAtOrDefault(1) as StartData;
        _roomSettings = args.ElementAtOrDefault(2) as IRoomSettings;
        _isInteractable = true;
        _view = CreateView<UISocialPanelView>(binder, WindowNames.UISocialPanel, GUILayer.Windows);
        if (args.ElementAtOrDefault(3) is SceneObject place)
        {
            _view.Object.SetParent(place, keepWorldPlace: false);
            _view.Rect.Fill();
        }
        if (args.ElementAtOrDefault(0) is false)
            _view.Hide();

        FriendsHelper.Clear();
        OnFriendsArrayUpdated(null, FriendsManager.Friends);
        FriendsManager.FriendsArrayUpdated += OnFriendsArrayUpdated;
        FriendsManager.ChangeFriendsInteractableState += OnSetFriendsInviteInteractable;
        FriendStatus.Updated += UpdateStates;
        _roomSettings?.PlayerPropertiesChanged += OnRoomPlayersInfoChanged;
        _blockedIds = "";
        BlockPlayersService.PlayersProfilesReceived += OnBlockedReceived;
        _updateStatusCoroutine = CoroutineManager.StartCoroutine(LoopFriendsStatesUpdate());
    }

    /// <summary>What is known of those who stay friends outlives a new list.</summary>
    void OnFriendsArrayUpdated(object? sender, IReadOnlyCollection<FriendProfile> friends)
    {
        var known = _friendsCollection.ToDictionary();
        _friendsCollection.Clear();
        foreach (var profile in friends)
        {
            var friend = new SocialPanelFriend(profile);
            if (known.GetValueOrDefault(profile.Id) is { } before)
                (friend.InvitationStatus, friend.IsCoolingDown) = (before.InvitationStatus, before.IsCoolingDown);
            _friendsCollection.TryAdd(profile.Id, friend);
        }
        ReadSeats();
        UpdateStates();
    }

    IEnumerator LoopFriendsStatesUpdate()
    {
        for (int i = 0; ; i++)
        {
            // Somebody may have said yes meanwhile; that costs a request, and hurries less.
            if (i % 3 == 0)
                FriendsManager.RequestFriends();
            FriendStatus.UpdateAllFriendsStatus();
            BlockPlayersService.Initialize(RequestBlocked);
            yield return FRIENDS_UPDATE_COOLDOWN;
        }
    }

    void UpdateStates()
    {
        foreach (var friend in _friendsCollection.Values)
            friend.PersonaState = Config.FakeFriends ? PersonaState.Online : FriendStatus.GetPersonaState(friend.FriendProfile);
        PopulateDynamicScroll();
    }

    /// <summary>Those who are here come first, and all stay in the order in which they became friends.</summary>
    void PopulateDynamicScroll()
    {
        SocialPanelFriend[] friends = [.. _friendsCollection.Values.OrderByDescending(friend => friend.PersonaState)];
        _view.ShowNobody(friends.Length == 0);
        if (_playfabScroll != null)
        {
            _playfabScroll.ChangeList(friends, -1);
            return;
        }
        _playfabScroll = new DynamicScroll<SocialPanelFriend, FriendView>();
        _playfabScroll.Initiate(_view.PlayfabScrollRect, friends, 0, new Template("FriendView", BuildRow));
    }

    /// <summary>Names and pictures of those who are blocked, when others are than before.</summary>
    void RequestBlocked()
    {
        string ids = BlockPlayersService.GetSqlCommandValue();
        if (ids == _blockedIds)
            return;
        _blockedIds = ids;
        BlockPlayersService.RequestPlayersProfiles();
    }

    void OnBlockedReceived(object? sender, IReadOnlyList<Profile> profiles)
    {
        FriendProfile[] players = [.. profiles.Select(FriendProfile.Of)];
        _view.ShowBlocked(players.Length > 0);
        if (_blockedScroll != null)
        {
            _blockedScroll.ChangeList(players, -1);
            return;
        }
        _blockedScroll = new DynamicScroll<FriendProfile, BlockedPlayerView>();
        _blockedScroll.Initiate(_view.BlockedScrollRect, players, 0, new Template("BlockedPlayerView", BuildBlockedRow));
    }

    void BuildBlockedRow(SceneObject root)
    {
        BlockedPlayerView.Build(root);
        var row = root.Get<BlockedPlayerView>()!;
        row.ShowAvatar = (avatar, player) => this.ShowPerson(avatar, player.Id, player.AvatarUrl);
        row.ShowProfile = player => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndPublicPlayerProfile, player.Id);
        row.Unblock = player =>
        {
            BlockPlayersService.UnblockPlayer(player.Id);
            RequestBlocked();
        };
    }

    void BuildRow(SceneObject root)
    {
        FriendView.Build(root);
        var row = root.Get<FriendView>()!;
        row.CanInvite = _isInteractable;
        row.ShowAvatar = (avatar, friend) => this.ShowPerson(avatar, friend.Id, friend.AvatarUrl);
        row.ShowProfile = friend => LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndPublicPlayerProfile, friend.FriendProfile.Id);
        if (_invitation != null)
            row.Invite = Invite;
    }

    void Invite(SocialPanelFriend friend)
    {
        if (!_isInteractable || friend.IsCoolingDown || friend.InvitationStatus == InviteStatus.Accepted)
            return;
        if (friend.PersonaState == PersonaState.Offline)
        {
            LobbyUIManager.ShowWindow(
                LogicAtomWindowLobby.WndModalDialog,
                new DialogData()
                    .WithDescription(FRIEND_OFFLINE_NOTIFICATION_KEY)
                    .WithButton(LOCALIZATION_KEY_BUTTON_OK, ButtonCommands.Close)
            );
            return;
        }
        friend.InvitationStatus = InviteStatus.WasInvited;
        _invitation!.FriendId = friend.FriendProfile.Id;
        FriendsHelper.InviteFriend(friend.FriendProfile, _invitation.CreateInvitationStringFromData());
        CoolDown(friend.FriendProfile.Id);
    }

    /// <summary>The friend may be another record by then.</summary>
    void CoolDown(string id)
    {
        Set(true);
        CoroutineManager.WaitForSeconds((float)INVITE_COOLDOWN, () => Set(false));

        void Set(bool isCoolingDown)
        {
            _friendsCollection.GetValueOrDefault(id)?.IsCoolingDown = isCoolingDown;
            UpdateRows();
        }
    }

    void UpdateRows()
    {
        foreach (var row in _playfabScroll?.ObjectPool.GetAllWithState(inUse: true) ?? [])
        {
            row.CanInvite = _isInteractable;
            row.UpdateView();
        }
    }

    void OnRoomPlayersInfoChanged()
    {
        ReadSeats();
        UpdateRows();
    }

    void ReadSeats()
    {
        HashSet<string?> seated =
        [
            .. _roomSettings
                ?.RoomPlayersSettings.RoomPlayerInfos.Where(seat => !seat.IsBot && string.IsNullOrEmpty(seat.OwnerId))
                .Select(seat => seat.GameServiceId)
                ?? [],
        ];
        foreach (var (id, friend) in _friendsCollection)
            if (seated.Contains(id))
                friend.InvitationStatus = InviteStatus.Accepted;
            else if (friend.InvitationStatus == InviteStatus.Accepted)
                friend.InvitationStatus = InviteStatus.WasNotInvited;
    }

    void OnSetFriendsInviteInteractable(object? sender, bool isInteractable)
    {
        _isInteractable = isInteractable;
        UpdateRows();
    }

    protected override void OnClose()
    {
        _updateStatusCoroutine?.Stop();
        FriendsManager.FriendsArrayUpdated -= OnFriendsArrayUpdated;
        FriendsManager.ChangeFriendsInteractableState -= OnSetFriendsInviteInteractable;
        FriendStatus.Updated -= UpdateStates;
        _roomSettings?.PlayerPropertiesChanged -= OnRoomPlayersInfoChanged;
        BlockPlayersService.PlayersProfilesReceived -= OnBlockedReceived;
        _playfabScroll?.Dispose();
        _blockedScroll?.Dispose();
        (_playfabScroll, _blockedScroll) = (null, null);
        _friendsCollection.Clear();
    }
}
