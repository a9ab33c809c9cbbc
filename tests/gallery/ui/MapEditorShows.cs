using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Boards of one's own under construction, in the whole game.</summary>
static class MapEditorShows
{
    [Showcase("editor", At = [6])]
    static void Whole(SceneObject root) => Company.Open(root, 1, static company => Open(company));

    [Showcase("editor-city", At = [8])]
    static void City(SceneObject root) => OpenCell(root, 6);

    [Showcase("editor-resort", At = [8])]
    static void Resort(SceneObject root) => OpenCell(root, 11);

    [Showcase("editor-tax", At = [8])]
    static void Tax(SceneObject root) => OpenCell(root, 30);

    [Showcase("editor-island", At = [8])]
    static void Island(SceneObject root) => OpenCell(root, 8);

    [Showcase("editor-chance", At = [8])]
    static void Chance(SceneObject root) => OpenCell(root, 3);

    static void OpenCell(SceneObject root, int cell) =>
        Company.Open(root, 1, company => Steps(Open(company), Wait.Seconds(1), Pick(company, cell)));

    static IEnumerator Open(Company company)
    {
        yield return company.Press(0, EventSource.WndMainMenuMapEditor);
        yield return Wait.Until(() => company[0].Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndMapEditor));
    }

    /// <summary>By a press on the board, as players do it.</summary>
    static Wait Pick(Company company, int cell) => company.Do(0, game =>
        {
            var cells = game.World.Scenes.Top.SelectMany(top => top.GetAllInChildren<CellView>());
            game.World.Input.Touches.Begin(1, game.World.Camera.ToScreen(cells.ElementAt(cell).Position));
        });

    static IEnumerator Steps(params object[] steps) => steps.GetEnumerator();
}
