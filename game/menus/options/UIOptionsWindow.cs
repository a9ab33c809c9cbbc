using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pages of options.</summary>
public sealed partial class UIOptionsWindow : UIWindowCommonView
{
    const float ColumnWidth = 612,
        SecondColumn = 684;

    Tabs _tabs = null!;
    SceneObject _rebind = null!;

    /// <summary>Covers all options while a key is awaited.</summary>
    public bool IsWaitingForKey
    {
        set => _rebind.Active = value;
    }

    public SceneObject AddPage(Phrase name) => _tabs.AddPage(name);

    /// <summary>Makes room for options under one another, in the left half of a page or in the right one.</summary>
    public static SceneObject AddColumn(SceneObject page, bool isRight = false)
    {
        var column = page.AddRect("Lines");
        column.Rect.Place(isRight ? SecondColumn : 0, 0, ColumnWidth, 600);
        return column;
    }
}
