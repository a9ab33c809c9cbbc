/*
 * Tries out the way back through stacked screens, with three plain windows in place of the game's
 * own. Stack registers them under real lobby keys, lets a ScreenManager follow what is shown, and
 * wires a title and a button to it. Timers then open two more screens and click the button twice,
 * each step falling between two pictures.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Screens over one another, and the way back.</summary>
static class StackShows
{
    /// <summary>Some screen: a sheet with a picture.</summary>
    sealed class Screen(IContext context, string art) : Window<LogicAtomWindowLobby>(context)
    {
        sealed class View : BaseView;

        /// <summary>
        /// The template is built in code: it fills the layer, carries the View component that
        /// CreateView is asked for, and draws the named picture on a panel.
        /// </summary>
        public override void Initialize(IUIBinder binder, params object?[] args) => CreateView<View>(binder, new Template("Screen", root =>
                {
                    root.Rect.Fill();
                    root.Add<View>();
                    Kit.Art(Kit.Panel(root).Fill(Space.Screen, 116, Space.Screen, Space.Screen).Object, Picture.Named(art), 420)
                        .At(.5f, .5f);
                }), UIRoot.GuiLayerHolder.GetLayer(GUILayer.Windows)!.Transform.Object);
    }

    /// <summary>A lobby, the profile over it, the shop over that, and back twice.</summary>
    [Showcase("screens", At = [.1, .3, .5, .7, .9])]
    static void Stack(SceneObject root)
    {
        // Without the game's windows the three keys below are free for the sample screens.
        var stage = new Stage(root, hasWindows: false);
        var windows = stage.Windows;
        windows.AddWindow(LogicAtomWindowLobby.WndTournamentMatch, new Screen(stage.Context, "game-die"));
        windows.AddWindow(LogicAtomWindowLobby.WndPlayerProfile, new Screen(stage.Context, "panda"));
        windows.AddWindow(LogicAtomWindowLobby.WndStore, new Screen(stage.Context, "shopping-bags"));
        var screens = new ScreenManager(stage.Context);

        var panel = stage.Context.Get<IUIRoot>()!.GuiLayerHolder.GetLayer(GUILayer.TopPanel)!.Transform.Object;
        var title = Kit.Title(panel).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 36, 800, 60);
        var away = Kit.IconButton(panel, Glaze.Shell, Symbol.HouseFill, 76).Place(Space.Screen, 20);
        away.Clicked.Add(screens.BackNavigation);
        // Subscribed before the first window is shown, so that the title and the icon follow from
        // the first screen on.
        screens.ScreenChanged += (key, button) =>
        {
            title.Translate(key);
            away.Icon.Picture = button == ButtonState.Back ? Symbol.CaretLeftBold : Symbol.HouseFill;
        };
        windows.ShowWindow(LogicAtomWindowLobby.WndTournamentMatch);
        stage.After(.2, () => windows.ShowWindow(LogicAtomWindowLobby.WndPlayerProfile));
        stage.After(.4, () => windows.ShowWindow(LogicAtomWindowLobby.WndStore));
        // The way back goes through the button itself, so its wiring to BackNavigation is tried as
        // well.
        stage.After(.6, away.Click);
        stage.After(.8, away.Click);
    }
}
