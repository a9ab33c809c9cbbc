/*
 * Draws one row of the item list: date, time, the item's tile and name, and a pill with the
 * reason. Build creates the parts with empty looks, and UpdateScrollObject fills them from a
 * change paired with its Thing.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>An item that came or went.</summary>
public sealed class UIItemBalanceHistoryEntryView : DynamicScrollObject<(ItemChange Change, Thing Thing)>
{
    /// <summary>
    /// The tile starts at 284 - 10 = 274 and ends at 338, which leaves 14 before the name at 352.
    /// Change TileSize and the 68 together.
    /// </summary>
    const float TileSize = 64,
        NameColumn = HistoryRow.ThirdColumn + 68,
        ChangeWidth = 250,
        ChangeMargin = 14;

    Text _date = null!,
        _time = null!,
        _name = null!;
    Surface _tile = null!;
    Art _picture = null!;
    ChangePill _change = null!;

    public override void UpdateScrollObject((ItemChange Change, Thing Thing) item, int index)
    {
        var (change, thing) = item;
        HistoryRow.Show(_date, _time, change.Date);
        _tile.Look = new TileLook(thing.Glaze, Radius.Field, Edge.Small, Gloss: false, Shadow: false);
        _picture.LatePicture = thing.Picture;
        // A thing without a story gets an empty name, which also wipes the name left by the row's
        // last item.
        _name.Content = thing.Story?.Invoke().Name ?? "";
        // Unpacking is asked about first, whatever IsReceived says: such an item has left the
        // inventory but isn't lost, so it gets the tick and not a loss or gain arrow.
        if (ChangeReasons.IsUnpacked(change))
            _change.ShowKept(ChangeReasons.Say(change));
        else
            _change.Show(change.IsReceived, ChangeReasons.Say(change));
    }

    public static void Build(SceneObject root)
    {
        var row = root.Add<UIItemBalanceHistoryEntryView>();
        (row._date, row._time) = HistoryRow.Build(root);
        row._tile = Kit.Surface(root, new PlateLook(default)).At(0, .5f, HistoryRow.ThirdColumn - 10, 0, TileSize, TileSize);
        row._picture = Kit.Art(row._tile.Object, default, 52).At(.5f, .5f, 0, -2);
        row._picture.Shadow = null;
        row._name = Kit.Text(root, TextStyle.Strong).Beside().Fill(NameColumn, 0, ChangeMargin + ChangeWidth + Space.Small, 0);
        row._change = ChangePill.Add(root).At(1, .5f, -ChangeMargin, 0, ChangeWidth, 50);
    }
}
