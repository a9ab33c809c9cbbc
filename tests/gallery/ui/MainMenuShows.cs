using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The screens of the menus as the program opens them.</summary>
static class MainMenuShows
{
    [Showcase("menu-boards", At = [1.5])]
    static void Boards(SceneObject root)
    {
        var stage = new Stage(root).Serve();
        var context = stage.Context;
        context.Add<IItemsDataProvider>(() => new ActivatedSkinItemsDataProvider(context), "ActivatedSkinItemsProvider");
        context.AddSingle<ItemManagerActivator<MapDefinition>>(() =>
            new MapActivatedManager(context, root.World.Assets.Load<MapCollection>("MapCollection")!)
        );
        context.AddSingle<ISelectedItemsProvider>(() => new SelectedMapPresetProvider("map_01_02"), "SelectedMapProvider");
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndMapSelection);
    }

    [Showcase("menu-main", At = [1.5])]
    static void MainMenu(SceneObject root)
    {
        var stage = new Stage(root);
        stage.Serve();
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndMainMenu);
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndTopPanel);
    }
}
