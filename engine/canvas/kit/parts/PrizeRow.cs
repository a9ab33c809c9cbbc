/*
 * Gives each prize a tile as wide as .85 of the row's height, so the base class can reckon what
 * fits before tiles exist. Each arranging calls Put from place 0 upwards, then HideFrom, then
 * PutRest; tiles left over are hidden and kept for later.
 */
namespace Mercavia.Engine;

/// <inheritdoc cref="PrizeLine"/>
public sealed class PrizeRow : PrizeLine
{
    /// <summary>Width of a tile for its height.</summary>
    const float Shape = .85f;

    readonly List<Item> _tiles = [];
    Surface? _rest;

    /// <summary>Those that can be seen.</summary>
    public IEnumerable<Item> Tiles => _tiles.Where(tile => tile.Object.Active);

    protected override float WidthOf(Thing thing) => Rect.Height * Shape;

    protected override float WidthOfRest => Rect.Height * Shape;

    protected override Component Put(int place, Thing thing)
    {
        // Places must come in order without gaps: one past the end adds a tile, one further would
        // be out of range.
        if (place == _tiles.Count)
            _tiles.Add(Kit.Item(Object, thing));
        else if (_tiles[place].Thing != thing)
            _tiles[place].Show(thing);
        _tiles[place].Object.Active = true;
        return _tiles[place];
    }

    protected override void HideFrom(int place)
    {
        foreach (var tile in _tiles.Skip(place))
            tile.Object.Active = false;
    }

    protected override Component? PutRest(string? count)
    {
        if (_rest == null && count != null)
        {
            _rest = Kit.Surface(Object, new TileLook(Glaze.Shell, Radius.Button, Edge.Large, Gloss: false));
            Kit.Text(_rest.Object, TextStyle.Name).On(Glaze.Shell).Aligned(Alignment.Center).Fill(6, 0, 6, Edge.Large);
        }
        _rest?.Object.Active = count != null;
        // Without a count the surface has just been hidden, so the search must include hidden
        // objects.
        _rest?.Object.GetInChildren<Text>(alsoHidden: true)!.Content = count ?? "";
        return count == null ? null : _rest;
    }
}
