/*
 * Shows chests on a shelf that scrolls sideways and all other items in a grid below, or a page
 * with a shop button when there is neither. Build creates the parts, the controller then sets the
 * button actions and OfferShop, and Show fills both lists. The first Show initiates the lists, and
 * later ones only change their contents. OnDestroy disposes them.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Chests stand in front, since they still want to be opened. Below them lies everything else. Whoever has nothing sees no shelves, but
/// the way to the shop.
/// </summary>
public sealed class UIPlayerInventoryView : UIAnimatedWindowView
{
    /// <summary>
    /// The shelf leaves room on its right for the two square buttons and a gutter.
    /// </summary>
    const float DoorSize = 170,
        ShelfTop = 164,
        ShelfWidth = 1864 - DoorSize - Space.Gutter;

    const int Columns = 11;

    readonly DynamicScroll<InventoryStack, InventoryLootboxView> _lootboxes = new();
    readonly DynamicScroll<InventoryStack, InventoryItemView> _items = new() { Columns = Columns };
    DynamicScrollRect _shelf = null!,
        _list = null!;
    SceneObject _noLootboxes = null!,
        _shelves = null!,
        _nothing = null!;
    /// <summary>
    /// The button on the empty page and the one in the item list's placeholder, which serves a
    /// player who has chests but no items. OfferShop treats both alike.
    /// </summary>
    TileButton[] _shops = [];

    public TileButton History { get; private set; } = null!;

    /// <summary>Tells where chests come from.</summary>
    public TileButton MoreLootboxes { get; private set; } = null!;

    public void OfferShop(Action? open)
    {
        foreach (var shop in _shops)
        {
            shop.Object.Active = open != null;
            // Set replaces the earlier action. Without a shop the buttons are hidden and get an
            // action that does nothing, so no old one stays behind.
            shop.Clicked.Set(open ?? (static () => { }));
        }
    }

    public void Show(IReadOnlyList<InventoryStack> lootboxes, IReadOnlyList<InventoryStack> items)
    {
        _noLootboxes.Active = lootboxes.Count == 0;
        // Having no chests only brings up the panel in the shelf's place. With no items either,
        // all shelves are hidden, and that panel with them, as it is their child.
        _nothing.Active = lootboxes.Count + items.Count == 0;
        _shelves.Active = !_nothing.Active;
        // No pool means the lists were never initiated. Both are initiated together, so asking one
        // is enough; keep it so, or ChangeList could meet a list that isn't ready.
        if (_items.ObjectPool == null)
        {
            _lootboxes.Initiate(_shelf, lootboxes, 0, new Template(nameof(InventoryLootboxView), InventoryLootboxView.Build));
            _items.Initiate(_list, items, 0, new Template(nameof(InventoryItemView), InventoryItemView.Build));
            return;
        }
        _lootboxes.ChangeList(lootboxes, -1);
        _items.ChangeList(items, -1);
    }

    protected override void OnDestroy()
    {
        _lootboxes.Dispose();
        _items.Dispose();
        base.OnDestroy();
    }

    [Template(WindowNames.UIPlayerInventoryView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIPlayerInventoryView>().Center();
        root.Add<Entrance>();
        var shelves = view._shelves = root.AddRect("Shelves");
        shelves.Rect.Fill();
        // 164 + 360 = 524, the lower edge of the chest tiles. The lower button and the item panel
        // are placed from it.
        float bottom = ShelfTop + InventoryLootboxView.Height;
        view._noLootboxes = Kit.Panel(shelves).Place(Space.Screen, ShelfTop, ShelfWidth, InventoryLootboxView.Height).Object;
        Kit.Placeholder(view._noLootboxes, Locales.GameUI.InventoryTxtNoChests, Emoji.Key).ShowEmpty(true);
        // Lists cut what looks out of them, and tiles have shadows.
        var shelf = shelves.AddRect("Shelf").Add<DynamicScrollRect>();
        // The clip area is wider than the tiles on purpose. It starts at 164 - 44 = 120 for the
        // chests that rise above their tiles, and is 428 high: 404 for a view and 24 for the
        // shadow. It begins at the screen's left edge, and the row's padding brings the first
        // chest back in line with the panel.
        view._shelf = shelf.Place(
            0,
            ShelfTop - InventoryLootboxView.Above,
            Space.Screen + ShelfWidth,
            bottom - ShelfTop + InventoryLootboxView.Above + 24
        );
        shelf.Vertical = false;
        shelf.Viewport = shelf.Object.AddRect("Viewport").Rect.Fill();
        shelf.Viewport.Object.Add<RectClip>();
        var content = shelf.Viewport.Object.AddRect("Content");
        shelf.Content = content.Rect;
        var row = content.Add<RowLayout>();
        (row.Spacing, row.Padding) = (Space.Gutter, new Padding(Space.Screen, 0, Space.Gutter, 24));

        // Both buttons hang on the root, not on the shelves, so they stay when the inventory is
        // empty. They line up with the top and bottom of the chest tiles: the first covers 164 to
        // 334, the second 354 to 524.
        view.History = Kit.ArtButton(root, Emoji.Ledger, Locales.GameUI.ProfileTxtBalanceHistory)
            .Place(1892 - DoorSize, ShelfTop, DoorSize, DoorSize);
        view.MoreLootboxes = Kit.ArtButton(root, Emoji.WorldMap, Locales.GameUI.InventoryBtnMoreChests)
            .Place(1892 - DoorSize, bottom - DoorSize, DoorSize, DoorSize);

        var ground = Kit.Hollow(Kit.Panel(shelves).Place(Space.Screen, bottom + 24, 1864, 504).Object, Radius.Button)
            .Fill(20, 20, 20, 28)
            .Object;
        view._list = Kit.Scroll<DynamicScrollRect>(ground, Space.Hair).Fill();
        view._list.Content!.Object.Get<ColumnLayout>()!.Padding = new Padding(Space.Gutter, 20);
        view._items.Placeholder = Kit.Placeholder(ground, Locales.GameUI.InventoryTxtEmpty, Emoji.Package);
        view._nothing = root.AddRect("Nothing");
        view._nothing.Rect.Fill();
        PierLook.Add(view._nothing, Canvas.ReferenceWidth / 2, 610, 640);
        Kit.Art(view._nothing, Emoji.Package, 380).At(.5f, 0, 0, 256);
        Kit.Text(view._nothing, TextStyle.Title, Locales.GameUI.InventoryTxtEmpty)
            .OnWater()
            .Aligned(Alignment.Center)
            .At(.5f, 0, 0, 800, 1400, 54);
        var shop = Kit.Button(view._nothing, Glaze.Sun, Locales.GameUI.MainmenuBtnStore).At(.5f, 0, 0, 890, 400, 112);
        // Taken together only now, because the second button comes from the placeholder made
        // above. OfferShop before this would find an empty array.
        view._shops = [shop, view._items.Placeholder.Offer(Glaze.Sea, Locales.GameUI.MainmenuBtnStore)];
    }
}
