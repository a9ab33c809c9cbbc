using Mercavia.Engine;

namespace Mercavia;

/// <summary>Sells gold for chips. Packs above the dearest that the player has bought hold twice as much.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndGoldStore)]
public sealed class UIGoldStoreWithMultiplierController(IContext context)
    : UIItemsStoreControllerBase<UIGoldStoreWithMultiplierView>(context, WindowNames.UIGoldStoreView)
{
    UIGoldPassController? _goldPass;

    public override StoreCounter Counter => new(2, Locales.GameUI.StoregoldTxtHeader, Coins.Gold);

    /// <summary>The first time, and again after each purchase: that changes what the other packs hold.</summary>
    protected override void ShowGoods()
    {
        if (_goldPass == null)
        {
            _goldPass = new UIGoldPassController(Context, View.GoldPassView);
            AtClose(() =>
            {
                _goldPass.Dispose();
                _goldPass = null;
            });
        }
        View.Note.ShowLoading();
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetLastGoldPurchaseInfo.MakeSeveralAttempts()
                .OnSuccess(WhileOpen<int>(ShowPacks))
                .OnFailure(WhileOpen(() => View.Note.ShowFailure(ShowGoods)))
        );
    }

    void ShowPacks(int last)
    {
        View.Note.ShowEmpty(false);
        var usual = BackendStore.Products.GetGoldPacks(int.MaxValue).ToDictionary(pack => pack.Number, pack => GoldIn(pack.Product));
        foreach (var (view, (number, product)) in View.Packs.Zip(BackendStore.Products.GetGoldPacks(last)))
        {
            view.Show($"storegold_txt_item_{number:00}", GoldIn(product), usual.GetValueOrDefault(number));
            Sell(view.Buy, product);
        }
    }

    static int GoldIn(IProduct product) => (int)product.Contents.GetValueOrDefault(VirtualCurrency.Gold.ID);
}
