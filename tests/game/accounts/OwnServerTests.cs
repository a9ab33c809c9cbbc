/*
 * Starts games that believe their server to be a folder or a web address, and checks what they
 * then offer and say. Start puts its games into one _folder, so a later run finds the files of an
 * earlier one, which has been disposed by then. Offer and Texts read the result from the scenes on
 * top.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Accounts;

/// <summary>A game on the server that it started by itself, to which nobody comes from elsewhere.</summary>
public sealed class OwnServerTests : IDisposable
{
    const string Luggage = "linkingsteps_subheader_description",
        Link = "linkingsteps_btn_link_account",
        Report = "send_log_btn_log";

    readonly BackendService _backend = new();
    readonly DataFolder _folder = new();

    public void Dispose()
    {
        _folder.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// Requests go to _backend whatever the server string says; the string only changes what the
    /// game takes its server to be.
    /// </summary>
    GameRun Start(string server, bool greets = false)
    {
        var run = new GameRun(new BackendLine(_backend), dataFolder: _folder.Path, server: server, greets: greets);
        run.Until(() => run.IsReady);
        return run;
    }

    /// <summary>
    /// Walks the scenes only when it is enumerated, so its caller does that inside World.Do.
    /// </summary>
    static IEnumerable<string> Texts(GameRun run) =>
        run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()).Select(text => text.Content);

    [Fact]
    public void The_account_page_offers_what_works_there()
    {
        string[] Offer(string server)
        {
            // Disposed when Offer returns, so the next call finds the folder free.
            using var run = Start(server);
            string[] shown = [];
            run.World.Do(() =>
            {
                // From there as from the menu.
                run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndPlayerProfile);
                run.Services.LobbyUIManager.Show(new GameOptions());
                run
                    .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIOptionsWindow>())
                    .Single()
                    .Object.GetInChildren<Tabs>()!
                    .Selected = 2;
                // Still a query, run again for each key below while Do lasts. A tile that can't be
                // pressed doesn't count as offered.
                var tiles = run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<TileButton>()).Where(tile => tile.Interactable);
                // The result follows the order of the keys given here and not that of the page,
                // and the assertions rely on it.
                shown =
                [
                    .. new[] { Luggage, Link, Report }.Where(key =>
                        tiles.Any(tile => tile.Object.GetInChildren<Engine.Text>()?.Content == Localization.GetTranslation(key))
                    ),
                ];
            });
            return shown;
        }
        // With the game's own folder as server only Luggage is offered. Another folder leaves
        // nothing, and the web address gives Link and Report instead.
        Assert.Equal([Luggage], Offer(_folder.Path));
        // A second player on this machine has his account in the first one's folder.
        Assert.Empty(Offer(Path.GetTempPath()));
        Assert.Equal([Link, Report], Offer("https://mercavia.example.org:17300"));
    }

    [Fact]
    public void After_a_crash_nobody_is_asked_for_logs_that_nobody_reads()
    {
        string whileRunning;
        // The preferences are read inside the using statement, so while the game still runs and
        // before its orderly end can change them.
        using (Start(_folder.Path, greets: true))
            whileRunning = _folder["preferences.json"];
        // Puts them back over whatever the orderly end has written, so that the next start finds
        // the state a crash would leave.
        _folder["preferences.json"] = whileRunning;
        using var run = Start(_folder.Path, greets: true);
        // Gives a question about logs time to appear, so that the empty list of buttons means
        // something.
        run.World.Step(1);
        Assert.Empty(run.Buttons);
    }

    [Fact]
    public void A_number_that_leads_nowhere_says_where_friends_could_be()
    {
        using var run = Start(_folder.Path);
        run.World.Do(() => run.Services.StartupManager.JoinRoom("00AB12CD"));
        // The button shows that the refusal has arrived; before that its text couldn't be found.
        run.Until(() => run.Buttons.Contains("gui_btn_ok"));
        run.World.Do(() => Assert.Contains(Localization.GetTranslation("friends_txt_elsewhere"), Texts(run)));
    }
}
