using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The week's tournament, and the lobby of its matches.</summary>
static class TournamentShows
{
    const string Play = "createroom_btn_create_matchmaking";

    /// <summary>Under way, with many who play.</summary>
    [Showcase("tournament", At = [6])]
    static void Window(SceneObject root) => Open(root, new DateTime(2030, 1, 5, 17, 0, 0, DateTimeKind.Utc), 12);

    /// <summary>On a working day, without a ticket, and before anybody has played.</summary>
    [Showcase("tournament-no-tickets", At = [6])]
    static void NoTickets(SceneObject root) => Open(root, new DateTime(2030, 1, 3, 17, 0, 0, DateTimeKind.Utc), 0);

    [Showcase("tournament-soon", At = [6])]
    static void Soon(SceneObject root) => Open(root, new DateTime(2030, 1, 7, 7, 0, 0, DateTimeKind.Utc), 12);

    [Showcase("tournament-over", At = [6])]
    static void Over(SceneObject root) => Open(root, new DateTime(2030, 1, 6, 23, 0, 0, DateTimeKind.Utc), 12);

    [Showcase("tournament-lobby", At = [8])]
    static void Lobby(SceneObject root) => Company.Open(root, 1, static company => Enter(company, 0));

    /// <summary>Two have come, and one is still missing.</summary>
    [Showcase("tournament-lobby-search", At = [12])]
    static void Search(SceneObject root) =>
        Company.Open(root, 3, static company => Steps(Seek(company, 0), Seek(company, 1), Seek(company, 2)));

    [Showcase("tournament-lobby-countdown", At = [10])]
    static void Countdown(SceneObject root) =>
        Company.Open(root, 4, static company => Steps(Seek(company, 0), Seek(company, 1), Seek(company, 2), Seek(company, 3)));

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

    static IEnumerator Seek(Company company, int person) =>
        Steps(
            Enter(company, person),
            Wait.Until(() => company[person].Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch)),
            company.Press(person, Play)
        );

    static IEnumerator Steps(params object?[] steps) => steps.GetEnumerator();
}
