/*
 * Checks the game's logger by what it leaves on disk: lines, file rotation, the gzip archive and
 * the verdict on whether the last session crashed. Tests go through Run, which starts a game on
 * the case's data folder, hands over the logger and the game's log, and disposes of the game
 * afterwards. Two calls of Run in one test are therefore two sessions that share their logs and
 * preferences. The clock starts at the same fixed moment each time, so file names and time stamps
 * can be compared literally.
 */
using System.IO.Compression;
using System.Text;
using Mercavia.Engine;

namespace Mercavia.Tests.App;

public sealed class LoggerTests : IDisposable
{
    /// <summary>
    /// Appears as 2030-03-05_17-04-09 in file names and as 17:04:09.000 before each line.
    /// </summary>
    static readonly DateTimeOffset Start = new(2030, 3, 5, 17, 4, 9, TimeSpan.Zero);

    readonly DataFolder _folder = new();

    string Logs => Path.Combine(_folder.Path, "Logs");

    public void Dispose() => _folder.Dispose();

    void Run(Action<Logger, Log> test)
    {
        using var game = _folder.Run(Start);
        game.Do(() => test(Logger.LoggerInstance, game.World.Log));
    }

    [Fact]
    public void Lines_reach_the_file_at_once_those_from_before_it_too()
    {
        Run(
            (logger, log) =>
            {
                // Logged before Initialize, so it has to be kept until there is a file. The
                // pattern below expects it as plain "early", without its tags.
                log.Info("<color=lime><b>early</b></color>");
                logger.Initialize();
                // The two traces are alike, but only the error's is expected in the file, one tab
                // before each of its lines.
                log.Write(new LogLine("slow", "at A\nat B", LogKind.Warning));
                log.Write(new LogLine("<color=orange>broken</color>", "at A\nat B", LogKind.Error));

                string name = Assert.Single(Directory.GetFiles(Logs));
                Assert.Equal("2030-03-05_17-04-09#01.log", Path.GetFileName(name));
                // Sharing for writing too lets the file be opened while the session is still
                // running, which shows that nothing waits for its end.
                using var reader = new StreamReader(new FileStream(name, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
                string text = reader.ReadToEnd();
                Assert.Matches(
                    @"(?s)^\n\r#+ Session started at 03/05/2030 17:04:09 TimeZone: .*#+ Connection: .*L:17:04:09.000: early\nW:17:04:09.000: slow\nE:17:04:09.000: <color=orange>broken\n\tat A\n\tat B\n$",
                    text
                );
            }
        );
    }

    [Fact]
    public void A_full_file_is_followed_by_the_next_and_the_oldest_go()
    {
        Directory.CreateDirectory(Logs);
        for (int i = 0; i < 6; i++)
        {
            File.WriteAllText(Path.Combine(Logs, $"old{i}.log"), "");
            // Keeps the write times apart, so that old0 is the oldest by time as well as by name.
            Thread.Sleep(10);
        }
        Run(
            (logger, log) =>
            {
                logger.Initialize();
                // Four files at most: seven become three here, and the lines below bring them back
                // to four.
                logger.SetupLogFiles(4, 1);
                Assert.Equal(["2030-03-05_17-04-09#01.log", "old4.log", "old5.log"], Names());
                for (int i = 0; i < 20; i++)
                    log.Info(new string('x', 150));
                string[] names = Names();
                Assert.Equal(4, names.Length);
                // The old files are empty, so finding the text in these three proves that they
                // were written by this session and that old4 and old5 are gone.
                Assert.All(names.SkipLast(1), name => Assert.Contains("to be continue", File.ReadAllText(Path.Combine(Logs, name))));
                Assert.Contains("Last log file was overfilled", File.ReadAllText(Path.Combine(Logs, names[^1])));

                // Limits of zero and below must not cost the logger the file it is writing to.
                logger.SetupLogFiles(0, -5);
                Assert.Contains(logger.CurrentLogFileName, Names());
            }
        );
        string[] Names() => [.. Directory.GetFiles(Logs).Select(file => Path.GetFileName(file)!).Order()];
    }

    [Fact]
    public void All_sessions_fit_into_one_archive_with_a_name_inside()
    {
        Run(
            (logger, log) =>
            {
                logger.Initialize();
                log.Info("first session");
            }
        );
        Run(
            (logger, log) =>
            {
                logger.Initialize();
                logger.SetDeviceID(" device ");
                log.Info("second session");
                byte[] archive = logger.CompressLogs("player")!;
                // A gzip header has ten fixed bytes, then the stored file name closed by a zero:
                // 16 characters and the zero make 17.
                Assert.Equal("FullSessions.log\0", Encoding.Latin1.GetString(archive, 10, 17));
                using var gzip = new GZipStream(new MemoryStream(archive), CompressionMode.Decompress);
                string text = new StreamReader(gzip).ReadToEnd();
                Assert.StartsWith("Device ID: device", text);
                Assert.Contains("Player PlayFab ID: player", text);
                Assert.Contains("first session", text);
                Assert.Contains("second session", text);
                // Both sessions start at the same second, so only the number tells their files
                // apart.
                Assert.EndsWith("#03.log", logger.CurrentLogFileName);
            }
        );
    }

    /// <summary>
    /// A killed run counts as crashed whatever its log says. After a clean end the log's tail
    /// decides: with 149 lines after it the crash line is the 150th from the end and is found, with
    /// 150 it is the 151st and is not.
    /// </summary>
    [Theory]
    [InlineData(true, "all is well", 0, true)]
    [InlineData(false, "all is well", 0, false)]
    [InlineData(false, "Crash in the engine", 149, true)]
    [InlineData(false, "Crash in the engine", 150, false)]
    public void A_run_that_never_ended_or_speaks_of_a_crash_has_crashed(bool killed, string line, int linesAfter, bool crashed)
    {
        string whileRunning = "";
        Run(
            (logger, _) =>
            {
                logger.Initialize();
                logger.CrashListener.StartCrashListening();
                // Has to be read before Run returns, because the game's orderly end may change the
                // preferences.
                whileRunning = _folder["preferences.json"];
            }
        );
        // What a killed process leaves is what lay on the disk while it ran.
        if (killed)
            _folder["preferences.json"] = whileRunning;
        File.AppendAllText(Directory.GetFiles(Logs).Single(), line + string.Concat(Enumerable.Repeat("\nx", linesAfter)));
        Run(
            (logger, _) =>
            {
                logger.Initialize();
                var listener = logger.CrashListener;
                Assert.Equal(crashed, listener.LastSessionWasCrashed());
                // Setting and clearing the flag must override the verdict in all four cases.
                listener.SetLastSessionCrashedFlag();
                Assert.True(listener.LastSessionWasCrashed());
                listener.ClearLastSessionCrashedFlag();
                Assert.False(listener.LastSessionWasCrashed());
            }
        );
    }
}
