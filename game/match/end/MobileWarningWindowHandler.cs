using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Lets a player whose match couldn't be settled write to support: once he has read the notice, his mail program opens with all that it takes
/// to find the match.
/// </summary>
/// <param name="played">How long the match lasted.</param>
/// <param name="onDone">Where he goes then.</param>
public sealed class MobileWarningWindowHandler(IContext context, RoomSettings room, TimeSpan played, Action onDone) : Entity(context)
{
    const string Subject = "Failed to Finish Game",
        StartingLine = "Unfortunately we were unable to finish game.";

    /// <summary>An address that opens the letter.</summary>
    public string GetLetter(string support)
    {
        var mode = room.GameModeSettings;
        List<string> lines =
        [
            StartingLine,
            $"My Id: {room.RoomPlayersSettings.GetRoomPlayerInfo(room.MyPlayerId)?.GameServiceId}",
            $"Room Id: {StartupManager.IdForJoin}",
        ];
        if (mode.ModeWithBet)
            lines.Add(string.Create(CultureInfo.InvariantCulture, $"Bet: {mode.BetValue} chips"));
        if (mode.Tournament)
            lines.Add("Tournament");
        var start = Context.Get<TimeProvider>()!.GetUtcNow() - played;
        lines.Add(string.Create(CultureInfo.InvariantCulture, $"Started: {start:dd.MM.yyyy HH:mm:ss} (UTC)"));
        return $"mailto:{support}?subject={Uri.EscapeDataString(Subject)}&body={Uri.EscapeDataString(string.Join("\r\n", lines))}";
    }

    /// <summary>He has read the notice.</summary>
    public void Write()
    {
        if (Config.SupportEmail.IsNotNullOrEmpty())
            Opener.Open(GetLetter(Config.SupportEmail!));
        onDone();
    }
}
