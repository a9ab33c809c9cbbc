using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pages of options.</summary>
public sealed partial class UIOptionsWindow : UIWindowCommonView
{
    Tabs _tabs = null!;

    /// <summary>Adds a page and gives its left half, where options stand under one another.</summary>
    public SceneObject AddPage(Phrase name)
    {
        var lines = AddSheet(name).AddRect("Lines");
        lines.Rect.Place(0, 0, 612, 600);
        return lines;
    }

    /// <summary>Adds a page for whoever fills it all.</summary>
    public SceneObject AddSheet(Phrase name) => _tabs.AddPage(name);
}
