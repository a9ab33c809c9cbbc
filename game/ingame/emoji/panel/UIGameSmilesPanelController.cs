/*
 * Opens the emoji panel at the button named in the request and decides what a click on an emoji
 * does. An owned one is sent; for another the player is offered the first product that holds it,
 * if he may spend, and the purchase starts once he agrees and has enough. Both success and failure
 * lead to End, which takes the spinner away and reads ownership anew.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <param name="Button">Where the button stands that opens it, in the world.</param>
public sealed record EmojiPanel(Vector3 Button) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndHudSmilesPanel;
}

/// <summary>Lets a player show an emoji to all, or buy the pack that has it.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndHudSmilesPanel)]
public sealed class UIGameSmilesPanelController(IContext context, GameView match, HUDSmilesSender sender)
    : RequestWindow<LogicAtomWindowGameplay, EmojiPanel>(context)
{
    UIGameSmilesPanel _view = null!;

    IUILayersNavigationController? Navigation => InputProvider.Of(World).LayersNavigationController;

    protected override void Open(IUIBinder binder, EmojiPanel request)
    {
        _view = CreateView<UIGameSmilesPanel>(binder, WindowNames.UIHudSmilesPanel, GUILayer.TopWindows);
        _view.SetSmilesButtonPosition(request.Button);
        ShowOwned();
        Navigation?.MapActivated += OnMapActivated;
        // Taken off again, or the navigation would go on calling a closed window.
        AtClose(() => Navigation?.MapActivated -= OnMapActivated);
    }

    /// <summary>Whoever has taken up a pad now decides something in a window above the panel.</summary>
    void OnMapActivated(IActivatableSortingNavigation map)
    {
        // A map of the same order as the panel, or a lower one, leaves it open.
        if (map.NavigationOrder > _view.InputOrder)
            Close();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        // The number of the smile is also the id under which the view binds its button, so both
        // have to use the same cast.
        foreach (var smile in Enum.GetValues<Smile>())
            binder.BindAction(EventSource.WndGameHudSmileBtn, () => OnEmotionButtonClicked(smile), (int)smile);
    }

    void ShowOwned()
    {
        foreach (var smile in Enum.GetValues<Smile>())
            _view.ShowOwned(smile, Owns(smile));
    }

    /// <summary>
    /// Pack 0 belongs to everybody. Without a data provider the quantity is null, and null &gt; 0
    /// is false, so stickers then count as not owned.
    /// </summary>
    bool Owns(Smile smile) => SmileSpriteFactory.PackOf(smile) == 0 || ItemDataProvider?.GetItemsQuantity(ItemOf(smile)) > 0;

    /// <summary>
    /// The key both in the inventory and in a product's contents, so renaming a Smile changes what
    /// is looked up.
    /// </summary>
    static string ItemOf(Smile smile) => smile.ToString().ToLowerInvariant();

    void OnEmotionButtonClicked(Smile smile)
    {
        if (Owns(smile))
        {
            AnalyticsManager?.EmotionsModule.UsedEmotion(smile);
            sender.SendSmile(smile, match.PersonHere);
        }
        else if (!match.MaySpend)
            return;
        else if (FindPack(ItemOf(smile)) is { Price: { } price } pack)
            Offer(smile, pack, price);
        else if (BackendStore != null)
            Log.Error($"No bundle, containing item {smile}");
    }

    /// <summary>What is sold with a sticker in it.</summary>
    IProduct? FindPack(string item) =>
        BackendStore?.Products.FirstOrDefault(product =>
            product is IPlayFabProduct { CatalogItem.Contents: { } contents } && contents.ContainsKey(item)
        );

    void Offer(Smile smile, IProduct pack, IPrice price) =>
        LobbyUIManager.Ask(
            new DialogData(SmileSpriteFactory.Create(smile), Locales.GameCommon.EmojiTxtStickers)
                .WithDescription(Locales.GameCommon.StickersCategoryBuy(price.Value))
                .InDoubt(),
            () => Buy(pack, price)
        );

    void Buy(IProduct pack, IPrice price)
    {
        // A balance equal to the price is enough: 100 for 100 goes on to the purchase, 99 brings
        // up the way to the gold store.
        if (UserResources!.GetSubtractableResource(price.Id).Value < price.Value)
        {
            LobbyUIManager.Ask(Coins.Gold, Locales.GameUI.RulesTxtSection4Header, Locales.GameCommon.StickersBuyNotEnoughGold, () =>
                LobbyUIManager.ShowGoldStore()
            );
            return;
        }
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        // He has them when the backend has told so.
        ShopService.Purchase(pack, () => PlayerInventoryService.RequestUpdatedData(End, End), End);
    }

    void End()
    {
        // Comes before the check, since the panel may have been closed while the purchase ran.
        UIRoot.HideSpinner(SpinnerFlag.Purchase);
        if (_view.Alive())
            ShowOwned();
    }
}
