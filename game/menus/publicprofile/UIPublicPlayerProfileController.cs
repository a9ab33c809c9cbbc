/*
 * Runs the window about one player: it fetches what there is to show and carries out what the
 * buttons ask. Open resets the state, creates the view and starts separate requests for the
 * profile, the public data and the recent games, whose answers may come in any order. The spinner
 * ends when both profile and public data are there, when its time is up or when the window closes.
 * Answers can outlive the window, so they check _view and the player's id before they touch
 * anything. UpdateButtons derives the state of all the buttons from the fields and the services,
 * and runs after each change.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Another player, or oneself, by his id at the backend.</summary>
/// <param name="IsReply">He has written, and gets an answer.</param>
public sealed record PublicProfile(string? PlayerId, bool IsReply = false) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndPublicPlayerProfile;
}

/// <summary>Who somebody is, and all that players can do about each other. Friends write to each other here.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndPublicPlayerProfile)]
public sealed class UIPublicPlayerProfileController(IContext context) : RequestWindow<PublicProfile>(context)
{
    /// <summary>
    /// The longest that the spinner stays if an answer is late or never comes.
    /// </summary>
    static readonly Wait LOAD_TIME_LIMIT = Wait.Seconds(5);

    UIPublicPlayerProfileView? _view;
    Routine? _hideSpinnerRoutine;
    string _playerId = "",
        _playerName = "";
    /// <summary>
    /// Null until the profile is there; ShowData compares the pawns' portraits with it.
    /// </summary>
    string? _avatarUrl;
    PublicProfileData? _publicProfileData;
    bool _isProfileReceived;

    /// <summary>
    /// A letter begun but not sent counts, even if it's only spaces.
    /// </summary>
    protected override bool HasSomethingUnread => _view is { Letter.Length: > 0 };

    protected override void Open(IUIBinder binder, PublicProfile request)
    {
        // Null and empty ids both end here, before any state is changed or a view created.
        if (request.PlayerId is not { Length: > 0 } playerId)
        {
            Log.Error("Failed to open player profile, player id is null");
            LobbyUIManager.SomethingWentWrong();
            return;
        }
        (_playerId, _playerName, _avatarUrl, _publicProfileData, _isProfileReceived) = (playerId, "", null, null, false);
        _view = CreateView<UIPublicPlayerProfileView>(binder, WindowNames.UIPublicPlayerProfile, GUILayer.ModalDialog, WindowId);
        _view.SetPlayerId(playerId);
        _view.RecentGames.ShowResult = result => LobbyUIManager.Show(new RecentGameResult(result));
        _view.IsReply = request.IsReply;
        UpdateButtons();

        UIRoot.ShowSpinner(SpinnerFlag.ConnectScreen);
        _hideSpinnerRoutine = CoroutineManager.StartCoroutine(HideSpinnerLater());
        // Closing early must end the spinner too, as the answers that would do it are then
        // ignored.
        AtClose(StopWaiting);
        PlayerProfileService.RequestPlayerProfile(playerId, profile => OnProfileLoaded(playerId, profile));
        BlockPlayersService.Initialize(UpdateButtons);
        RequestData();
        RequestGames();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndPublicPlayerProfileAddFriend, OnAddFriendClicked, WindowId);
        binder.BindAction(EventSource.WndPublicPlayerProfileDeleteFriend, OnDeleteFriendClicked, WindowId);
        binder.BindAction(EventSource.WndPublicPlayerProfileCopyId, OnCopyIdClicked, WindowId);
        binder.BindAction(EventSource.WndSocialPanelChatSend, OnSendClicked, WindowId);
        binder.BindAction(EventSource.WndSocialPanelBlack, OnBlockClicked, WindowId);
        binder.BindAction(EventSource.WndSocialPanelChat, OnMuteClicked, WindowId);
    }

    System.Collections.IEnumerator HideSpinnerLater()
    {
        yield return LOAD_TIME_LIMIT;
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
    }

    void OnProfileLoaded(string playerId, Profile profile)
    {
        // The window may have been closed, or opened for somebody else, since this was asked.
        if (_view == null || playerId != _playerId)
            return;
        _playerName = FriendProfile.Of(profile).Name;
        _view.SetPlayerName(_playerName);
        this.ShowPerson(_view.AvatarPlaceholder, playerId, _avatarUrl = profile.AvatarUrl);
        // The public data came first and was shown without the avatar's address, so the stage
        // couldn't match a pawn to it. It is shown once more.
        if (_publicProfileData != null)
            ShowData(_publicProfileData);
        _isProfileReceived = true;
        TryFinish();
    }

    /// <summary>
    /// Also runs after a change of friendship. If the first request fails, that is only logged: the
    /// spinner runs out its time, and asking for friendship stays disabled because there is no
    /// public data.
    /// </summary>
    void RequestData()
    {
        // Kept apart from the field, which may hold another player's id when the answer comes.
        string playerId = _playerId;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetPlayerPublicProfile.WithPayload(playerId)
                .OnSuccess(data =>
                {
                    if (_view == null || playerId != _playerId)
                        return;
                    // Stored first, because TryFinish and UpdateButtons read the field.
                    _publicProfileData = data;
                    // He may have accepted or ended it since the list was read.
                    if (data.FriendsSettings.IsMyFriend != FriendsManager.IsFriend(playerId))
                        FriendsManager.RequestFriends();
                    ShowData(data);
                    TryFinish();
                })
                .OnFailure(error => Log.Error($"The profile of {playerId} can't be had: {error}"))
        );
    }

    /// <summary>
    /// Needs an open view, which both callers check. It may run twice for one player, so everything
    /// here overwrites what was shown before.
    /// </summary>
    void ShowData(PublicProfileData data)
    {
        var view = _view!;
        var pawn = view.Profile.Stage.Show(
            this,
            data.SelectedCharacters,
            pawn => pawn.PortraitUrl == _avatarUrl,
            data.SelectedDice.FirstOrDefault(),
            data.SelectedSmile.FirstOrDefault(),
            data.SelectedBackground.FirstOrDefault()
        );
        // Without a trophy the name is default, and the plate hides itself for an empty name.
        view.Profile.Trophy.Show(Picture.Named(data.Trophy?.Picture), data.Trophy?.Name ?? default);
        view.Profile.ShowAchievements(data.ProfileAchievements);
        view.RecentGames.ShowTotals(data.ProfileAchievements);
        view.SetColor(pawn.DefaultColor);
    }

    /// <summary>
    /// Hands itself to ShowFailure as the way to try again. The games are sorted by start time, the
    /// latest first, since a dictionary promises no order.
    /// </summary>
    void RequestGames()
    {
        _view!.RecentGames.ShowLoading();
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetRecentGamesInfo.WithPayload(_playerId)
                .OnSuccess(
                    WhileOpen<Dictionary<string, RecentGame>>(games =>
                        _view.RecentGames.Show([.. games.Values.OrderByDescending(game => game.GameStartTime)])
                    )
                )
                .OnFailure(WhileOpen<string>(_ => _view.RecentGames.ShowFailure(RequestGames)))
        );
    }

    void TryFinish()
    {
        // The spinner waits for both answers, but the buttons are brought up to date after each.
        if (_isProfileReceived && _publicProfileData != null)
            StopWaiting();
        UpdateButtons();
    }

    void StopWaiting()
    {
        // Otherwise the routine could later hide a spinner that was raised anew under the same
        // flag.
        _hideSpinnerRoutine?.Stop();
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
    }

    void UpdateButtons()
    {
        if (_view == null)
            return;
        // The backend's word on friendship goes before the local list, which only serves until the
        // public data is there.
        bool isOther = _playerId != UserInfo.MasterId,
            isFriend = _publicProfileData?.FriendsSettings.IsMyFriend ?? FriendsManager.IsFriend(_playerId);
        var reason = isFriend ? default : GetReason();
        // Before the public data arrives the reason is empty as well, so canAsk also demands the
        // data itself.
        _view.SetFriend(isOther, isFriend, canAsk: _publicProfileData != null && reason.IsEmpty, reason);
        // The string is cut at spaces and the id must equal a whole piece, so being part of a
        // longer id is no match.
        _view.SetBlocked(isOther, BlockPlayersService.GetSqlCommandValue().Split(' ').Contains(_playerId));
        _view.SetMuted(isOther, BlockPlayersService.MutedPlayers.Contains(_playerId));
    }

    /// <summary>Why he can't be asked for friendship; empty when he can.</summary>
    Phrase GetReason()
    {
        if (_publicProfileData?.FriendsSettings is not { } settings || _playerId == UserInfo.MasterId)
            return default;
        // The first obstacle found is the one told: somebody closed to requests whose list is also
        // full is only called closed.
        if (!settings.IsOpenToFriendship)
            return Locales.GameUI.ViralityTxtFriendsNotOpenToRequestsTxt(_playerName);
        if (settings.PendingRequests.Contains(UserInfo.MasterId))
            return Locales.GameUI.ViralityTxtFriendsAlreadySentRequestTxt(_playerName);
        // A maximum of 0 or less switches this check off.
        if (FriendsManager.MaxPlayfabFriends > 0 && FriendsManager.PlayfabFriendsCount >= FriendsManager.MaxPlayfabFriends)
            return Locales.GameUI.ViralityTxtFriendsCurrentPlayerMaxReachedTxt;
        return settings.FriendsCount >= settings.MaxFriends
            ? Locales.GameUI.ViralityTxtFriendsOtherPlayerMaxReachedTxt(_playerName)
            : default;
    }

    void OnAddFriendClicked()
    {
        // Both buttons stay locked until UpdateButtons runs again, which the answer to RequestData
        // brings about.
        _view!.LockFriend();
        FriendsManager.SendPlayfabFriendRequest(_playerId, OnFriendshipChanged);
    }

    void OnDeleteFriendClicked()
    {
        _view!.LockFriend();
        FriendsManager.RemovePlayfabFriend(_playerId, OnFriendshipChanged);
    }

    /// <summary>How they stand to each other now is the backend's to say: the other one may have asked already.</summary>
    void OnFriendshipChanged(bool isDone)
    {
        if (!isDone)
            LobbyUIManager.SomethingWentWrong();
        // Asked after a failure too, since the refreshed data is what unlocks the buttons.
        if (_view != null)
            RequestData();
    }

    void OnCopyIdClicked()
    {
        World.Clipboard.Text = _playerId;
        _view!.ShowCopied();
    }

    void OnSendClicked()
    {
        if (string.IsNullOrWhiteSpace(_view!.Letter))
            return;
        // Keeps the text from being changed or sent twice while it is on its way.
        _view.LockLetter(true);
        // The field may belong to another player by the time the letter is delivered.
        string name = _playerName;
        // Only the work on the view goes through WhileOpen; the messages below stand outside it. A
        // letter that failed keeps its text for another try.
        var unlock = WhileOpen<bool>(isSent =>
        {
            _view.LockLetter(false);
            if (isSent)
                _view.ClearLetter();
        });
        MailboxManager.WriteTo(_playerId, _view.Letter, isSent =>
        {
            unlock(isSent);
            if (isSent)
                LobbyUIManager.Tell(
                    Emoji.Envelope,
                    Locales.GameUI.DialogTxtDoneHeader,
                    Localization.GetRxLocale("profile_txt_letter_sent", name)
                );
            else
                LobbyUIManager.Complain(
                    Emoji.IncomingEnvelope,
                    Locales.GameUI.LoadingTxtErrorHeader,
                    Localization.GetRxLocale("profile_txt_letter_failed")
                );
        });
    }

    void OnBlockClicked()
    {
        // A list that is still null counts as not blocked.
        if (BlockPlayersService.BlockedPlayers?.Contains(_playerId) == true)
            BlockPlayersService.UnblockPlayer(_playerId);
        else
        {
            // Only at a friends' table, before they play, does he lose his seat by that.
            var own =
                StartupManager is { GamePlayManager: null, CurrentRoomSettings: { IsMaster: true } table }
                && table.GameModeSettings.IsNoBetMode()
                    ? table
                    : null;
            // Null when there is no such table or he has no seat at it.
            var guest = own?.RoomPlayersSettings.RoomPlayerInfos.FirstOrDefault(seat => seat.GameServiceId == _playerId);
            // Blocking is left to the callback, which updates the buttons itself because it may
            // run after this method has ended.
            LobbyUIManager.SendAway(own, () => guest, Block, "lobby_dlg_block");
        }
        UpdateButtons();
    }

    void Block()
    {
        BlockPlayersService.BlockPlayer(_playerId);
        UpdateButtons();
    }

    void OnMuteClicked()
    {
        var muted = BlockPlayersService.MutedPlayers;
        // Except and Append make a new sequence, which is saved whole; the one read above stays as
        // it was.
        BlockPlayersService.SaveMutedPlayers(muted.Contains(_playerId) ? muted.Except([_playerId]) : muted.Append(_playerId));
        UpdateButtons();
    }

    /// <summary>
    /// The null is what late answers and UpdateButtons look for.
    /// </summary>
    protected override void OnClose() => _view = null;
}
