using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a cell brings, on a tag beside it.</summary>
public sealed class UISellCellPricelist : Component
{
    const float Width = 174;

    CellTag _tag = null!;
    Text _price = null!;
    SceneObject _tick = null!,
        _free = null!;

    /// <summary>The cell is to be sold.</summary>
    public bool IsOn
    {
        get;
        set
        {
            field = value;
            (_tick.Active, _free.Active) = (value, !value);
            _tag.Glaze = value ? Glaze.Leaf : Glaze.Shell;
            _price.On(_tag.Glaze);
        }
    }

    public static UISellCellPricelist Add(SceneObject parent, ICellView cell, int price)
    {
        // Else tags that make way for signs would cover those of their neighbours.
        cell.MakeRoomForPrice(true);
        var tag = CellTag.Add(parent, cell, Width);
        var list = tag.Object.Add<UISellCellPricelist>();
        list._tag = tag;
        list._tick = Kit.Tick(tag.Object, Glaze.Leaf).Place(10, 9).Object;
        list._free = Kit.Surface(tag.Object, new PlateLook(Paper.Hollow, 100, Paper.Edge, 2.5f)).Place(10, 9, 30, 30).Object;
        list._price = Kit.Text(tag.Object, TextStyle.Strong with { Weight = Weight.Black }, Formatter.FormatInt(price))
            .Aligned(Alignment.Center)
            .Fill(46, 0, 12, Edge.Small);
        list.IsOn = false;
        return list;
    }

    protected override void OnDestroy() => _tag.Cell.MakeRoomForPrice(false);
}
