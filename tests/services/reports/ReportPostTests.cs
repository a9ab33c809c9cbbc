/*
 * Checks what ReportPost makes of a player's report, for the log and for a chat, and that a report
 * outlives a chat that can't be reached. The delivery test runs two ReportPosts one after the
 * other on one backend, which keeps the report between them.
 */
using System.Net;
using System.Net.Sockets;
using System.Text.Json.Nodes;
using Mercavia.Server;

namespace Mercavia.Services.Tests.Reports;

public sealed class ReportPostTests
{
    static PlayerReport Report(string message) => new(7, "ANN", "Feedback", message);

    /// <summary>
    /// Line breaks and the spaces after them become one space. Control characters and marks of
    /// writing direction vanish, but the printable rest of a sequence, "[2J", stays. An address
    /// needs no dot after the @ to be replaced.
    /// </summary>
    [Theory]
    [InlineData("More\r\n  gulls!\u001b[2J", "More gulls![2J")]
    [InlineData("\u202eevil\u202c words", "evil words")]
    [InlineData("{\"UserEmail\": \"ann.b+c@mail.example.org\"}, or bob@lan", "{\"UserEmail\": \"(address)\"}, or (address)")]
    public void A_line_of_the_log_is_what_the_player_wrote_without_its_tricks_and_addresses(string text, string line) =>
        Assert.Equal(line, ReportPost.Line(text));

    [Fact]
    public void A_message_to_a_chat_is_plain_text_of_bearable_length()
    {
        // Each of the 3000 dice takes two chars, so the text has over 6000 and must be cut.
        string message = ReportPost.Message(
            Report("```\n@everyone <@&12> [here](https://example.org) " + string.Concat(Enumerable.Repeat("🎲", 3000)))
        );
        // Splitting gives one piece more than there are fences. Only the opening and the closing
        // one may be left, since a fence of the player's own would end the block early.
        Assert.Equal(2, message.Split("```").Length - 1);
        Assert.DoesNotContain("@everyone", message, StringComparison.Ordinal);
        Assert.DoesNotContain("<@&", message, StringComparison.Ordinal);
        Assert.InRange(message.Length, 1000, 2000);
        // A cut through the middle of a die would leave half a surrogate pair, which turns into
        // U+FFFD when encoded.
        Assert.DoesNotContain('\ufffd', System.Text.Encoding.UTF8.GetString(System.Text.Encoding.UTF8.GetBytes(message)));
    }

    [Fact]
    public async Task Each_report_is_told_once_and_waits_for_a_chat_that_is_away()
    {
        // Started and stopped only to learn a free port, at which nobody listens during the first
        // run.
        using var free = new TcpListener(IPAddress.Loopback, 0);
        free.Start();
        string address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        free.Stop();
        using var backend = new BackendService { Settings = new() { ReportAddress = new(address) } };
        var player = await TestPlayer.SignIn(new InProcessConnection(backend), "Ann");
        await player.Call("sendDiscordReport", new { type = "Feedback", message = "More gulls!" });
        using var threads = new StoreThreads();
        string told = Path.GetTempFileName();
        using var log = new ServerLog(told);

        // Nobody is there yet: the next server takes it up.
        async Task Run(Func<Task> meanwhile)
        {
            using var post = new ReportPost(backend, threads, log);
            using var ending = new CancellationTokenSource();
            var run = post.Run(ending.Token);
            await meanwhile();
            // The run has to end without an exception when it is cancelled, as it is awaited here.
            await ending.CancelAsync();
            await run;
        }
        // Ends the first run as soon as something stands in the log, or after a minute.
        await Run(() => Task.Run(() => SpinWait.SpinUntil(() => new FileInfo(told).Length > 0, 60_000)));

        using var chat = new HttpListener();
        chat.Prefixes.Add(address);
        chat.Start();
        string? content = null;
        await Run(async () =>
        {
            var call = await chat.GetContextAsync();
            using var body = new StreamReader(call.Request.InputStream);
            content = (string)JsonNode.Parse(await body.ReadToEndAsync())!["content"]!;
            call.Response.StatusCode = 204;
            call.Response.Close();
        });
        Assert.Contains("More gulls!", content);
        // The chat has answered with 204, so no report may be left to send again.
        Assert.Null(backend.TakeReport());
    }
}
