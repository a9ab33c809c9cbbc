using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The windows of the menus.</summary>
static class MenuShows
{
    static void Options(SceneObject root, int tab)
    {
        var stage = new Stage(root);
        stage.Context.Add(static () => new Config());
        stage.Context.AddSingle(() => new Variables(stage.Context));
        VoiceShows.AddTo(stage.Context);
        stage.Windows.ShowWindow(LogicAtomWindowLobby.WndOptions, false);
        stage.Context.Get<IUIRoot>()!.GuiLayerHolder.GetLayer(GUILayer.ModalDialog)!.Transform.Object.GetInChildren<Tabs>()!.Selected = tab;
    }

    [Showcase("menu-options")]
    static void General(SceneObject root) => Options(root, 0);

    [Showcase("menu-options-picture")]
    static void Picture(SceneObject root) => Options(root, 1);

    [Showcase("menu-options-sound")]
    static void Sound(SceneObject root) => Options(root, 2);

    [Showcase("menu-options-voice", At = [1])]
    static void Voice(SceneObject root) => Options(root, 3);
}
