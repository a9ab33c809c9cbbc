using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What a player hears for whom a table or his match is closed. From there he goes to the menu.</summary>
sealed class JoinFailure : Entity
{
    // Where he was when he heard it.
    readonly GameplayManager? _match;
    readonly string? _room;
    bool _isReturning;

    public JoinFailure(IContext context)
        : base(context) => (_match, _room) = (StartupManager.GamePlayManager, RoomManagement.CurrentRoom?.Id);

    /// <summary>Tells the player why he has no seat.</summary>
    /// <param name="isReturning">He has played there before.</param>
    public void FailToJoin(bool isReturning, ConnectionReason reason)
    {
        Log.Info($"HandleJoinRoomFailed. Failed to join room: {reason}");
        _isReturning = isReturning;
        var saved = Variables.SavedRoomData;
        StartupManager.ForgetCurrentRoom();
        BetManager.CancelReadyToStart();
        if (isReturning)
        {
            if (saved is { IsWaiting: true })
            {
                // His match may have begun without him in the last moment.
                UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
                AskForMissed(TellAfterAll, () => TellAfterAll(TableClosed));
            }
            else if (saved is { IsForChips: true } or { IsTournament: true })
                TellOfStake(saved);
            else
                TellMatchOver(Locales.GameUI.ReconnectTxtFailDescription);
            return;
        }
        var unknown = Locales.GameCommon.FeedbackTxtIDNotAvailable;
        var text =
            reason == ConnectionReason.CrossPlatformPremission ? Locales.GameUI.FailedJoinLobbyPlatformPermissionsDenied
            : reason == ConnectionReason.LeftTooOften ? Localization.GetRxLocale("lobby_txt_quitter")
            : reason is ConnectionReason.InvitationExpired or ConnectionReason.RoomIsFull
                ? Locales.GameCommon.FeedbackTxtInviteNoTableAvailable
            : InvitesHandler.ForgetClosedTable() ? Localization.GetRxLocale("feedback_txt_invite_table_closed")
            : unknown;
        LobbyUIManager.TellNoSeat(text, GoToMenu, text == unknown ? FriendsElsewhere : null);
    }

    IRxLocale TableClosed => Localization.GetRxLocale("reconnect_txt_table_closed")!;

    void GoToMenu() => GoToMenu(null);

    /// <summary>Unless he has been led to a match since: that one is his.</summary>
    /// <param name="onMissed">He comes back to none.</param>
    void GoToMenu(Action? onMissed)
    {
        bool isElsewhere =
            StartupManager.IsTravelling
            || StartupManager.GamePlayManager is { } match && match != _match
            || RoomManagement.CurrentRoom is { } room && room.Id != _room;
        if (isElsewhere)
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

    /// <summary>A match went on without the player, or its server is gone: the backend knows what became of his stake.</summary>
    void TellOfStake(SavedRoomData saved)
    {
        const int Attempts = 3;
        UIRoot.ShowSpinner(SpinnerFlag.Reconnect);
        GameService.ExecuteCloudScript(
            CloudScripts
                .FinishGameV2.WithPayload(new FinishGameRequest(saved.RoomId, null, null, null, null))
                .MakeSeveralAttempts(Attempts)
                .OnSuccess(result => TellAfterAll(Describe(result, saved.IsTournament)))
                .OnFailure(error =>
                {
                    // It may have begun at the table of others, to which he was brought from his own.
                    if (error.Contains(NotedMatch.Unknown))
                        AskForMissed(TellAfterAll, () => TellAfterAll(TableClosed));
                    else
                        LookAgain(saved);
                })
        );
    }

    /// <summary>The match goes on, or nobody knows: he is led back as soon as somebody does. It has no seat for whom it has thrown out.</summary>
    void LookAgain(SavedRoomData saved)
    {
        UIRoot.HideSpinner(SpinnerFlag.Reconnect);
        var gone = saved.IsForChips ? Locales.GameCommon.AfkTxtNoticeStake : Locales.GameUI.ReconnectTxtFailDescription;
        CoroutineManager.StartCoroutine(Run());

        IEnumerator Run()
        {
            // The way that has led nowhere ends with this frame.
            yield return null;
            GoToMenu(() => AskForMissed(TellInMenu, () => TellInMenu(gone)));
        }
    }

    void TellAfterAll(IRxLocale text)
    {
        UIRoot.HideSpinner(SpinnerFlag.Reconnect);
        TellMatchOver(text);
    }

    /// <summary>Tells the player how a match ended that he has left by another device, or that nothing here remembers.</summary>
    public void TellOfMissed() => AskForMissed(TellInMenu, static () => { });

    void TellInMenu(IRxLocale text) => LobbyUIManager.Tell(Emoji.ChequeredFlag, Locales.GameUI.ReconnectTxtHeader, text);

    void AskForMissed(Action<IRxLocale> tell, Action onNone) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .TellMissedGame.MakeSeveralAttempts()
                .OnSuccess(missed =>
                {
                    if (missed.Game is { } game)
                        tell(Describe(game, missed.IsTournament));
                    else
                        onNone();
                })
                .OnFailure(_ => onNone())
        );

    IRxLocale Describe(FinishGameResponse result, bool isTournament)
    {
        if (isTournament && result.WinFeedbackType != $"{WinType.None}")
            return Locales.GameUI.ReconnectTxtFailDescription;
        return (result.Players.FirstOrDefault(player => player.PlayfabId == UserInfo.MasterId)?.Reward ?? 0) switch
        {
            > 0 => Locales.GameUI.ReconnectTxtWon,
            0 => Locales.GameUI.ReconnectTxtStakeBack,
            < 0 => Locales.GameUI.ReconnectTxtStakeLost,
        };
    }
}
