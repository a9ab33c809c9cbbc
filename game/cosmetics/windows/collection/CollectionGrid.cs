using Mercavia.Engine;

namespace Mercavia;

/// <summary>How large the tiles of a collection are, and how many stand side by side.</summary>
public readonly record struct TileShape(int Columns, float Width, float Height)
{
    public static readonly TileShape Usual = new(7, 146, 136);
}

/// <summary>
/// A sheet of paper with all items of a collection, of which only those in view have tiles. Over them stand its name, what the player has of
/// them, and on request a switch for his own and a door to the filters.
/// </summary>
public sealed class CollectionGrid : Component
{
    const float Margin = 24,
        Head = 102;

    DynamicScroll<IAggregatedItemInfo, ItemView>? _list;
    DynamicScrollRect _scroll = null!;
    Placeholder _placeholder = null!;
    TileShape _shape;
    Text _count = null!;
    Toggle? _onlyMine;
    TileButton? _filters;

    /// <inheritdoc cref="ItemView.Pick"/>
    public Action<IAggregatedItemInfo>? Pick { get; set; }

    /// <inheritdoc cref="ItemView.OnInfoButtonClick"/>
    public Action<IAggregatedItemInfo>? OnInfoButtonClick { get; set; }

    /// <inheritdoc cref="ItemView.Try"/>
    public Action<IAggregatedItemInfo>? Try { get; set; }

    /// <summary>Takes back whatever hides items.</summary>
    public Action? ShowAll { get; set; }

    public bool ShowOnlyAvailableItems
    {
        get => _onlyMine is { IsOn: true };
        set => _onlyMine?.SetSilently(value);
    }

    public void BindUIElements(IUIBinder binder, int id)
    {
        _onlyMine.BindSource(binder, EventSource.ShowAvailableItems, id);
        _filters.BindSource(binder, EventSource.WndShowFiltersBtn, id);
    }

    /// <summary>Shows items in place of those before.</summary>
    public void Show(IReadOnlyList<IAggregatedItemInfo> items)
    {
        if (_list != null)
        {
            _list.ChangeList(items, -1);
            return;
        }
        _list = new DynamicScroll<IAggregatedItemInfo, ItemView> { Columns = _shape.Columns, Placeholder = _placeholder };
        _list.Initiate(_scroll, items, 0, new Template("Item", BuildTile));
    }

    /// <summary>Follows what changed about the items.</summary>
    public void Refresh()
    {
        foreach (var tile in _list!.ObjectPool.GetAllWithState(inUse: true))
            tile.UpdateState();
    }

    /// <summary>Says how many of all the player has.</summary>
    public void ShowCount(int owned, int all) => _count.Content = $"{Formatter.FormatInt(owned)}/{Formatter.FormatInt(all)}";

    /// <summary>Reminds of it that some styles are hidden.</summary>
    public void ShowFiltered(bool isFiltered) => _filters?.Glaze = isFiltered ? Glaze.Sea : Glaze.Shell;

    void BuildTile(SceneObject root)
    {
        var tile = ItemView.Build(root, _shape.Width, _shape.Height);
        (tile.Pick, tile.OnInfoButtonClick, tile.Try) = (Pick, OnInfoButtonClick, Try);
    }

    /// <param name="onlyMine">Names the switch for what the player has; without it there is none.</param>
    /// <param name="hasFilters">There is a door to them.</param>
    public static CollectionGrid Add(SceneObject parent, TileShape shape, Phrase name, Phrase onlyMine = default, bool hasFilters = false)
    {
        var grid = Kit.Panel(parent).Object.Add<CollectionGrid>();
        grid._shape = shape;
        // First, since the focus begins there.
        var ground = Kit.Hollow(grid.Object, Radius.Button).Fill(Margin, Head, Margin, Margin + Space.Tight).Object;
        grid._scroll = Kit.Scroll<DynamicScrollRect>(ground, Space.Hair).Fill();
        grid._scroll.Content!.Object.Get<ColumnLayout>()!.Padding = new Padding(Space.Normal);
        grid._placeholder = Kit.Placeholder(ground, new LocaleKey("collection_txt_nothing"), Emoji.Telescope);
        grid._placeholder.Offer(Glaze.Sea, Locales.GameSkins.SkinsTxtFilterShow).Clicked.Add(() => grid.ShowAll?.Invoke());
        var left = grid.AddLine(Alignment.Left);
        Kit.Heading(left, name);
        grid._count = Kit.Label(left);
        var right = grid.AddLine(Alignment.Right);
        if (!onlyMine.IsEmpty)
        {
            Kit.Label(right, onlyMine);
            grid._onlyMine = Kit.Toggle(right);
        }
        if (hasFilters)
            grid._filters = Kit.Button(right, Glaze.Shell, Locales.GameSkins.SkinsTxtFilterHeader, Symbol.FunnelFill).Sized(208, 68);
        return grid;
    }

    SceneObject AddLine(Alignment side)
    {
        var line = Object.AddRect("Line");
        line.Rect.Fill(Space.Wide, 0, Margin + Space.Hair, 0);
        (line.Rect.AnchorMin, line.Rect.OffsetMin) = (new(0, 1), new(Space.Wide, -Head));
        var row = line.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (side, Space.Normal);
        return line;
    }
}
