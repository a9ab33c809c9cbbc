/*
 * Builds the view of the options window: a frame with the tabs, and a veil with a note that stays
 * hidden until IsWaitingForKey shows it.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIOptionsWindow
{
    [Template(WindowNames.UIOptionsWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIOptionsWindow>();
        view._tabs = Kit.Tabs(view.Frame(Locales.GameUI.OptionsTxtHeader, 1360, 884).Body).Place(0, 0, 1296, 72);
        view._rebind = Kit.Veil(root).Object;
        var note = Kit.Panel(view._rebind).At(.5f, .5f, 0, 0, 700, 220).Object;
        Kit.Art(note, Emoji.Keyboard, 130).At(0, .5f, 40, 0);
        Kit.Heading(note, Locales.GameUI.OptionsTxtWaitingForInputMessage).Fill(200, 0, 40, 0);
        view._rebind.Active = false;
    }
}
