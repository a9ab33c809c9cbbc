/*
 * Runs the mailbox window: it copies what the news, mail and friends services hold into the view,
 * and carries out what the view's buttons ask for. Initialize creates the view, subscribes, shows
 * what is already loaded, opens a page and then requests news and friends, whose answers arrive
 * through the event handlers. People take a longer way: the friends' update leads to a request for
 * invitations, that to one for profiles, and then the rows are made. Closing sets _view to null,
 * so callbacks that can outlive the window have to check it.
 */
using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>The player's mailbox, with the news. Opening a page marks everything on it as read.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndNotifications)]
public sealed class UINotificationsWindow(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const int MAILS_COUNT_FOR_WARNING = 90;

    /// <summary>What stands on the page of letters.</summary>
    static readonly Enum[] Mail = [MailKind.Letters, MailKind.FriendRequests, MailKind.Invitations];

    /// <summary>The invitations on screen, by sender and table.</summary>
    readonly Dictionary<string, PlayfabInviteData> _playfabInvites = [];
    UINotificationsWindowView? _view;
    /// <summary>
    /// _hasWarned starts anew at each opening, so the player is warned at most once per visit.
    /// _listens stays true once set.
    /// </summary>
    bool _hasWarned,
        _listens;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UINotificationsWindowView>(binder, WindowNames.UINotificationsWindowMobile, GUILayer.TopWindows, WindowId);
        _hasWarned = false;
        Listen();
        AnnouncementsService.AnnouncementsLoaded += OnAnnouncementsLoaded;
        // Each handler that writes to the view is taken off at closing, as it would otherwise run
        // with _view null, and twice after the next opening.
        AtClose(() => AnnouncementsService.AnnouncementsLoaded -= OnAnnouncementsLoaded);
        MailboxManager.MailLoaded += OnMailLoaded;
        AtClose(() => MailboxManager.MailLoaded -= OnMailLoaded);
        MailboxManager.FullnessUpdated += OnFullnessUpdated;
        AtClose(() => MailboxManager.FullnessUpdated -= OnFullnessUpdated);
        FriendsManager.FriendsSettingsUpdated += OnFriendsSettingsUpdated;
        AtClose(() => FriendsManager.FriendsSettingsUpdated -= OnFriendsSettingsUpdated);

        // Fills the pages with what is there already, before Open marks the visible one as read.
        UpdateAnnouncements();
        UpdateMail();
        _view.Follow(WaitingThings.Behind(TypeWindow, MailKind.News), WaitingThings.Behind(TypeWindow, Mail));
        // Letters, requests or invitations that wait bring up the mail page first, otherwise the
        // news. Open calls MarkAsRead at once, which needs _view to be set.
        _view.Open(atMail: WaitingThings.Count(TypeWindow, Mail) > 0, MarkAsRead);
        // Nobody tells of an invitation by itself: it may be found only now.
        AtClose(
            WaitingThings
                .Behind(TypeWindow, Mail)
                .Pairwise()
                .Where(count => count.Current > count.Previous)
                .Subscribe(_ => _view?.TurnToMail())
        );
        // What comes is read on the page that is open by now.
        AnnouncementsService.RequestAnnouncements();
        // Rows of people come solely from the FriendsSettingsUpdated handler, so without this
        // request they would wait for somebody else's.
        FriendsManager.RequestFriendsSettings();
    }

    /// <summary>For the rest of the run: what is being taken arrives although the window has closed.</summary>
    void Listen()
    {
        // Initialize runs at each opening; a second subscription would show the reward window
        // twice for one letter.
        if (_listens)
            return;
        _listens = true;
        MailboxManager.ItemsExchangeStared += OnItemsExchangeStared;
        MailboxManager.ItemsExchangeFinished += OnItemsExchangeFinished;
        MailboxManager.ItemsExchangeFailed += OnItemsExchangeFailed;
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        // These four actions receive the id that the button was bound with: a letter's id, or for
        // people the one made in ShowPeople.
        binder.BindUniversalAction(EventSource.WndNotificationsDeleteMailButton, DeleteMail);
        binder.BindUniversalAction(EventSource.WndNotificationsAcceptButton, AcceptMessage);
        binder.BindUniversalAction(EventSource.MailFriendActionAcceptButton, id => HandleFriendAction(id, true));
        binder.BindUniversalAction(EventSource.MailFriendActionRejectButton, id => HandleFriendAction(id, false));
        foreach (var control in new[] { EventSource.WndAnnouncementsPrevious, EventSource.WndAnnouncementsPreviousSwipe })
            binder.BindAction(control, () => _view?.Announcements.ShowPreviousPage());
        foreach (var control in new[] { EventSource.WndAnnouncementsNext, EventSource.WndAnnouncementsNextSwipe })
            binder.BindAction(control, () => _view?.Announcements.ShowNextPage());
    }

    void OnAnnouncementsLoaded(object? sender, EventArgs e)
    {
        UpdateAnnouncements();
        // Marks the page in sight, whichever has loaded: news that arrives while the mail is open
        // stays unread.
        MarkAsRead();
    }

    void OnMailLoaded(object? sender, EventArgs e)
    {
        UpdateMail();
        MarkAsRead();
    }

    /// <summary>What comes while its page is open has been seen too.</summary>
    void MarkAsRead()
    {
        if (_view!.IsAtMail)
            MailboxManager.MarkAllMailAsRead();
        else
            AnnouncementsService.MarkAllAnnouncementsAsRead();
    }

    void UpdateAnnouncements()
    {
        // Just the first announcement is shown. If there is none, the block gets a null header and
        // no pages.
        var news = AnnouncementsService.AnnouncementsList.FirstOrDefault();
        _view!.Announcements.Tell(news?.Header, news?.Pages ?? [], ExternalTextureProvider);
    }

    void UpdateMail()
    {
        _view!.ShowLetters(MailboxManager.MessagesList, this, Reply);
        // Called directly, so that the bar is right at opening without waiting for
        // FullnessUpdated. The warning may come from here, too.
        OnFullnessUpdated(this, MailboxManager.MailFullness);
    }

    void OnFullnessUpdated(object? sender, ulong fullness)
    {
        _view!.SetMailFillness(fullness);
        // At 89 nothing happens, at 90 the warning comes. If the box then fills up to Room during
        // the same visit, no second one follows.
        if (_hasWarned || fullness < MAILS_COUNT_FOR_WARNING)
            return;
        _hasWarned = true;
        LobbyUIManager.Tell(
            Emoji.ClosedMailboxWithRaisedFlag,
            Locales.GameUI.NotificationsTxtHeader,
            fullness >= IMailboxManager.Room ? Locales.GameUI.NotificationsTxtNoSpace : Locales.GameUI.NotificationsTxtLackOfSpace
        );
    }

    void Reply(string playerId) => LobbyUIManager.Show(new PublicProfile(playerId, IsReply: true));

    Notification? Find(string id)
    {
        // The letter may have left the list since its button was drawn. Then the error is logged,
        // and both callers do nothing with the null.
        var letter = MailboxManager.MessagesList.FirstOrDefault(letter => letter.Id == id);
        if (letter == null)
            Log.Error("Message not found!");
        return letter;
    }

    void DeleteMail(string id)
    {
        if (Find(id) is not { } letter)
            return;
        // Nothing is deleted until the player agrees, and a letter with gifts gets a question of
        // its own.
        LobbyUIManager.Ask(
            new DialogData(Emoji.Wastebasket, Locales.GameUI.DialogTxtSureHeader)
                .WithDescription(
                    letter.HasItems ? Locales.GameUI.NotificationsTxtDeleteGifts : Locales.GameUI.NotificationsTxtDeleteConfirmation
                )
                .InRed(),
            () =>
            {
                // Uses the letter found before the question, so a list that has changed meanwhile
                // doesn't matter. The sheet goes at once, if the window is still open.
                letter.OnClose?.Invoke();
                _view?.RemoveLetter(id);
            }
        );
    }

    void AcceptMessage(string id) => Find(id)?.OnAccept?.Invoke();

    /// <summary>
    /// Finishing and failing both hide this spinner, and have to use the same flag.
    /// </summary>
    void OnItemsExchangeStared(object? sender, Notification letter) => UIRoot.ShowSpinner(SpinnerFlag.TakeItem);

    void OnItemsExchangeFinished(object? sender, Notification letter)
    {
        UIRoot.HideSpinner(SpinnerFlag.TakeItem);
        var rewards = letter.Items;
        LobbyUIManager.ShowUserRewardWindow(rewards, ContentWindowMode.Lootbox, Context.HasSkinItems(rewards));
    }

    void OnItemsExchangeFailed(object? sender, Notification letter)
    {
        UIRoot.HideSpinner(SpinnerFlag.TakeItem);
        LobbyUIManager.Complain(Emoji.Postbox, Locales.GameUI.LoadingTxtErrorHeader, Locales.GameUI.NotificationsTxtTakeFailed);
    }

    /// <summary>Who waits is known; now the invitations, which nobody tells by themselves.</summary>
    void OnFriendsSettingsUpdated(object? sender, EventArgs e) => InvitesHandler.RequestPlayfabInvites(ShowPeople, _ => ShowPeople([]));

    /// <summary>
    /// Both callbacks of the invitation request end here, the second with an empty list, so friend
    /// requests appear even without invitations. An invitation's id is the sender's id followed by
    /// the room key, so one friend's calls to two tables make two rows; a friend request's id is
    /// the player's id alone. Invitations stand first, so when there are more than Room entries,
    /// friend requests are the first to be cut.
    /// </summary>
    void ShowPeople(IReadOnlyList<PlayfabInviteData> invites)
    {
        // Others follow when these have their answer.
        (string Id, string Player, MailFriendActionType Type)[] waiting =
        [
            .. invites
                .Select(invite => (invite.SenderId + invite.RoomKey, invite.SenderId, MailFriendActionType.PlayfabInvite))
                .Concat(FriendsManager.PendingRequests.Select(player => (player, player, MailFriendActionType.FriendRequest)))
                .Take(IMailboxManager.Room),
        ];
        // Uses the same key as the rows, by which HandleFriendAction finds the invitation again.
        _playfabInvites.Clear();
        foreach (var invite in invites)
            _playfabInvites[invite.SenderId + invite.RoomKey] = invite;
        // Distinct asks once for a player who has sent several invitations, or an invitation and a
        // request.
        PlayerProfileService.RequestMultipleProfiles([.. waiting.Select(each => each.Player).Distinct()], profiles =>
        {
            // The window may have closed before the profiles came.
            if (_view == null)
                return;
            // Rows that still wait stay and are updated below. ToArray is needed because
            // RemoveFriendAction changes the dictionary that is being read.
            foreach (string gone in _view.FriendActions.Keys.Except(waiting.Select(each => each.Id)).ToArray())
                _view.RemoveFriendAction(gone);
            // Somebody without a profile in the answer gets no new row, just a warning in the log;
            // the others are still shown.
            foreach (var (id, player, type) in waiting)
                if (profiles.FirstOrDefault(profile => profile.PlayerId == player) is { } profile)
                {
                    var item = _view.AddFriendAction(id, type, FriendProfile.Of(profile).Name);
                    this.ShowPerson(item.AvatarPlaceholder, player, profile.AvatarUrl);
                }
                else
                    Log.Warning("Failed to initialize friend action with id " + id);
        });
    }

    void HandleFriendAction(string id, bool isAccepted)
    {
        // The row may be gone by now, with the window or after a refresh; then there is nothing to
        // answer.
        if (_view?.FriendActions.GetValueOrDefault(id) is not { } item)
            return;
        if (item.Type == MailFriendActionType.FriendRequest)
            RespondToFriendRequest(id, isAccepted);
        else if (_playfabInvites.GetValueOrDefault(id) is { } invite)
            RespondToInvite(invite, isAccepted);
    }

    void RespondToFriendRequest(string id, bool isAccepted)
    {
        // The row's id is the player's id here, so it can be passed on as it is. Both callbacks
        // must hide the spinner; after an error the row stays, and the player can answer again.
        UIRoot.ShowSpinner(SpinnerFlag.ConnectScreen);
        FriendsManager.RespondToFriendRequest(
            id,
            isAccepted,
            () =>
            {
                UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
                _view?.RemoveFriendAction(id);
            },
            error =>
            {
                Log.Error("Failed to respond to friend request:\n" + error);
                UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
                LobbyUIManager.SomethingWentWrong();
            }
        );
    }

    void RespondToInvite(PlayfabInviteData invite, bool isAccepted)
    {
        if (isAccepted)
        {
            InvitesHandler.InvokeInviteTrigger(invite.RoomKey);
            return;
        }
        // The row goes at once, without waiting for an answer, and its key must be put together as
        // in ShowPeople. An accepted invitation keeps its row here.
        InvitesHandler.RejectPlayfabInvite(invite);
        _view?.RemoveFriendAction(invite.SenderId + invite.RoomKey);
    }

    protected override void OnClose() => _view = null;
}
