/*
 * Shows the options, the private table and a failed joining as they look when the launch names a
 * folder as its server. Open puts Serve in front of each script, so the game has the changed
 * launch in its context before any window is opened. The scripts here are lists of steps, which
 * Open turns into the enumerator that the company runs.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What differs where the game plays on the server that it started by itself, and friends elsewhere can't come.</summary>
static class OwnServerShows
{
    /// <summary>
    /// Read again at each use, so it follows the current language. Account finds its button by this
    /// text.
    /// </summary>
    static string Luggage => Localization.GetTranslation("linkingsteps_subheader_description");

    /// <summary>
    /// Prepend keeps the script's own order and puts the change of the launch before it.
    /// </summary>
    static void Open(SceneObject root, Func<Company, IEnumerable<object>> script) =>
        Company.Open(root, 1, company =>
            script(company).Prepend(company.Do(0, static game => Serve(game, DataSaver.PersistentDataPath))).GetEnumerator()
        );

    static void Serve(Entity game, string folder)
    {
        // The launch is copied with another server and the rest kept, and the context is given the
        // copy. Calling this again, as Account does, starts from the launch that the context then
        // returns.
        var launch = game.Context.Get<Launch>()! with { Server = folder };
        game.Context.Add(() => launch);
    }

    /// <summary>
    /// Tab 2 is the account. The view is searched for in the scene after Show, and First throws if
    /// the window isn't there.
    /// </summary>
    static void OpenAccount(Entity game)
    {
        game.LobbyUIManager.Show(new GameOptions());
        game
            .World.Scenes.Top.SelectMany(static root => root.GetAllInChildren<UIOptionsWindow>())
            .First()
            .Object.GetInChildren<Tabs>()!
            .Selected = 2;
    }

    [Showcase("own-server-options", At = [7])]
    static void Options(SceneObject root) => Open(root, static company => [company.Do(0, OpenAccount)]);

    /// <summary>
    /// The folder is changed between opening the account and pressing the button, so what the press
    /// opens can show the same path on each run.
    /// </summary>
    [Showcase("own-server-account", At = [8])]
    static void Account(SceneObject root) => Open(root, static company => [
                company.Do(0, OpenAccount),
                // The gallery's own folder has another name each time.
                company.Do(0, static game => Serve(game, Path.GetFullPath("/home/marina/.local/share/Mercavia"))),
                company.Press(0, static control => control.Object.GetInChildren<Text>()?.Content == Luggage),
            ]);

    [Showcase("own-server-table", At = [8])]
    static void Table(SceneObject root) => Open(root, static company => [company.Press(0, EventSource.WndMainMenuNewPrivateTableBtn)]);

    /// <summary>The number is that of a table on another machine.</summary>
    [Showcase("own-server-number", At = [9])]
    static void Number(SceneObject root) =>
        Open(root, static company => [company.Do(0, static game => game.StartupManager.JoinRoom("00AB12CD"))]);
}
