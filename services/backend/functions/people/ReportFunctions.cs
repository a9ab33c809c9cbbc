namespace Mercavia.Services;

/// <summary>What players tell those who run the game. It stays in the store; the server program lets them know.</summary>
static class ReportFunctions
{
    const int LongestMessage = 20_000,
        Kept = 100;

    /// <summary>Of more that one player writes in an hour nobody is told. They stand beside the others.</summary>
    const int ToldAnHour = 10;

    [CloudFunction("sendDiscordReport")]
    static void Send(BackendCall call, Report report) => Add(call, report.Type ?? "", report.Message);

    [CloudFunction("addPlayerReportToQueue")]
    static void AddToQueue(BackendCall call, Report report) => Add(call, "Report", report.Message);

    /// <summary>No platform is connected that could tell.</summary>
    [CloudFunction("getSteamPlayerSummary")]
    static SteamProfile GetSteamSummary(BackendCall call) => throw new FunctionException("The player has no account there");

    static void Add(BackendCall call, string kind, string text)
    {
        if (string.IsNullOrWhiteSpace(text) || text.Length > LongestMessage || kind.Length > 40)
            throw new FunctionException("The message is empty or too long");
        // Who runs the game may read it in a console.
        text = string.Concat(text.Where(static sign => !char.IsControl(sign) || sign is '\n' or '\t'));
        long id = call.Database.First<long>(
            $"insert into report (account, kind, message, time) values ({call.PlayerId}, {kind}, {text}, {call.Now}) returning id"
        );
        if (
            call.Database.First<int>($"select count(*) from report where account = {call.PlayerId} and time > {call.Now.AddHours(-1)}")
            <= ToldAnHour
        )
            call.Database.Run($"insert into report_news (report) values ({id})");
        call.Database.Run(
            $"""
            delete from report where account = {call.PlayerId}
            and id <= (select id from report where account = {call.PlayerId} order by id desc limit 1 offset {Kept})
            """
        );
    }
}

/// <param name="Type">What it's about; null for reports about players.</param>
[JsonCamelCase]
public sealed record Report(string Message, string? Type = null);

/// <summary>How a player's platform shows him.</summary>
public sealed record SteamProfile(
    string SteamID,
    string Nickname,
    long LastLogOff,
    int CommunityVisibilityState,
    int ProfileState,
    string ProfileUrl,
    string AvatarSmallUrl,
    string AvatarMediumUrl,
    string AvatarLargeUrl
);
