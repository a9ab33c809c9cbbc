using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pages of options.</summary>
public sealed partial class UIOptionsWindow : UIWindowCommonView
{
    public const float ColumnWidth = 636;

    const float SecondColumn = 660;

    Tabs _tabs = null!;
    SceneObject _rebind = null!;

    /// <summary>Covers all options while a key is awaited.</summary>
    public bool IsWaitingForKey
    {
        set => _rebind.Active = value;
    }

    public SceneObject AddPage(Phrase name) => _tabs.AddPage(name);

    /// <summary>Makes room for options that belong together: below those before, in the left half of a page or in the right one.</summary>
    public static SceneObject AddGroup(SceneObject page, bool isRight = false)
    {
        var group = Kit.Hollow(ColumnOf(page, isRight), Radius.Button).Object;
        group.Add<ColumnLayout>().Padding = new Padding(Space.Normal);
        return group;
    }

    /// <summary>One half of a page, in which its groups stand.</summary>
    public static SceneObject ColumnOf(SceneObject page, bool isRight)
    {
        string name = isRight ? "Right" : "Left";
        if (page.Child(name) is { } column)
            return column;
        column = page.AddRect(name);
        column.Rect.Place(isRight ? SecondColumn : 0, 0, ColumnWidth, 628);
        var groups = column.Add<ColumnLayout>();
        (groups.Spacing, groups.StretchesWidth) = (Space.Gutter, true);
        return column;
    }
}
