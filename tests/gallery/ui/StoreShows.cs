using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>The shop, and its stores where somebody needs them elsewhere.</summary>
static class StoreShows
{
    /// <summary>His gold is enough for some.</summary>
    [Showcase("shop-boosters", At = [3])]
    static void Boosters(SceneObject root) => Company.Open(root, 1, Enter);

    /// <summary>He has bought what there was for chips, which flies to the others.</summary>
    [Showcase("shop-boosters-wait", At = [3])]
    static void Bought(SceneObject root) => Company.Open(root, 1, Buy);

    /// <summary>He came from his lobby, which waits behind it.</summary>
    [Showcase("shop-over-lobby", At = [4])]
    static void OverLobby(SceneObject root) => Company.Open(root, 1, OpenInLobby);

    /// <summary>He has spent enough for a prize of the gold pass.</summary>
    [Showcase("shop-gold", At = [8])]
    static void SellGold(SceneObject root) => Company.Open(root, 1, company => SpendGold(company));

    static IEnumerator SpendGold(Company company)
    {
        yield return company.Give(0, new() { ["gold"] = 100, ["chips"] = 20_000 });
        yield return company.Do(0, static game =>
            game.Context.Get<BackendClient>()!
                .Invoke(game.World, new SubtractCurrency("gg", 80), _ => game.CurrencyDataProvider.RequestUpdatedData())
        );
        yield return Wait.Seconds(1);
        yield return company.Press(0, EventSource.WndMainMenuShopBtn);
    }

    static IEnumerator Enter(Company company)
    {
        yield return company.Do(0, static game =>
            game.Context.Get<BackendClient>()!
                .Invoke(game.World, new RedeemCoupon("FIRST-GUEST-OF-THE-GRAND-HOTEL"), _ => game.CurrencyDataProvider.RequestUpdatedData())
        );
        yield return company.Press(0, EventSource.WndMainMenuShopBtn);
        yield return Wait.Until(() => company[0].Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndStore));
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBoostersStore));
    }

    static IEnumerator Buy(Company company)
    {
        yield return Enter(company);
        yield return company.Press(0, static control => control is PriceButton { Rect.Height: > 100 });
        yield return company.Press(0, "notifications_btn_take");
    }

    static IEnumerator OpenInLobby(Company company)
    {
        yield return company.Press(0, EventSource.WndMainMenuNewSoloGameBtn);
        yield return Wait.Seconds(1);
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBoostersStore));
    }
}
