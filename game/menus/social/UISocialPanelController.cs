/*
 * Shows friends beside a lobby with their presence and invitations, and below their own rows the
 * players who are blocked. Open subscribes to friends, presence, seats and blocked profiles, and a
 * loop asks for fresh data until the window closes. _friendsCollection is the shared state: a new
 * friends list rebuilds it, ReadSeats marks who sits at the table, and UpdateStates adds presence
 * and fills the scroll. Changes that can't alter the order, such as seats or cooldowns, go through
 * UpdateRows, which redraws only the rows in use.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The player's friends, beside the table to which he may call them.</summary>
/// <param name="Invitation">Has the game and the key, which is the table's id by which others join. Without it nobody is called.</param>
/// <param name="Room">Tells who sits there already.</param>
/// <param name="Place">Is filled by the panel.</param>
public sealed record FriendsPanel(StartData? Invitation = null, IRoomSettings? Room = null, SceneObject? Place = null)
    : IWindowRequest<LogicAtomWindowLobby>
{
    /// <summary>
    /// Names the same window as the attribute on the controller, which is how the request finds it.
    /// </summary>
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndSocialPanel;
}

/// <summary>
/// Friends beside a lobby: who is here, and a way to call him to the table; and those who are blocked, to forgive them. Lobbies close it, and
/// lock invitations by <see cref="IFriendManager.ChangeInteractableState"/>.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndSocialPanel)]
public sealed class UISocialPanelController(IContext context) : RequestWindow<FriendsPanel>(context)
{
    /// <summary>
    /// Seconds for which a friend can't be invited again after an invitation.
    /// </summary>
    const double INVITE_COOLDOWN = 5;

    static readonly Wait FRIENDS_UPDATE_COOLDOWN = Wait.Seconds(5);

    /// <summary>
    /// Friends by profile id. Records are replaced with each new list, so whatever runs later has
    /// to look them up by id.
    /// </summary>
    readonly Dictionary<string, SocialPanelFriend> _friendsCollection = [];
    UISocialPanelView _view = null!;
    /// <summary>
    /// Null until the first list is shown, and again after closing.
    /// </summary>
    DynamicScroll<SocialPanelFriend, FriendView>? _playfabScroll;
    DynamicScroll<FriendProfile, BlockedPlayerView>? _blockedScroll;
    /// <summary>
    /// The blocked ids for which profiles were last requested.
    /// </summary>
    string _blockedIds = "";
    StartData? _invitation;
    IRoomSettings? _roomSettings;
    /// <summary>
    /// Set by the lobby's lock. While it is false CanInvite is false whatever the seats say; while
    /// it is true and no room was given, CanInvite is true.
    /// </summary>
    bool _isInteractable;

    /// <summary>Bots and guests of the host keep their seats; those of the server make way. Opposite two friends nobody sits who was invited.</summary>
    bool CanInvite =>
        _isInteractable
        && (
            _roomSettings is not { RoomPlayersSettings: var seats, GameModeSettings: var mode }
            || (
                mode.ModeWithFriend
                    // Who never says who he is gives way.
                    ? seats.RoomPlayerInfos.Count(static seat => seat.IsIntroduced) < MatchmakingConst.MaxPlayersInWaitingRoomWithFriend
                    : seats.GetFreeSlotIndex() >= 0
            )
            || seats.RoomPlayerInfos.Any(static seat => seat is { IsBot: true, IsMember: true })
        );

    IFriendStatus FriendStatus => FriendsManager.PlayfabFriendStatusProvider;

    protected override void Open(IUIBinder binder, FriendsPanel request)
    {
        (_invitation, _roomSettings, _isInteractable) = (request.Invitation, request.Room, true);
        _view = CreateView<UISocialPanelView>(binder, WindowNames.UISocialPanel, GUILayer.Windows);
        // Without a place the view stays on the layer on which it was created.
        if (request.Place is { } place)
        {
            _view.Object.SetParent(place, keepWorldPlace: false);
            _view.Rect.Fill();
        }

        FriendsHelper.Clear();
        _friendsCollection.Clear();
        // Fills the panel from the friends already known, without waiting for the first event. The
        // collection was just cleared, so nothing is carried over from an earlier opening.
        OnFriendsArrayUpdated(null, FriendsManager.Friends);
        FriendsManager.FriendsArrayUpdated += OnFriendsArrayUpdated;
        // Each subscription here is paired with its removal at closing; otherwise a later event
        // would still reach the closed panel.
        AtClose(() => FriendsManager.FriendsArrayUpdated -= OnFriendsArrayUpdated);
        FriendsManager.ChangeFriendsInteractableState += OnSetFriendsInviteInteractable;
        AtClose(() => FriendsManager.ChangeFriendsInteractableState -= OnSetFriendsInviteInteractable);
        FriendStatus.Updated += UpdateStates;
        AtClose(() => FriendStatus.Updated -= UpdateStates);
        _roomSettings?.PlayerPropertiesChanged += OnRoomPlayersInfoChanged;
        // Reads the field only at closing, so _roomSettings must still be the room that was
        // subscribed to.
        AtClose(() => _roomSettings?.PlayerPropertiesChanged -= OnRoomPlayersInfoChanged);
        // Ids remembered from an earlier opening would hold back the request for profiles.
        _blockedIds = "";
        BlockPlayersService.PlayersProfilesReceived += OnBlockedReceived;
        AtClose(() => BlockPlayersService.PlayersProfilesReceived -= OnBlockedReceived);
        AtClose(CoroutineManager.StartCoroutine(LoopFriendsStatesUpdate()).Stop);
    }

    /// <summary>What is known of those who stay friends outlives a new list.</summary>
    void OnFriendsArrayUpdated(object? sender, IReadOnlyCollection<FriendProfile> friends)
    {
        // A copy, because the collection itself is cleared next.
        var known = _friendsCollection.ToDictionary();
        _friendsCollection.Clear();
        foreach (var profile in friends)
        {
            var friend = new SocialPanelFriend(profile);
            // Presence and awaited seats are not copied, since the two calls at the end work them
            // out anew.
            if (known.GetValueOrDefault(profile.Id) is { } before)
                (friend.InvitationStatus, friend.IsCoolingDown) = (before.InvitationStatus, before.IsCoolingDown);
            // If an id comes twice the first record stays.
            _friendsCollection.TryAdd(profile.Id, friend);
        }
        // Seats are read before UpdateStates, which draws the rows and so needs the invitations to
        // be right.
        ReadSeats();
        UpdateStates();
    }

    IEnumerator LoopFriendsStatesUpdate()
    {
        for (int i = 0; ; i++)
        {
            // Somebody may have said yes meanwhile; that costs a request, and hurries less.
            if (i % 3 == 0)
            {
                // Runs for i = 0, 3, 6 and so on, which is every 15 seconds with a pause of 5;
                // presence and blocked players are asked for in each round.
                FriendsManager.RequestFriendsSettings();
                FriendsManager.RequestFriends();
            }
            FriendStatus.UpdateAllFriendsStatus();
            BlockPlayersService.Initialize(RequestBlocked);
            yield return FRIENDS_UPDATE_COOLDOWN;
        }
    }

    void UpdateStates()
    {
        foreach (var friend in _friendsCollection.Values)
            friend.PersonaState = Config.FakeFriends ? PersonaState.Online : FriendStatus.GetPersonaState(friend.FriendProfile);
        // Presence decides the order, so the list is sorted again and not just redrawn.
        PopulateDynamicScroll();
    }

    /// <summary>Those who are here come first, and all stay in the order in which they became friends.</summary>
    void PopulateDynamicScroll()
    {
        // True sorts before false, so friends online lead; the rest follow by the enum's value,
        // highest first. LINQ keeps equal ones in the order of the collection.
        SocialPanelFriend[] friends =
        [
            .. _friendsCollection
                .Values.OrderByDescending(friend => friend.PersonaState == PersonaState.Online)
                .ThenByDescending(friend => friend.PersonaState),
        ];
        // The text is worked out in any case: waiting requests go first, then the hint about
        // friends elsewhere, then the plain message.
        _view.ShowNobody(
            friends.Length == 0,
            (FriendsManager.PendingRequests.Count > 0 ? Localization.GetRxLocale("friends_txt_request_waits") : FriendsElsewhere)
                ?? Locales.GameUI.LobbyTxtFriendsNone
        );
        // Later calls change the list in the scroll that exists, and don't build a second one.
        if (_playfabScroll != null)
        {
            _playfabScroll.ChangeList(friends, -1);
            return;
        }
        _playfabScroll = AtClose(new DynamicScroll<SocialPanelFriend, FriendView>());
        // Lets the next opening build a scroll for its own view.
        AtClose(() => _playfabScroll = null);
        _playfabScroll.Initiate(_view.PlayfabScrollRect, friends, 0, new Template("FriendView", BuildRow));
    }

    /// <summary>Names and pictures of those who are blocked, when others are than before.</summary>
    void RequestBlocked()
    {
        string ids = BlockPlayersService.GetSqlCommandValue();
        // The loop comes by every few seconds, so an unchanged list must not cost a request.
        if (ids == _blockedIds)
            return;
        _blockedIds = ids;
        BlockPlayersService.RequestPlayersProfiles();
    }

    /// <summary>
    /// Answers RequestPlayersProfiles. An empty answer hides the blocked part and also empties its
    /// scroll, if there is one.
    /// </summary>
    void OnBlockedReceived(object? sender, IReadOnlyList<Profile> profiles)
    {
        FriendProfile[] players = [.. profiles.Select(FriendProfile.Of)];
        _view.ShowBlocked(players.Length > 0);
        if (_blockedScroll != null)
        {
            _blockedScroll.ChangeList(players, -1);
            return;
        }
        _blockedScroll = AtClose(new DynamicScroll<FriendProfile, BlockedPlayerView>());
        AtClose(() => _blockedScroll = null);
        _blockedScroll.Initiate(_view.BlockedScrollRect, players, 0, new Template("BlockedPlayerView", BuildBlockedRow));
    }

    void BuildBlockedRow(SceneObject root)
    {
        BlockedPlayerView.Build(root);
        var row = root.Get<BlockedPlayerView>()!;
        row.ShowAvatar = (avatar, player) => this.ShowPerson(avatar, player.Id, player.AvatarUrl);
        row.ShowProfile = player => LobbyUIManager.Show(new PublicProfile(player.Id));
        row.Unblock = player => Unblock(player.Id);
    }

    void Unblock(string id)
    {
        BlockPlayersService.UnblockPlayer(id);
        // Asks at once instead of at the next round; the row goes when the new profiles arrive.
        RequestBlocked();
    }

    void BuildRow(SceneObject root)
    {
        FriendView.Build(root);
        var row = root.Get<FriendView>()!;
        // Set while the row is built, before it draws its first friend; later changes come through
        // UpdateRows.
        row.CanInvite = CanInvite;
        row.ShowAvatar = (avatar, friend) => this.ShowPerson(avatar, friend.Id, friend.AvatarUrl, AvatarBehaviours.DynamicAvatar);
        row.ShowProfile = friend => LobbyUIManager.Show(new PublicProfile(friend.FriendProfile.Id));
        // Without an invitation the callback stays null and the row hides its button. That is also
        // why Invite may rely on _invitation.
        if (_invitation != null)
            row.Invite = Invite;
    }

    void Invite(SocialPanelFriend friend)
    {
        // Checked again here, because the seats may have changed while the question about
        // unblocking was open.
        if (!(CanInvite || friend.IsAwaited) || friend.IsCoolingDown || friend.InvitationStatus == InviteStatus.Accepted)
            return;
        if (friend.PersonaState == PersonaState.Offline)
        {
            LobbyUIManager.Tell(Emoji.SleepingFace, Locales.GameUI.DialogTxtNobodyHeader, Locales.GameUI.OfflineFriendTxt);
            return;
        }
        // Comes before any state changes, so a refusal to unblock leaves the friend uninvited.
        if (BlockPlayersService.BlockedPlayers?.Contains(friend.FriendProfile.Id) == true)
        {
            AskToUnblock(friend.FriendProfile);
            return;
        }
        // The status is set before CoolDown, whose redraw then shows it. It stays until ReadSeats
        // finds the friend seated.
        friend.InvitationStatus = InviteStatus.WasInvited;
        (_invitation!.FriendId, _invitation.Sent) = (friend.FriendProfile.Id, World.Time.GetUtcNow());
        // The string is made from _invitation, so friend and time have to be written into it
        // first.
        FriendsHelper.InviteFriend(friend.FriendProfile, _invitation.CreateInvitationStringFromData());
        CoolDown(friend.FriendProfile.Id);
    }

    /// <summary>No table of the player's takes him in as long as he is blocked.</summary>
    void AskToUnblock(FriendProfile friend) =>
        AtClose(
            LobbyUIManager.Ask(
                Emoji.IncomingEnvelope,
                Locales.GameUI.ProfileTxtRemoveFromBlacklist,
                Localization.GetRxLocale("lobby_dlg_unblock", friend.Name),
                () =>
                {
                    // Goes before Invite, which would otherwise find the friend blocked and ask
                    // again.
                    Unblock(friend.Id);
                    // The list may have been rebuilt while the question was open, so the present
                    // record is looked up; somebody no longer in it is not invited.
                    if (_friendsCollection.GetValueOrDefault(friend.Id) is { } present)
                        Invite(present);
                }
            )
        );

    /// <summary>The friend may be another record by then.</summary>
    void CoolDown(string id)
    {
        Set(true);
        CoroutineManager.WaitForSeconds((float)INVITE_COOLDOWN, () => Set(false));

        void Set(bool isCoolingDown)
        {
            // Does nothing for a friend who has left the list meanwhile.
            _friendsCollection.GetValueOrDefault(id)?.IsCoolingDown = isCoolingDown;
            UpdateRows();
        }
    }

    void UpdateRows()
    {
        // Before the first list there is no scroll, and so no row to update.
        foreach (var row in _playfabScroll?.ObjectPool.GetAllWithState(inUse: true) ?? [])
        {
            // Has to come before UpdateView, which reads it.
            row.CanInvite = CanInvite;
            row.UpdateView();
        }
    }

    void OnRoomPlayersInfoChanged()
    {
        ReadSeats();
        UpdateRows();
    }

    /// <summary>
    /// Brings invitations into line with the seats. It doesn't redraw, so callers do that
    /// afterwards.
    /// </summary>
    void ReadSeats()
    {
        // Per player, whether his seats are disconnected. Bots and seats with an owner are left
        // out, and an id that isn't there gives an empty sequence and no error.
        var seated = (_roomSettings?.RoomPlayersSettings.RoomPlayerInfos ?? [])
            .Where(seat => !seat.IsBot && string.IsNullOrEmpty(seat.OwnerId))
            .ToLookup(seat => seat.GameServiceId, seat => seat.State == PlayerState.Disconnected);
        foreach (var (id, friend) in _friendsCollection)
        {
            // Somebody seated who drops out has only true here: he becomes awaited, his Accepted
            // falls back to WasNotInvited, and he can be called again.
            friend.IsAwaited = seated[id].Contains(true);
            if (seated[id].Contains(false))
            {
                friend.InvitationStatus = InviteStatus.Accepted;
                // He has arrived, so the note that he was invited is dropped.
                FriendsHelper.RemovePlayerInvited(id);
            }
            else if (friend.InvitationStatus == InviteStatus.Accepted)
                friend.InvitationStatus = InviteStatus.WasNotInvited;
        }
    }

    void OnSetFriendsInviteInteractable(object? sender, bool isInteractable)
    {
        _isInteractable = isInteractable;
        // Presence has not changed, so the rows are redrawn without sorting.
        UpdateRows();
    }
}
