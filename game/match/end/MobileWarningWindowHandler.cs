using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Lets a player whose match couldn't be settled write to support, with all that it takes to find the match: by his mail program, or with the
/// log where support has no address.
/// </summary>
/// <param name="played">How long the match lasted.</param>
/// <param name="onDone">Where he goes then.</param>
public sealed class MobileWarningWindowHandler(IContext context, RoomSettings room, TimeSpan played, Action onDone) : Entity(context)
{
    const string Subject = "Failed to Finish Game",
        StartingLine = "Unfortunately we were unable to finish game.";

    /// <summary>Tells him, and takes him on when he has read it and written.</summary>
    public void Tell()
    {
        string letter = GetLetter();
        Log.Info(letter);
        var dialog = new DialogData(Emoji.RingBuoy, Locales.GameUI.LoadingTxtErrorHeader)
            .WithDescription(Locales.GameUI.EndgamerequestTxtError)
            .OfTrouble();
        string? support = Config.SupportEmail;
        if (support is { Length: > 0 } || OwnServer == null)
            dialog.WithDisclamer(Localization.GetRxLocale("endgamerequest_txt_missing"));
        if (support is { Length: > 0 })
            LobbyUIManager.Tell(dialog.WithButton(Locales.GameUI.EndgamerequestBtnErrorSupport, ButtonCommands.Close), _ =>
                Write(support, letter)
            );
        else
            LobbyUIManager.Tell(dialog.ShowSupport().WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.Close), _ => WaitForLog());
    }

    /// <summary>An address that opens a letter.</summary>
    public static string GetAddress(string support, string letter) =>
        $"mailto:{support}?subject={Uri.EscapeDataString(Subject)}&body={Uri.EscapeDataString(letter)}";

    public string GetLetter()
    {
        var mode = room.GameModeSettings;
        List<string> lines =
        [
            StartingLine,
            $"My Id: {room.RoomPlayersSettings.GetRoomPlayerInfo(room.MyPlayerId)?.GameServiceId}",
            // The line to the room may be gone, too.
            $"Room Id: {StartupManager.IdForJoin ?? Variables.SavedRoomData?.RoomId}",
        ];
        if (mode.ModeWithBet)
            lines.Add(string.Create(CultureInfo.InvariantCulture, $"Bet: {mode.BetValue} chips"));
        if (mode.Tournament)
            lines.Add("Tournament");
        var start = Context.Get<TimeProvider>()!.GetUtcNow() - played;
        lines.Add(string.Create(CultureInfo.InvariantCulture, $"Started: {start:dd.MM.yyyy HH:mm:ss} (UTC)"));
        return string.Join("\r\n", lines);
    }

    void Write(string support, string letter)
    {
        if (Opener.Open(GetAddress(support, letter)))
        {
            onDone();
            return;
        }
        World.Clipboard.Text = letter;
        LobbyUIManager.Tell(
            Emoji.LoveLetter,
            Locales.GameUI.LoadingTxtErrorHeader,
            Locales.GameUI.EndgamerequestTxtLetter(support, letter.Replace("\r", "")),
            onDone
        );
    }

    void WaitForLog()
    {
        if (LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndSendLog))
            LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndSendLog).OnAfterClosed(_ => onDone());
        else
            onDone();
    }
}
