using Mercavia.Engine;

namespace Mercavia;

partial class UIOptionsWindow
{
    [Template(WindowNames.UIOptionsWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIOptionsWindow>();
        view._tabs = Kit.Tabs(view.Frame(Locales.GameUI.OptionsTxtHeader, 1360, 884).Body).Place(0, 0, 1296, 72);
    }
}
