/*
 * Plays the way into a league match inside a Company, from the menu's button to the search for a
 * rival. Enter opens the league window and scrolls to a league, and Seek adds the press that
 * starts the search. Conditions such as missing bots or play for honour are set before Seek, so
 * that the search begins under them.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The choice of a league, and the portal out of which a rival comes.</summary>
static class LeagueShows
{
    const string Play = "createroom_btn_create_matchmaking";

    [Showcase("leagues", At = [8])]
    static void Choice(SceneObject root) => Company.Open(root, 1, static company => Enter(company, 0, 2));

    [Showcase("league-lobby", At = [12])]
    static void Search(SceneObject root) => Company.Open(root, 1, static company => Seek(company, 0));

    /// <summary>No bots will come, and nobody else is here.</summary>
    [Showcase("league-lobby-alone", At = [12])]
    static void Alone(SceneObject root) => Company.Open(root, 1, static company => Steps(company.LoseResidents(), Seek(company, 0)));

    [Showcase("league-lobby-honour", At = [12])]
    static void Honour(SceneObject root) => Company.Open(root, 1, static company =>
        {
            company.PlayForHonour();
            return Seek(company, 0);
        });

    /// <summary>He has met his friend too often.</summary>
    [Showcase("league-lobby-met", At = [12])]
    static void Met(SceneObject root) => Company.Open(root, 2, static company =>
        {
            company.MeetOften();
            return Seek(company, 0, 0);
        });

    /// <summary>
    /// The steps run in turn, so the second player starts looking in the same league when the first
    /// has already pressed Play.
    /// </summary>
    [Showcase("league-lobby-found", At = [14])]
    static void Find(SceneObject root) => Company.Open(root, 2, static company => Steps(Seek(company, 0), Seek(company, 1)));

    /// <summary>
    /// The scroll is tried just once, so the window has to be open and a second has to pass before
    /// it; if no cards are found, it is skipped.
    /// </summary>
    static IEnumerator Enter(Company company, int person, int league) =>
        Steps(
            company.Press(person, EventSource.LeaguesPlayButton),
            Wait.Until(() => company[person].Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndLeaguesLobby)),
            Wait.Seconds(1),
            company.Do(person, game => Cards(game)?.ScrollTo(league))
        );

    static ScrollToItem? Cards(Entity game) =>
        game.World.Scenes.Top.Select(each => each.GetInChildren<ScrollToItem>()).FirstOrDefault(found => found != null);

    static IEnumerator Seek(Company company, int person, int league = 2) =>
        Steps(Enter(company, person, league), Wait.Seconds(1), company.Press(person, Play));

    /// <summary>
    /// The array's enumerator hands the company's routine one step at a time, and a step may itself
    /// be such a sequence.
    /// </summary>
    static IEnumerator Steps(params object?[] steps) => steps.GetEnumerator();
}
