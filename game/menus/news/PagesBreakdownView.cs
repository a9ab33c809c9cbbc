/*
 * Keeps a row of dots in step with a set of pages. CreateItems builds the row and ends by marking
 * the first page, and SetActivePageItem recolours it whenever another page comes up.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A dot for each page, that of the page on screen in colour.</summary>
public sealed class PagesBreakdownView : Component
{
    const float Dot = 20;

    readonly List<Surface> _pagesBreakdownItems = [];

    public void CreateItems(int count)
    {
        foreach (var dot in _pagesBreakdownItems)
            dot.Object.Destroy();
        // Destroyed dots must leave the list too, or the next recolouring would still reach them.
        _pagesBreakdownItems.Clear();
        // One page needs no way to others.
        for (int i = 0; i < count && count > 1; i++)
            _pagesBreakdownItems.Add(Kit.Surface(Object, null!).Sized(Dot, Dot));
        SetActivePageItem(0);
    }

    public void SetActivePageItem(int index)
    {
        // Each dot gets a new look, so an index that has no dot simply leaves none coloured.
        foreach (var (i, dot) in _pagesBreakdownItems.Index())
            dot.Look = new PlateLook(i == index ? Glaze.Sea.Base : Paper.Line, Dot / 2);
    }

    public static PagesBreakdownView Add(SceneObject parent)
    {
        var view = parent.AddRect("Pages").Add<PagesBreakdownView>();
        var row = view.Object.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, 16);
        return view;
    }
}
