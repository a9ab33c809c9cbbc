using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What a player hears for whom a table or his match is closed. From there he goes to the menu.</summary>
sealed class JoinFailure : Entity
{
    // Where he was when he heard it.
    readonly RoomSettings? _room;
    bool _isReturning;

    public JoinFailure(IContext context)
        : base(context) => _room = StartupManager.CurrentRoomSettings;

    /// <summary>Tells the player why he has no seat.</summary>
    /// <param name="isReturning">He has played there before.</param>
    public void FailToJoin(bool isReturning, ConnectionReason reason)
    {
        Log.Info($"HandleJoinRoomFailed. Failed to join room: {reason}");
        _isReturning = isReturning;
        var saved = Variables.SavedRoomData;
        StartupManager.ForgetCurrentRoom();
        BetManager.CancelReadyToStart();
        // There the table still stands.
        if (isReturning && reason != ConnectionReason.NotInvited)
        {
            if (saved is { IsWaiting: true } or { IsForChips: true } or { IsTournament: true })
                TellOfStake(saved, reason);
            else
                TellMatchOver(Locales.GameUI.ReconnectTxtFailDescription);
            return;
        }
        var unknown = Locales.GameCommon.FeedbackTxtIDNotAvailable;
        var text =
            reason == ConnectionReason.CrossPlatformPremission ? Locales.GameUI.FailedJoinLobbyPlatformPermissionsDenied
            : reason == ConnectionReason.NotInvited ? Localization.GetRxLocale("lobby_txt_uninvited")
            : reason is ConnectionReason.InvitationExpired or ConnectionReason.RoomIsFull
                ? Locales.GameCommon.FeedbackTxtInviteNoTableAvailable
            : InvitesHandler.ForgetClosedTable() ? Localization.GetRxLocale("feedback_txt_invite_table_closed")
            : unknown;
        LobbyUIManager.TellNoSeat(text, GoToMenu, text == unknown ? FriendsElsewhere : null);
    }

    void GoToMenu() => GoToMenu(null);

    /// <summary>Unless he has gone elsewhere since.</summary>
    /// <param name="onMissed">He comes back to none.</param>
    void GoToMenu(Action? onMissed)
    {
        if (StartupManager.IsTravelling || StartupManager.CurrentRoomSettings is { } room && room != _room)
            return;
        StartupManager.LeaveGame(GameState.MainMenu);
        // The service may have been silent for a moment, or he plays elsewhere by now.
        if (_isReturning)
            new RunningMatch(Context).Find(onMissed);
    }

    /// <summary>Tells a player that his match was broken off.</summary>
    public void TellThatStakeIsBack() => TellMatchOver(Locales.GameUI.ReconnectTxtStakeBack);

    /// <summary>Tells a player what became of the match to which he comes back too late.</summary>
    void TellMatchOver(IRxLocale text) => LobbyUIManager.Tell(Emoji.ChequeredFlag, Locales.GameUI.ReconnectTxtHeader, text, GoToMenu);

    /// <summary>
    /// A match went on without the player, or its server is gone: the backend knows what became of his stake. It may also have begun in the last moment at a
    /// table where he waited.
    /// </summary>
    void TellOfStake(SavedRoomData saved, ConnectionReason reason)
    {
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        AskForMissed(missed =>
        {
            UIRoot.HideSpinner(SpinnerFlag.Reconnect);
            if (missed is { GoesOn: true })
                LookAgain(saved);
            else if (Describe(missed) is { } text && !(saved.IsWaiting && IsElsewhere(missed?.Game, saved)))
                TellMatchOver(text);
            else if (saved.IsWaiting && reason == ConnectionReason.RoomIsFull)
                TellMatchOver(Locales.GameCommon.FeedbackTxtInviteNoTableAvailable);
            else if (saved.IsWaiting && this.GetTableClosed() is { } closed)
                TellMatchOver(closed);
            else
                // He has heard of it at another device.
                GoToMenuSoon();
        });
    }

    /// <summary>He may have left an earlier match to his partner. That isn't what became of his table.</summary>
    static bool IsElsewhere(RecentGame? game, SavedRoomData saved) =>
        game != null && !saved.RoomId.EndsWith(GuidRoomUniqueDataProvider.GetShortName(game.RoomId), StringComparison.Ordinal);

    /// <summary>The match goes on: he is led back as soon as the room service tells of it. It has no seat for whom it has thrown out.</summary>
    void LookAgain(SavedRoomData saved) =>
        GoToMenuSoon(() =>
            AskForMissed(missed =>
                TellInMenu(
                    missed is not { GoesOn: true } ? Describe(missed)
                    : saved.IsWaiting ? this.GetTableClosed()
                    : saved.IsForChips && !missed.IsForHonour ? Locales.GameCommon.AfkTxtNoticeStake
                    : Locales.GameUI.ReconnectTxtFailDescription
                )
            )
        );

    /// <summary>The backend may answer at once, and the way that has led nowhere ends only with this frame.</summary>
    /// <inheritdoc cref="GoToMenu(Action?)"/>
    void GoToMenuSoon(Action? onMissed = null)
    {
        CoroutineManager.StartCoroutine(Run());

        IEnumerator Run()
        {
            yield return null;
            GoToMenu(onMissed);
        }
    }

    /// <summary>Tells the player how a match ended that he has left by another device, or that nothing here remembers.</summary>
    public void TellOfMissed() => AskForMissed(missed => TellInMenu(missed == null ? null : Describe(missed)));

    void TellInMenu(IRxLocale? text)
    {
        if (text != null)
            LobbyUIManager.Tell(Emoji.ChequeredFlag, Locales.GameUI.ReconnectTxtHeader, text);
    }

    /// <param name="tell">Gets null when nobody answers.</param>
    void AskForMissed(Action<MissedGame?> tell) =>
        GameService.ExecuteCloudScript(CloudScripts.TellMissedGame.MakeSeveralAttempts().OnSuccess(tell).OnFailure(_ => tell(null)));

    /// <summary>Null for a match that he hasn't missed.</summary>
    static IRxLocale? Describe(MissedGame? missed) =>
        missed switch
        {
            null => Locales.GameUI.EndgamerequestTxtError,
            { Game: null } => null,
            { Game: { Won: > 0, IsUncounted: true } } => Localization.GetRxLocaleWithCallback(
                static (won, _) => $"{Localization.GetTranslation(won)}\n{Localization.GetTranslation("result_txt_uncounted_chips")}",
                "reconnect_txt_won"
            ),
            { Game.Won: > 0 } => Locales.GameUI.ReconnectTxtWon,
            { Game.Won: < 0 } => Locales.GameUI.ReconnectTxtStakeLost,
            // Without a stake, or for honour.
            { Game.GameStatus: not "unfinished" } => Locales.GameUI.ReconnectTxtFailDescription,
            _ => Locales.GameUI.ReconnectTxtStakeBack,
        };
}
