using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The screens of the menus as the program opens them.</summary>
static class MainMenuShows
{
    [Showcase("menu-main", At = [1.5])]
    static void MainMenu(SceneObject root)
    {
        var stage = new Stage(root);
        stage.Serve();
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndMainMenu);
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndTopPanel);
    }
}
