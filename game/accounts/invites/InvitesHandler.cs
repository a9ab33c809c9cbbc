/*
 * Keeps the invitations that wait for the player, and brings him to the table of one he accepts.
 * Accepting runs through InvokeInviteTrigger: the text is parsed, LookFor asks for a free place,
 * CheckCanAcceptInvite takes him out of what he is doing, and JoinRoomById joins once the balances
 * have been updated. Answered invitations are stored here and subtracted from what the backend
 * returns. JoinRoomById leaves its id in LastInviteRoomId, by which ForgetClosedTable tells a
 * player who was called from one who came by himself.
 */
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc/>
public sealed class InvitesHandler(IContext context) : Entity(context), IInvitesHandler
{
    /// <summary>The backend keeps each invitation for a while, whatever became of it. These mustn't come again, not even after a restart.</summary>
    readonly Variable<PlayfabInviteData[]> _answered = new(new Entity(context).Variables.GetPath("AnsweredInvites"));

    public IInvitesListener? InvitesListener => Context.Get<IInvitesListener>();

    public string? LastInviteRoomId { get; private set; }

    public IReadOnlyList<PlayfabInviteData> Invites
    {
        get;
        // Replacing the list also sets the count shown for the notifications window, so assign a
        // new list instead of changing the old one. The initial empty list goes straight to the
        // field and sets no count.
        private set
        {
            field = value;
            WaitingThings.Set(LogicAtomWindowLobby.WndNotifications, MailKind.Invitations, value.Count);
        }
    } = [];

    PlayfabInviteData[] Answered => _answered.Value ?? [];

    IRoomJoiner? Rooms => Context.Get<IRoomJoiner>();

    public void StartListenToInvites()
    {
        if (InvitesListener is not { } listener)
            return;
        // Subscribed before listening starts, because StartListen also reports the invitation that
        // started the program. A second call would subscribe twice.
        listener.InviteTriggered += InvokeInviteTrigger;
        listener.StartListen();
    }

    public void ResetLastInviteRoomId() => LastInviteRoomId = null;

    public bool ForgetClosedTable()
    {
        // The id is kept in a local, as the reset clears the property. True comes back at once,
        // while the backend is still being asked for the invitations to remove.
        if (LastInviteRoomId is not { } closed)
            return false;
        ResetLastInviteRoomId();
        ForgetInvitesTo(closed);
        return true;
    }

