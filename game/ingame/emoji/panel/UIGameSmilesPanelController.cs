using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a player show an emoji to all, or buy the pack that has it.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndHudSmilesPanel)]
public sealed class UIGameSmilesPanelController(IContext context, HUDSmilesSender sender) : Window<LogicAtomWindowGameplay>(context)
{
    UIGameSmilesPanel _view = null!;

    IUILayersNavigationController? Navigation => InputProvider.Of(World).LayersNavigationController;

    /// <param name="args">Where the button stands that opens it, in the world.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIGameSmilesPanel>(binder, WindowNames.UIHudSmilesPanel, GUILayer.TopWindows);
        _view.SetSmilesButtonPosition((Vector3)args[0]!);
        ShowOwned();
        Navigation?.MapActivated += OnMapActivated;
    }

    protected override void OnClose() => Navigation?.MapActivated -= OnMapActivated;

    /// <summary>Whoever has taken up a pad now decides something in a window above the panel.</summary>
    void OnMapActivated(IActivatableSortingNavigation map)
    {
        if (map.NavigationOrder > _view.InputOrder)
            Close();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        foreach (var smile in Enum.GetValues<Smile>())
            binder.BindAction(EventSource.WndGameHudSmileBtn, () => OnEmotionButtonClicked(smile), (int)smile);
    }

    void ShowOwned()
    {
        foreach (var smile in Enum.GetValues<Smile>())
            _view.ShowOwned(smile, Owns(smile));
    }

    bool Owns(Smile smile) => SmileSpriteFactory.PackOf(smile) == 0 || ItemDataProvider?.GetItemsQuantity(ItemOf(smile)) > 0;

    static string ItemOf(Smile smile) => smile.ToString().ToLowerInvariant();

    void OnEmotionButtonClicked(Smile smile)
    {
        if (Owns(smile))
            sender.SendSmile(smile);
        else if (FindPack(ItemOf(smile)) is { Price: { } price } pack)
            Offer(pack, price);
        else
            Log.Error($"No bundle, containing item {smile}");
    }

    /// <summary>What is sold with a sticker in it.</summary>
    IProduct? FindPack(string item) =>
        BackendStore?.Products.FirstOrDefault(product =>
            product is IPlayFabProduct { CatalogItem.Contents: { } contents } && contents.ContainsKey(item)
        );

    void Offer(IProduct pack, IPrice price) => Ask(Localization.GetRxLocale("stickers_category_buy", price.Value), () =>
        {
            if (UserResources!.GetSubtractableResource(price.Id).Value < price.Value)
            {
                Ask(Localization.GetRxLocale("stickers_buy_not_enough_gold"), () => LobbyUIManager.ShowGoldStore());
                return;
            }
            UIRoot.ShowSpinner(SpinnerFlag.Purchase);
            // He has them when the backend has told so.
            ShopService.Purchase(pack, () => PlayerInventoryService.RequestUpdatedData(End, End), End);
        });

    void End()
    {
        UIRoot.HideSpinner(SpinnerFlag.Purchase);
        if (_view.Alive())
            ShowOwned();
    }

    void Ask(IRxLocale? question, Action onYes) =>
        LobbyUIManager
            .ShowWindow(
                LogicAtomWindowLobby.WndModalDialog,
                new DialogData()
                    .WithDescription(question)
                    .WithButton("gui_btn_yes", ButtonCommands.Confirm)
                    .WithButton("gui_btn_no", ButtonCommands.Close)
            )
            ?.OnAfterClosed(answer =>
            {
                if (answer == WindowResult.Yes)
                    onYes();
            });
}
