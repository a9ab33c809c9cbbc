/*
 * Shows the tournament at chosen moments of one week in January 2030, by starting the company's
 * clock at a given time. Open gives tickets and presses the menu's tournament button; Enter goes
 * on to the lobby of a match, and Seek presses on there to look for opponents. Steps strings such
 * parts into one script, so several players act one after another. Banners needs no company and
 * only draws the cups' pictures on a stage.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>The week's tournament, and the lobby of its matches.</summary>
static class TournamentShows
{
    const string Play = "createroom_btn_create_matchmaking";

    /// <summary>
    /// The third of January 2030 is indeed a Thursday. The lobby scenes and the one without tickets
    /// share this moment, while the others name their own.
    /// </summary>
    static readonly DateTime Thursday = new(2030, 1, 3, 17, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Makes the cloud function "gallery.play" below known to the backend. A static constructor
    /// runs before any member of the class is first used, so it is registered before a scene can
    /// call it.
    /// </summary>
    static TournamentShows() => CloudFunctions.Register(typeof(TournamentShows));

    /// <summary>Under way, with many who play.</summary>
    [Showcase("tournament", At = [6])]
    static void Window(SceneObject root) => Open(root, new DateTime(2030, 1, 5, 17, 0, 0, DateTimeKind.Utc), 12);

    /// <summary>He has just exchanged chests for his last ticket, turned the wheel to the end, and reads what the cup is about.</summary>
    [Showcase("tournament-no-tickets", At = [6])]
    static void NoTickets(SceneObject root) =>
        Company.Open(
            root,
            1,
            static company =>
                Steps(
                    company.Give(0, new Dictionary<string, int> { ["101"] = 5 }),
                    company.Do(0, static game =>
                        game.GameService.ExecuteCloudScript(
                            CloudScripts
                                .TradePlayfabLootboxForTickets.WithPayload([new("101", 5)])
                                .OnSuccess(() =>
                                    game.GameService.ExecuteCloudScript(
                                        new CloudScript("gallery.play").OnSuccess(game.TournamentManager.RequestBet)
                                    )
                                )
                        )
                    ),
                    company.TurnAll(0, "Tournament"),
                    company.Press(0, EventSource.WndMainMenuTournamentBtn),
                    Wait.Seconds(1),
                    company.Press(0, static control => control is TileButton && control.Object.GetInParents<TournamentDataView>() != null)
                ),
            Thursday
        );

    /// <summary>He plays until his tickets are gone.</summary>
    [CloudFunction("gallery.play")]
    static void UseTickets(BackendCall call) =>
        call.Pay(Currencies.TournamentTickets, call.Inventory.Balance(call.PlayerId, Currencies.TournamentTickets), "sample");

    /// <summary>
    /// The same script as for the running tournament, with the same 12 tickets; only the clock
    /// differs, here Monday morning.
    /// </summary>
    [Showcase("tournament-soon", At = [6])]
    static void Soon(SceneObject root) => Open(root, new DateTime(2030, 1, 7, 7, 0, 0, DateTimeKind.Utc), 12);

    /// <summary>
    /// Late on Sunday, eight hours before the moment of the scene above.
    /// </summary>
    [Showcase("tournament-over", At = [6])]
    static void Over(SceneObject root) => Open(root, new DateTime(2030, 1, 6, 23, 0, 0, DateTimeKind.Utc), 12);

    [Showcase("tournament-lobby", At = [8])]
    static void Lobby(SceneObject root) => Company.Open(root, 1, static company => Enter(company, 0), Thursday);

    /// <summary>Two have come, and one is still missing.</summary>
    [Showcase("tournament-lobby-search", At = [12])]
    static void Search(SceneObject root) =>
        Company.Open(root, 3, static company => Steps(Seek(company, 0), Seek(company, 1), Seek(company, 2)), Thursday);

    /// <summary>No bots will come.</summary>
    [Showcase("tournament-lobby-alone", At = [12])]
    static void Alone(SceneObject root) =>
        Company.Open(
            root,
            3,
            static company => Steps(company.LoseResidents(), Seek(company, 0), Seek(company, 1), Seek(company, 2)),
            Thursday
        );

    /// <summary>
    /// Four players seek here where the search scene has three, so nobody is missing.
    /// </summary>
    [Showcase("tournament-lobby-countdown", At = [2])]
    static void Countdown(SceneObject root) =>
        Company.Open(root, 4, static company => Steps(Seek(company, 0), Seek(company, 1), Seek(company, 2), Seek(company, 3)), Thursday);

    /// <summary>What all of them hang out, on the ground on which the menu shows it.</summary>
    [Showcase("tournament-banners")]
    static void Banners(SceneObject root)
    {
        new Stage(root).Serve();
        Kit.Sea(root);
        // The numbers of the cups come from the game's content, so a new cup gets its tile without
        // a change here.
        var cups = Content.Get<List<int>>("CupSets");
        foreach (var (i, set) in cups.Index())
        {
            // Eleven tiles to a row. The tile with index 12 stands in column 1 of row 1, at 28 +
            // 170 = 198 and 28 + 256 = 284. The steps are larger than the tile of 160 by 240,
            // which leaves gaps of 10 and 16.
            var tile = Kit.Tile(root, Glaze.Coral).Place(28 + i % 11 * 170, 28 + i / 11 * 256, 160, 240);
            Kit.Art(tile.Face, Picture.At($"Tournaments/Skin{set:00}"), 200).At(.5f, .5f);
        }
    }

    static void Open(SceneObject root, DateTime time, int tickets) =>
        Company.Open(
            root,
            1,
            company =>
                Steps(
                    company.Give(0, new Dictionary<string, int> { ["TT"] = tickets }),
                    company.Press(0, EventSource.WndMainMenuTournamentBtn)
                ),
            time
        );

    static IEnumerator Enter(Company company, int person) =>
        Steps(company.Press(person, EventSource.WndMainMenuTournamentBtn), company.Press(person, Play));

    /// <summary>
    /// The same button text is pressed twice, first inside Enter and then in the lobby of the
    /// match. The wait between them keeps the second press from landing before that lobby is open.
    /// </summary>
    static IEnumerator Seek(Company company, int person) =>
        Steps(
            Enter(company, person),
            Wait.Until(() => company[person].Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch)),
            company.Press(person, Play)
        );

    /// <summary>
    /// The array's enumerator hands out the parts in order, and a part may itself be such a
    /// sequence. The arguments are evaluated when the sequence is built, not when their turn comes,
    /// so anything that depends on an earlier step must be read inside a lambda, as Seek does in
    /// its wait.
    /// </summary>
    static IEnumerator Steps(params object?[] steps) => steps.GetEnumerator();
}
