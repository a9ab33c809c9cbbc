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

    static IEnumerator Enter(Company company)
    {
        yield return company.Do(0, static game =>
            game.Context.Get<BackendClient>()!
                .Invoke(game.World, new RedeemCoupon("FIRST-GUEST-OF-THE-GRAND-HOTEL"), _ => game.CurrencyDataProvider.RequestUpdatedData())
        );
        yield return company.Press(0, EventSource.WndMainMenuShopBtn);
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
