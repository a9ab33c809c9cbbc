/*
 * Shows the map editor in a running game: empty, with a cell picked, with a wonder or card tab
 * open, and the windows around it for loading, publishing, rules and tournaments. A showcase hands
 * Company.Open a script of steps for game 0. Most scripts begin with Open, which goes from the
 * main menu through the choice of a theme, then wait and use Pick to touch a cell on the board.
 * OpenCell joins these for the showcases that differ just in cell and theme, and Steps turns a
 * plain list into the enumerator that the company runs.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Boards of one's own under construction, in the whole game.</summary>
static class MapEditorShows
{
    [Showcase("editor-board", At = [6])]
    static void Whole(SceneObject root) => Company.Open(root, 1, static company => Open(company));

    [Showcase("editor-board-fantasy", At = [6])]
    static void Fantasy(SceneObject root) => Company.Open(root, 1, static company => Open(company, CellSkin.Fantasy));

    /// <summary>
    /// Stops at the window where Open would go on to choose a theme, so no board is made yet.
    /// </summary>
    [Showcase("editor-new", At = [6])]
    static void New(SceneObject root) => Company.Open(root, 1, static company => company.Press(0, EventSource.WndMainMenuMapEditor));

    /// <summary>A wonder's gift.</summary>
    [Showcase("editor-wonder", At = [9])]
    static void Wonder(SceneObject root) =>
        Company.Open(root, 1, static company =>
            Steps(
                Open(company),
                Wait.Seconds(1),
                Pick(company, 4),
                company.Press(0, "FantasyObelisk"),
                company.Press(0, "editor_cell_bonus_tab")
            )
        );

    /// <summary>
    /// The card has no name to press by, so the control is found by what it sits in: the first
    /// match is one with an EditCellCardView among its parents.
    /// </summary>
    [Showcase("editor-card", At = [9])]
    static void Card(SceneObject root) =>
        Company.Open(root, 1, static company =>
            Steps(
                Open(company),
                Wait.Seconds(1),
                Pick(company, 3),
                company.Press(0, static control => control.Object.GetInParents<EditCellCardView>() != null)
            )
        );

    /// <summary>
    /// Goes round the picking of a cell and shows the preview directly, for the second obelisk in
    /// the config, so the config needs at least two.
    /// </summary>
    [Showcase("editor-wonder-preview", At = [9])]
    static void WonderPreview(SceneObject root) =>
        Company.Open(root, 1, static company =>
            Steps(
                Open(company),
                company.Do(0, static game =>
                    game.LobbyUIManager.Show(new ObeliskPreview(game.World.Assets.Load<ObelisksConfig>("ObelisksConfig")!.Obelisks[1]))
                )
            )
        );

    [Showcase("editor-start", At = [8])]
    static void Start(SceneObject root) => OpenCell(root, 0);

    [Showcase("editor-city", At = [8])]
    static void City(SceneObject root) => OpenCell(root, 6);

    [Showcase("editor-room", At = [8])]
    static void Room(SceneObject root) => OpenCell(root, 4, CellSkin.Wonderland);

    [Showcase("editor-chance-fantasy", At = [8])]
    static void FantasyChance(SceneObject root) => OpenCell(root, 3, CellSkin.Fantasy);

    [Showcase("editor-resort", At = [8])]
    static void Resort(SceneObject root) => OpenCell(root, 11);

    [Showcase("editor-tax", At = [8])]
    static void Tax(SceneObject root) => OpenCell(root, 30);

    [Showcase("editor-island", At = [8])]
    static void Island(SceneObject root) => OpenCell(root, 8);

    [Showcase("editor-chance", At = [8])]
    static void Chance(SceneObject root) => OpenCell(root, 3);

    /// <summary>
    /// The boards are stored before the editor is opened, so that there is something in the list
    /// when loading is chosen.
    /// </summary>
    [Showcase("editor-boards", At = [14])]
    static void Boards(SceneObject root) =>
        Company.Open(root, 1, static company =>
            Steps(
                LobbyShows.StoreBoards(company),
                company.Press(0, EventSource.WndMainMenuMapEditor),
                company.Press(0, "editor_choose_txt_load")
            )
        );

    /// <summary>
    /// Reads slot 0, which has to be filled by then; hence StoreBoards comes first and the slot is
    /// looked up inside the step.
    /// </summary>
    [Showcase("editor-publish", At = [14])]
    static void Publish(SceneObject root) =>
        Company.Open(root, 1, static company =>
            Steps(
                LobbyShows.StoreBoards(company),
                company.Do(0, static game => game.LobbyUIManager.Show(new MapToPublish(game.UserMapManager.MapSlots[0])))
            )
        );

    [Showcase("editor-tournament", At = [6])]
    static void Tournament(SceneObject root) =>
        Company.Open(root, 1, static company =>
            company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDevTournamentMapEditor))
        );

    [Showcase("editor-rules", At = [8])]
    static void Rules(SceneObject root) =>
        Company.Open(root, 1, static company => Steps(Open(company), company.Press(0, "quick_settings_txt_header")));

    /// <summary>
    /// The lambda can't be static, as it captures the cell and the theme. The wait of a second
    /// between Open and Pick gives the board time before its cells are looked for.
    /// </summary>
    static void OpenCell(SceneObject root, int cell, CellSkin theme = CellSkin.Classic) =>
        Company.Open(root, 1, company => Steps(Open(company, theme), Wait.Seconds(1), Pick(company, cell)));

    /// <summary>
    /// Ends with the board of the chosen theme on the screen. As an iterator it does nothing until
    /// the company takes its first step.
    /// </summary>
    static IEnumerator Open(Company company, CellSkin theme = CellSkin.Classic)
    {
        yield return company.Press(0, EventSource.WndMainMenuMapEditor);
        // The theme's number is compared with the place of the choice among its siblings, so the
        // choices must stand in the order of CellSkin. Being a Choice is asked too, since other
        // controls can have the same index.
        yield return company.Press(0, control => control is Choice && control.Object.SiblingIndex == (int)theme);
        yield return Wait.Seconds(.5f);
    }

    /// <summary>By a press on the board, as players do it.</summary>
    static Wait Pick(Company company, int cell) => company.Do(0, game =>
        {
            // Cells are counted from zero in the order in which the scene yields them, so 3 takes
            // the fourth CellView. ElementAt throws if there are fewer.
            var cells = game.World.Scenes.Top.SelectMany(top => top.GetAllInChildren<CellView>());
            var pixel = game.World.Camera.ToScreen(cells.ElementAt(cell).Position);
            // Both ends of the touch share finger 1 and one pixel, which makes it a tap and not a
            // drag.
            game.World.Input.Touches.Begin(1, pixel);
            game.World.Input.Touches.End(1, pixel);
        });

    /// <summary>
    /// The arguments are all evaluated before the first step is taken, so whatever depends on an
    /// earlier step has to sit inside a lambda or an iterator such as Open.
    /// </summary>
    static IEnumerator Steps(params object[] steps) => steps.GetEnumerator();
}
