using Mercavia.Engine;

namespace Mercavia;

/// <summary>What lobbies, invitations and the way back to a table tell alike.</summary>
public static class SeatDialogs
{
    /// <summary>Tells a player why he has no seat at a table, or none any more.</summary>
    public static DialogHandle TellNoSeat(
        this IUIManager<LogicAtomWindowLobby> windows,
        IRxLocale? reason,
        Action? then = null,
        IRxLocale? hint = null
    ) => windows.Complain(Emoji.Chair, Locales.GameUI.LobbyTxtNoSeatHeader, reason, then, hint);

    /// <summary>
    /// What a player hears whose table has closed. Null for whose game fits the server no more: no other table is open to him, as he reads in the menu.
    /// </summary>
    public static IRxLocale? GetTableClosed(this Entity services) =>
        services.RealtimeMultiplayerBackend.IsOfOtherVersion ? null : Localization.GetRxLocale("reconnect_txt_table_closed");

    /// <summary>Tells a player that he has lost a table with his line.</summary>
    public static DialogHandle TellLineLost(this IUIManager<LogicAtomWindowLobby> windows) =>
        windows.Complain(Emoji.SatelliteAntenna, Locales.GameCommon.DisconnectTxtHeader, Locales.GameUI.LobbyTxtLineLost);

    static IRxLocale? NoAnswerHeader => Localization.GetRxLocale("lobby_txt_no_answer_header");

    static IRxLocale? NoAnswer => Localization.GetRxLocale("lobby_txt_no_answer");

    /// <summary>Tells a player that nobody answers where players meet.</summary>
    public static DialogHandle TellNoServer(this IUIManager<LogicAtomWindowLobby> windows) =>
        windows.Complain(Emoji.SatelliteAntenna, NoAnswerHeader, NoAnswer);

    /// <summary>Asks a player who has waited for the server for a while whether he goes on. Yes means that he does.</summary>
    /// <param name="hasSeat">One is kept for him somewhere.</param>
    public static DialogHandle AskToWait(this IUIManager<LogicAtomWindowLobby> windows, bool hasSeat, Action<WindowResult> answer) =>
        windows.Tell(
            new DialogData(Emoji.SatelliteAntenna, hasSeat ? Locales.GameCommon.DisconnectTxtHeader : NoAnswerHeader)
                .OfTrouble()
                .WithDescription(hasSeat ? Locales.GameCommon.DisconnectTxtMessage : NoAnswer)
                .WithButton(Locales.GameCommon.DisconnectBtnReconnect, ButtonCommands.Confirm)
                .AsHarmless()
                .WithButton(Locales.GameCommon.DisconnectBtnExit, ButtonCommands.Close),
            answer
        );

    /// <summary>Asks a player whether he gives up his match, and tells him what that costs. Yes means that he does.</summary>
    /// <param name="saved">What is kept of his table.</param>
    public static DialogHandle AskToLeave(
        this IUIManager<LogicAtomWindowLobby> windows,
        IBoardManager board,
        GameModeSettings mode,
        SavedRoomData? saved,
        Action<WindowResult> answer
    )
    {
        var self = board.PlayersHolder.SelfPlayer;
        // When it's over, or he is bankrupt, he has nothing left to lose.
        var cost =
            // Several play at this screen, and any of them may have asked.
            !board.IsStopped && board.PlayersHolder.Players.Count(static player => !player.IsBot && player.NetPlayer.IsLocal) > 1
                ? Localization.GetRxLocale("lobby_dlg_close_table")
            : board.IsStopped || self is { IsBankrupt: true } || saved is { IsForHonour: true } ? null
            : mode.IsNoBetMode()
                ? self == null || VictoryWatch.EndsWithout(board, self) ? null
                    : Localization.GetRxLocale("ingamemenu_dlg_exit_friends")
            : mode.Tournament ? Locales.GameCommon.IngamemenuDlgExitTournament
            : self != null && VictoryWatch.EndsWithout(board, self) ? Locales.GameCommon.IngamemenuDlgExitDuel
            : Locales.GameCommon.IngamemenuDlgExit;
        return windows.AskToLeave(cost, !board.IsStopped && saved is { IsForHonour: true }, answer);
    }

    /// <inheritdoc cref="AskToLeave(IUIManager{LogicAtomWindowLobby}, IBoardManager, GameModeSettings, SavedRoomData, Action{WindowResult})"/>
    /// <param name="cost">Null when he has nothing to lose.</param>
    /// <param name="isForHonour">He misses his stake until the match has ended without him.</param>
    public static DialogHandle AskToLeave(
        this IUIManager<LogicAtomWindowLobby> windows,
        IRxLocale? cost,
        bool isForHonour,
        Action<WindowResult> answer
    )
    {
        var harmless = isForHonour ? Localization.GetRxLocale("ingamemenu_dlg_exit_honour") : Locales.GameUI.MainmenuDlgExit;
        var question = new DialogData(Emoji.Door, Locales.GameUI.MainmenuDlgExitHeader)
            .WithDescription(cost ?? harmless)
            .WithButton(Locales.GameUI.GuiBtnYes, ButtonCommands.Confirm)
            .WithButton(Locales.GameUI.GuiBtnNo, ButtonCommands.Close);
        return windows.Tell(cost != null ? question.InRed() : question.InDoubt(), answer);
    }

    /// <summary>Asks a host before somebody who plays elsewhere loses his seat. Bots and guests on this machine go without a question.</summary>
    /// <param name="words">With a place for his name.</param>
    public static void SendAway(
        this IUIManager<LogicAtomWindowLobby> windows,
        RoomSettings? table,
        Func<RoomPlayerInfo?> find,
        Action go,
        string words = "lobby_dlg_kick"
    )
    {
        var seat = find();
        if (seat == null || seat.IsBot || seat.OwnerId == table?.MyPlayerId)
            go();
        else
            windows.Ask(
                new DialogData(Emoji.Door, Locales.GameUI.DialogTxtSureHeader)
                    .WithDescription(Localization.GetRxLocale(words, seat.DisplayedName))
                    .InDoubt(),
                () =>
                {
                    // Somebody else may sit there by now. Or he has gone and come again, and has another seat.
                    if (find() is { } present && (present.Id == seat.Id || present.GameServiceId == seat.GameServiceId))
                        go();
                    else if (seat.GameServiceId is { } user)
                        table?.TurnAway(user);
                }
            );
    }

    /// <summary>Asks for something that has to come first.</summary>
    public static DialogHandle TellWhatComesFirst(this IUIManager<LogicAtomWindowLobby> windows, IRxLocale words, Action? then = null) =>
        windows.Tell(Emoji.HourglassNotDone, Locales.GameUI.LinkingstepsSubheaderDescriptionWarning, words, then);
}
