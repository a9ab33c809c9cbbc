using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads to one counter of the shop. Without it the shop opens at the first one.</summary>
/// <param name="Store">Its window.</param>
public sealed record ShopVisit(LogicAtomWindowLobby Store) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndStore;
}

/// <summary>
/// The shop, with a counter for each store that the game has. The stores are windows of their own: opened by its id, one comes to its
/// counter while the player looks at the shop, and over whatever he looks at elsewhere.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndStore)]
public sealed class UIStoreController(IContext context) : Window<LogicAtomWindowLobby>(context)
{
    UIStore _view = null!;
    IShopStore[] _stores = [];

    /// <summary>The player chooses a counter: its store comes there, whatever lies over the shop.</summary>
    bool _isChoosing;

    /// <param name="args">A <see cref="ShopVisit"/>, or nothing.</param>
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
        int first = args is [ShopVisit visit] ? Array.FindIndex(_stores, store => store.TypeWindow == visit.Store) : 0;
        _view.Show([.. _stores.Select(store => store.Counter)], Math.Max(0, first), Open);
    }

    void Open(int counter)
    {
        _isChoosing = true;
        LobbyUIManager.ShowWindow(_stores[counter].TypeWindow);
        _isChoosing = false;
    }

    /// <summary>Clears the place below the counters for a store. Null while something else is seen.</summary>
    public SceneObject? MakeRoom(IShopStore store)
    {
        if (!IsVisible || !_isChoosing && LobbyUIManager.IsCovered(this))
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
