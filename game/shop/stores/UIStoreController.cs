using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The shop, with a counter for each store that the game has. The stores are windows of their own: opened by its id, one comes to its
/// counter while the player looks at the shop, and over whatever he looks at elsewhere.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndStore)]
public sealed class UIStoreController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    UIStore _view = null!;
    IShopStore[] _stores = [];

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _stores =
        [
            .. Enum.GetValues<LogicAtomWindowLobby>()
                .Select(LobbyUIManager.GetWindow)
                .OfType<IShopStore>()
                .OrderBy(store => store.Counter.Place),
        ];
        CloseStores();
        AtClose(CloseStores);
        _view = CreateView<UIStore>(binder, WindowNames.UIStore, GUILayer.Windows);
        _view.Show([.. _stores.Select(store => store.Counter)], counter => LobbyUIManager.ShowWindow(_stores[counter].TypeWindow));
    }

    /// <summary>Clears the place below the counters for a store. Null while something else is seen.</summary>
    public SceneObject? MakeRoom(IShopStore store)
    {
        if (!IsVisible || LobbyUIManager.OpenedWindows.Any(static window => window.InputOrder > 0))
            return null;
        CloseStores();
        return _view.Choose(Array.IndexOf(_stores, store));
    }

    void CloseStores()
    {
        foreach (var store in _stores)
            if (store.IsActiveView)
                LobbyUIManager.CloseWindow(store.TypeWindow);
    }
}
