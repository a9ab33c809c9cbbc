/*
 * Turns what it is given into text and passes it to the backend through GameService. ReportPlayer
 * chooses the way by the services named; feedback, account requests and logs meet in Send, which
 * adds the channel.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>Brings reports, feedback and pleas for help to those who run the game. They go by the backend, never to anybody else.</summary>
public interface IReportSystem
{
    void ReportPlayer(ReportEventID eventID, ReportMessage message, params ReportService[] services);

    void SendFeedback(string subject, string message);

    void SendRestoreAccountRequest(string subject, ReportMessage message, Action onComplete, Action onFailure);

    /// <summary>Sends the log of this session, and tells the support where it lies.</summary>
    void SendLog(ReportMessage message, Action onComplete, Action onFailure);
}

/// <inheritdoc/>
public sealed class ReportSystem(IContext context) : Entity(context), IReportSystem
{
    /// <summary>
    /// The services don't exclude each other: naming both sends two reports, and naming none or
    /// only Undefined sends nothing. The event's id goes with the Playfab one alone.
    /// </summary>
    public void ReportPlayer(ReportEventID eventID, ReportMessage message, params ReportService[] services)
    {
        if (services.Contains(ReportService.Playfab))
            GameService.SendEvent(eventID.Value, message.ToDictionary());
        if (services.Contains(ReportService.Discord))
            GameService.ExecuteCloudScript(
                CloudScripts.AddPlayerReportToQueue.WithPayload(new Report(message.ToJson())).MakeSeveralAttempts()
            );
    }

    public void SendFeedback(string subject, string message) => Send(DiscordChannelType.Feedback, subject, message);

    public void SendRestoreAccountRequest(string subject, ReportMessage message, Action onComplete, Action onFailure) =>
        Send(DiscordChannelType.RestoreAccount, subject, message.ToJson(), onComplete, onFailure);

    /// <summary>
    /// The link exists only once the log is sent, so the message waits for it. The report stands in
    /// the subject's place and the link below it. One onFailure serves both steps.
    /// </summary>
    public void SendLog(ReportMessage message, Action onComplete, Action onFailure) =>
        LogSender.SendLog(link => Send(DiscordChannelType.Support, message.ToJson(), link, onComplete, onFailure), onFailure);

    /// <summary>
    /// Subject "Hi" and message "Bye" become "Hi", an empty line and "Bye". The channel goes as the
    /// enum's name, so renaming a member changes what the backend receives.
    /// </summary>
    void Send(DiscordChannelType type, string subject, string message, Action? onComplete = null, Action? onFailure = null) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .SendDiscordReport.WithPayload(new Report($"{subject}\n\n{message}", type.ToString()))
                .OnSuccess(() => onComplete?.Invoke())
                .OnFailure(() => onFailure?.Invoke())
        );
}
