using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The day's chests play on the stage, small things lie on the counter below, and then come the pieces that the player lacks; on the right is
/// the box office.
/// </summary>
public sealed class UICinemaStoreView : UIItemsStoreView
{
    const float Width = 1300,
        StageHeight = 440;

    const int Columns = 7;

    readonly List<CinemaGood> _small = [],
        _pieces = [];
    SceneObject _goods = null!,
        _counter = null!,
        _missing = null!,
        _shelf = null!;

    public IReadOnlyList<CinemaChest> Chests { get; private set; } = [];

    public BoxOffice Office { get; private set; } = null!;

    /// <summary>What the player can pay missing pieces with.</summary>
    public Purse Stardust { get; private set; } = null!;

    /// <summary>Makes room for so many things. They stay where they were, so that the focus does, too.</summary>
    public (IReadOnlyList<CinemaGood> Small, IReadOnlyList<CinemaGood> Pieces) Arrange(int small, int pieces)
    {
        _goods.Active = true;
        _missing.Active = _shelf.Active = pieces > 0;
        return (Fit(_small, _counter, small), Fit(_pieces, _shelf, pieces));
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        Office.Get.BindSource(binder, EventSource.WndCinemaStoreGetTicket, id);
    }

    static List<CinemaGood> Fit(List<CinemaGood> goods, SceneObject place, int count)
    {
        while (goods.Count < count)
            goods.Add(CinemaGood.Add(place));
        foreach (var (i, good) in goods.Index())
            good.Object.Active = i < count;
        return goods;
    }

    [Template(WindowNames.UICinemaStoreView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UICinemaStoreView>();
        var goods = view.Lay();
        // Its bar stands between the goods and the box office.
        var scroll = Kit.Scroll(goods, Space.Normal).Place(14, 224, 1343, 856);
        view._goods = scroll.Object;
        view._goods.Active = false;
        var list = scroll.Content!.Object;
        var column = list.Get<ColumnLayout>()!;
        (column.StretchesWidth, column.Alignment, column.Padding) = (
            false,
            Alignment.UpperLeft,
            new Padding(14, Space.Normal, 0, Space.Screen)
        );

        var stage = Kit.Surface(list, new StageLook()).Sized(Width, StageHeight).Object;
        view.Chests = [.. Enumerable.Range(0, 3).Select(i => CinemaChest.Add(stage, i == 1 ? 310 : 270).Place(470 + (i - 1) * 392, 0))];
        view._counter = AddGrid(list);
        view._missing = list.AddRect("Missing");
        view._missing.Rect.Size = new(Width, 64);
        Plates.AddName(view._missing, Locales.GameUI.StorecinemaTxtMissing, 460).Object.Parent!.Rect.Place(0, 6, 460, 52);
        view.Stardust = Purse.Add(view._missing, (VirtualCurrency.Stardust.ID, Emoji.Sparkles)).At(1, 0, 0, 5, 0, 54);
        view.Stardust.ShowPlus(false);
        view._shelf = AddGrid(list);
        view.Office = BoxOffice.Add(goods).Place(1352, 160);
    }

    static SceneObject AddGrid(SceneObject list)
    {
        var grid = list.AddRect("Grid");
        var layout = grid.Add<GridLayout>();
        (layout.CellSize, layout.Spacing, layout.Columns) = (new(CinemaGood.Width, CinemaGood.Height), new(Space.Normal), Columns);
        grid.Add<SizeFitter>().FitsHeight = true;
        grid.Rect.Size = new(Width, CinemaGood.Height);
        return grid;
    }
}
