using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>
/// Tells whoever runs the server what players report: a line in the log, and a message where the settings say. The report itself stays in the
/// store, with the addresses in it.
/// </summary>
sealed partial class ReportPost(BackendService backend, StoreThreads threads, ServerLog log) : IDisposable
{
    /// <summary>Letters. A chat takes 2000, with all that stands round them.</summary>
    const int LongestLine = 300,
        LongestMessage = 1800;

    /// <summary>Chats refuse who writes faster.</summary>
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(2);

    static readonly TimeSpan Retreat = TimeSpan.FromMinutes(1);

    /// <summary>Reports that wait for a chat which doesn't answer. The store has all of them.</summary>
    const int MostWaiting = 1000;

    readonly Http _http = new();

    /// <summary>Goes on until the server ends.</summary>
    public async Task Run(CancellationToken ending)
    {
        var waiting = new Queue<PlayerReport>();
        for (var again = DateTime.MinValue; !ending.IsCancellationRequested; await Wait(Pause, ending))
        {
            if (await threads.Do(backend.TakeReport, () => null) is { } report)
            {
                log.Write($"Report {report.Id} of {report.Account}, {Line(report.Kind)}: {Line(report.Message)}");
                waiting.Enqueue(report);
                if (waiting.Count > MostWaiting)
                    waiting.Dequeue();
            }
            if (!waiting.TryPeek(out var next) || DateTime.UtcNow < again)
                continue;
            if (await Send(next))
                waiting.Dequeue();
            else
                again = DateTime.UtcNow + Retreat;
        }
        foreach (var left in waiting)
            backend.ReturnReport(left);
    }

    /// <summary>False when it has surely not arrived, and may be sent again later.</summary>
    async Task<bool> Send(PlayerReport report)
    {
        if (backend.Settings.ReportAddress is not { } address)
            return true;
        var answer = await new DiscordBot(_http, address.AbsoluteUri, log.Write).SendMessage(Message(report));
        return !(answer.IsUnsent || answer.Status is 429 or >= 500);
    }

    static Task Wait(TimeSpan time, CancellationToken ending) => Task.Delay(time, ending).ContinueWith(_ => { }, TaskScheduler.Default);

    /// <summary>What a player wrote, on one line of a log.</summary>
    public static string Line(string text) => Shorten(Gaps().Replace(Clean(text), " ").Trim(), LongestLine);

    /// <summary>What a player wrote, for a chat: between these marks nothing is a mark, a link or a call to everybody.</summary>
    public static string Message(PlayerReport report)
    {
        string text = $"{report.Kind} {report.Id}, {report.Account}\n{report.Message}";
        return $"```\n{Shorten(Clean(text).Replace('`', '\'').Replace("@", "@\u200b"), LongestMessage)}\n```";
    }

    /// <summary>Without signs that steer a console or turn the direction of what follows, and without anybody's address.</summary>
    static string Clean(string text)
    {
        var clean = new StringBuilder();
        // Nothing beyond is shown, and looking for addresses takes long in long words.
        text = Shorten(text, 2 * LongestMessage);
        foreach (var rune in MailAddress().Replace(text, "(address)").EnumerateRunes())
            if (rune.Value == '\n' || Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format))
                clean.Append(rune);
            else if (Rune.IsWhiteSpace(rune))
                clean.Append(' ');
        return clean.ToString();
    }

    static string Shorten(string text, int most)
    {
        if (text.Length <= most)
            return text;
        // A sign may consist of two letters.
        return text[..(char.IsHighSurrogate(text[most - 1]) ? most - 1 : most)] + "…";
    }

    public void Dispose() => _http.Dispose();

    [GeneratedRegex("""[^\s"'<>()\[\]{},;:@]+@[^\s"'<>()\[\]{},;:@]+""")]
    private static partial Regex MailAddress();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Gaps();
}
