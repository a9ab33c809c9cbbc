using Mercavia.Engine;

namespace Mercavia;

/// <summary>What lobbies, invitations and the way back to a table tell alike.</summary>
public static class SeatDialogs
{
    /// <summary>Tells a player why he has no seat at a table, or none any more.</summary>
    public static DialogHandle TellNoSeat(this IUIManager<LogicAtomWindowLobby> windows, IRxLocale? reason, Action? then = null) =>
        windows.Complain(Emoji.Chair, Locales.GameUI.LobbyTxtNoSeatHeader, reason, then);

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

    /// <summary>Asks for something that has to come first.</summary>
    public static DialogHandle TellWhatComesFirst(this IUIManager<LogicAtomWindowLobby> windows, IRxLocale words, Action? then = null) =>
        windows.Tell(Emoji.HourglassNotDone, Locales.GameUI.LinkingstepsSubheaderDescriptionWarning, words, then);
}
