using Newtonsoft.Json;

namespace Mercavia;

/// <summary>Something that players or the match tell those who run the game.</summary>
/// <param name="UserID">Who reports, or whom a match suspects.</param>
public record ReportMessage(string? UserID, string? Reason)
{
    public string ToJson() => JsonParser.Serialize(this, indented: true);

    public Dictionary<string, object?> ToDictionary() => JsonConvert.DeserializeObject<Dictionary<string, object?>>(ToJson())!;
}

/// <summary>Goes with a session's log.</summary>
public sealed record SendLogMessage(
    string? UserID,
    string? UserName,
    string? UserEmail,
    string? ProblemDescription,
    string? ApplicationVersion,
    string? BuildVersion
) : ReportMessage(UserID, "SentLogs")
{
    public string ApplicationName => "Mercavia";
}

/// <summary>A player complains about another one.</summary>
public sealed record UserReportUserMessage(
    string? UserID,
    string? Reason,
    string? ReportedUserNameAtTheMoment,
    string? ReportedID,
    string? ReporterNameAtTheMoment,
    string? TimeStamp,
    string? AdditionalMessage
) : ReportMessage(UserID, Reason);

/// <summary>What a report is about, as the backend sorts them.</summary>
public readonly record struct ReportEventID(string Value)
{
    public static readonly ReportEventID Empty = "",
        UserReport = "user_report",
        GameplayHashMissmatched = "gameplay_hash_missmatch",
        GameplayTimeMissmatched = "gameplay_time_missmatch";

    public bool IsEmpty => string.IsNullOrEmpty(Value);

    public override string ToString() => Value;

    public static implicit operator ReportEventID(string value) => new(value);
}

/// <summary>Where a report about a player goes.</summary>
public enum ReportService
{
    Undefined = 0,

    /// <summary>Among the notes that the backend keeps of the reporter.</summary>
    Playfab = 1,

    /// <summary>Into the queue that people read.</summary>
    Discord = 3,
}

/// <summary>Whom a message is for. It travels as its name.</summary>
public enum DiscordChannelType
{
    Support = 0,
    Report = 1,
    Feedback = 2,
    Autoban = 3,
    RestoreAccount = 4,
}
