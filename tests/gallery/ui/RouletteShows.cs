/*
 * Shows the prize wheels inside a whole running game with one player. Most scenes go through Open,
 * which hands Play to the company as a script: it gives tickets and chests, presses the menu entry
 * of the wheel and, if a second control is named, presses that too. The tournament wheel takes
 * neither gift nor press and is shown directly through the lobby's window manager.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Wheels that are turned for prizes, in the whole game.</summary>
static class RouletteShows
{
    [Showcase("wheel-fortune", At = [6])]
    static void ShowFortune(SceneObject root) => Open(root, EventSource.WndMainMenuFortune);

    [Showcase("wheel-capitalist", At = [6])]
    static void ShowCapitalist(SceneObject root) => Open(root, EventSource.WndMainMenuCapitalistRoulette);

    [Showcase("wheel-tournament", At = [6])]
    static void ShowTournament(SceneObject root) =>
        Company.Open(root, 1, static company =>
            company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndTournamentRoulette))
        );

    /// <summary>From the press to the prize.</summary>
    [Showcase("wheel-spin", At = [6.05, 6.3, 7, 8, 9, 10, 10.5, 11, 11.5, 12, 13])]
    static void Spin(SceneObject root) => Open(root, EventSource.WndMainMenuFortune, "fortune_roulette_txt_spin_button");

    [Showcase("wheel-days", At = [8])]
    static void ShowDays(SceneObject root) => Open(root, EventSource.WndMainMenuFortune, "fortune_roulette_txt_schedule");

    [Showcase("wheel-tickets", At = [8])]
    static void ShowExchange(SceneObject root) => Open(root, EventSource.WndMainMenuFortune, "fortune_roulette_txt_get_spin_button");

    static void Open(SceneObject root, EventSource door, string? then = null) =>
        Company.Open(root, 1, company => Play(company, door, then));

    static IEnumerator Play(Company company, EventSource door, string? then)
    {
        // The goods are given before the door is pressed, so that the wheel opens on a player who
        // already has two tickets.
        yield return company.Give(
            0,
            new()
            {
                ["fortune_roulette_ticket"] = 2,
                ["101"] = 7,
                ["201"] = 1,
            }
        );
        yield return company.Press(0, door);
        if (then == null)
            yield break;
        // The second press is tied to the player's own clock and not to how long the opening took.
        // The first picture of the spin, at 6.05, therefore comes just after it.
        yield return Wait.Until(() => company[0].World.Clock.RealTime >= 6);
        yield return company.Press(0, then);
    }
}
