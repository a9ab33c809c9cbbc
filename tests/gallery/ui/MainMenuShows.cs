using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The screens of the menus as the program opens them.</summary>
static class MainMenuShows
{
    [Showcase("menu-main", At = [4])]
    static void MainMenu(SceneObject root) => Company.Open(root, 2);

    /// <summary>The wheel of fortune was turned as often as a day allows.</summary>
    [Showcase("menu-wheel-turned", At = [6])]
    static void WheelTurned(SceneObject root) => Company.Open(root, 1, static company => company.TurnAll(0, "Fortune"));

    /// <summary>On a Saturday cups count twice.</summary>
    [Showcase("menu-double-cups", At = [4])]
    static void DoubleCups(SceneObject root) => Company.Open(root, 1, time: new DateTime(2030, 1, 5, 17, 0, 0, DateTimeKind.Utc));

    /// <summary>Late on a Sunday the week's tournament is over.</summary>
    [Showcase("menu-judges", At = [4])]
    static void Judges(SceneObject root) => Company.Open(root, 1, time: new DateTime(2030, 1, 6, 23, 0, 0, DateTimeKind.Utc));

    /// <summary>With the buttons that only other platforms have.</summary>
    [Showcase("menu-other-platforms", At = [4])]
    static void OtherPlatforms(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                EventSource[] buttons =
                [
                    EventSource.WndMainMenuInviteToPlay,
                    EventSource.WndMainMenuSignInWithAppleButton,
                    EventSource.WndMainMenuJoinUsButton,
                    EventSource.WndAccountBtn,
                ];
                foreach (var button in buttons)
                    game.LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndMainMenu).GetElement(button)!.Active = true;
            }));

    [Showcase("menu-full-screen", At = [4])]
    static void FullScreen(SceneObject root) =>
        Company.Open(root, 1, static company => company.Do(0, static game => game.World.Screen.Begin(null, fullScreen: true)));

    [Showcase("menu-exit", At = [4])]
    static void Exit(SceneObject root) =>
        Company.Open(root, 1, static company => company.Do(0, static game => game.LobbyUIManager.EscapeTopWindow()));

    /// <summary>A stake is too high for him.</summary>
    [Showcase("menu-no-chips", At = [4])]
    static void NoChips(SceneObject root) =>
        Company.Open(root, 1, static company =>
            company.Do(0, static game => new CheckCanSetBetCommand(game.Context, BetMode.ModeTeam, 100_000).Execute())
        );

    [Showcase("menu-chips-in-letter", At = [6])]
    static void ChipsInLetter(SceneObject root) => Company.Open(root, 1, static company => ReachForTable(company));

    static IEnumerator ReachForTable(Company company)
    {
        yield return company.Ruin(0);
        yield return company.Press(0, EventSource.WndMainMenuNewTeamGameBtn);
    }

    /// <summary>No table has the number that was typed.</summary>
    [Showcase("menu-no-table", At = [6])]
    static void NoTable(SceneObject root) =>
        Company.Open(root, 1, static company => company.Do(0, static game => game.StartupManager.JoinRoom("00123456")));
}