    public void RequestPlayfabInvites(Action<IReadOnlyList<PlayfabInviteData>> onSuccess, Action<string>? onFailure) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetPlayfabInvites.OnSuccess(invites =>
                {
                    // If the backend returns A and B while B and C are answered, Invites becomes A
                    // and the stored answers shrink to B.
                    Invites = [.. invites.Except(Answered)];
                    // Those that have expired needn't be known any more.
                    if (Answered.Except(invites).Any())
                        _answered.Value = [.. Answered.Intersect(invites)];
                    onSuccess(Invites);
                })
                .OnFailure(error => onFailure?.Invoke(error))
        );

    public void RejectPlayfabInvite(PlayfabInviteData invite)
    {
        _answered.Value = [.. Answered.Union([invite])];
        Invites = [.. Invites.Where(each => each != invite)];
    }

    public void ForgetInvitesTo(string roomId) =>
        RequestPlayfabInvites(
            invites =>
            {
                // Each rejection puts a new list into Invites, so the one being walked here stays
                // as it is.
                foreach (var invite in invites.Where(invite => StartData.ParseInviteKeyToRoomId(Log, invite.RoomKey) == roomId))
                    RejectPlayfabInvite(invite);
            },
            Log.Error
        );

    public void InvokeInviteTrigger(string roomKey)
    {
        Log.Info("InvitesHandler OnInviteTriggered");
        // Before anything else, or an invitation that leads nowhere would cost the player his seat.
        if (StartData.ParseInviteKeyToRoomId(Log, roomKey) is var id && (id == null || id == Rooms?.IdForJoin))
        {
            Log.Error($"Could not parse invite key to RoomID. InviteKey: {roomKey} roomId: {id}");
            return;
        }
        FindTable(id, () =>
        {
            // He has pressed it twice, and is on his way there.
            if (StartupManager.IsTravelling)
                return;
            CheckCanAcceptInvite(
                () =>
                {
                    Log.Info("InvitesHandler OnCanAcceptInvite");
                    // No question is left over the table.
                    LobbyUIManager.EndQuestions();
                    // The table asks what the player has. That may take long, and he has begun something else.
                    CurrencyDataProvider
                        .OnCurrencyDataUpdated(() =>
                        {
                            if (StartupManager is { IsBusy: false, IdForJoin: null })
                                JoinRoomById(id);
                        })
                        .RequestUpdatedData();
                },
                static () => { }
            );
        });
    }

    /// <summary>Nobody leaves what he is at for a table that has no place for him.</summary>
    void FindTable(string id, Action go)
    {
        // Shown before asking, since LookFor may answer before it returns, and the spinner must be
        // hidden after it was shown.
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        LookFor(id, obstacle =>
        {
            UIRoot.HideSpinner(SpinnerFlag.Reconnect);
            if (obstacle == null)
                go();
            else
                LobbyUIManager.TellNoSeat(obstacle);
        });
    }

    /// <summary>
    /// A null answer lets the player go on: there is a place, no IRooms to ask, or no reply.
    /// </summary>
    public void LookFor(string id, Action<IRxLocale?> answer)
    {
        const float Patience = 5;
        if (InvitationParametersFactory.Create(id) is not { } table)
        {
            answer(Localization.GetRxLocale("feedback_txt_invite_table_closed"));
            return;
        }
        if (Context.Get<IRooms>() == null)
        {
            answer(null);
            return;
        }
        // An id "13XY" gives the code "3XY", which goes into the filter, and the region at index
        // 1, which is passed separately below.
        string filter = RoomManagement.BuildFilterFor(table.Code);
        // Who only tries numbers finds none after a while.
        if (Invites.FirstOrDefault(invite => StartData.ParseInviteKeyToRoomId(Log, invite.RoomKey) == id) is { } call)
            filter += $" AND {MatchmakingFilter.With(call.SenderId)}";
        var question = new RoomListUpdatePeer(Context);
        // One table with a place is enough. An empty list counts as full, since All is true for
        // it.
        question
            .OnSuccess(rooms => answer(rooms.All(static room => room.IsFull) ? Locales.GameCommon.FeedbackTxtInviteNoTableAvailable : null))
            .OnFailure(() =>
            {
                // Where nobody answers, he hears so as he comes.
                if (question.HasAnswer)
                    ForgetInvitesTo(id);
                answer(question.HasAnswer ? Localization.GetRxLocale("feedback_txt_invite_table_closed") : null);
            })
            .UpdateRoomList(filter, Patience, table.Region);
    }

    public void CheckCanAcceptInvite(Action onSuccess, Action onFailure) =>
        MultiplayerPermissionsValidator.Validate(() => LeaveWhatIsOpen(onSuccess, onFailure), onFailure);

    void LeaveWhatIsOpen(Action onSuccess, Action onFailure)
    {
        // Whatever can refuse is checked before ScreenManager.Leave, so a player who may not go
        // keeps his screen and his table.
        if (!PermissionsChecker.CheckPermission(UserPermissions.MultiplayerPlay, false))
            onFailure();
        else if (BackendStore.TransactionIsInProgress)
            LobbyUIManager.TellWhatComesFirst(Locales.GameCommon.FeedbackTxtInviteCompleteTransaction, onFailure);
        else if (StartupManager.GamePlayManager != null)
            LobbyUIManager.TellWhatComesFirst(Locales.GameCommon.FeedbackTxtInviteGameNotFinished, onFailure);
        else if (StartMatchTimerHandler.IsInitialized)
            LobbyUIManager.TellWhatComesFirst(Locales.GameCommon.FeedbackTxtInviteCannotLeaveLobby, onFailure);
        else
            ScreenManager.Leave(() =>
            {
                // A table he already has is given up first, and onSuccess is left to LeaveRoom.
                if (Rooms is { IdForJoin: not null } rooms)
                    rooms.LeaveRoom(onSuccess);
                else
                    onSuccess();
            });
    }

    public void JoinRoomById(string id)
    {
        // Set before the join is tried, so that the invitation can still be found and forgotten
        // when he gets no seat.
        LastInviteRoomId = id;
        // It would lie over the table.
        if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndNotifications))
            LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndNotifications);
        // The parsed id serves only as a check here; JoinRoom receives the whole id.
        if (Rooms is { } rooms && InvitationParametersFactory.Create(id) != null)
            rooms.JoinRoom(id);
        else
            LobbyUIManager.TellNoSeat(Locales.GameCommon.FeedbackTxtInviteNoTableAvailable);
    }
}
