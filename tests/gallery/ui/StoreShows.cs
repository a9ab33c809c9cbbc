using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The shop, and its stores where somebody needs them elsewhere.</summary>
static class StoreShows
{
    [Showcase("shop-boosters", At = [4])]
    static void Shop(SceneObject root) => Company.Open(root, 1, static company => company.Press(0, EventSource.WndMainMenuShopBtn));

    /// <summary>The day's offer is bought, and gold for much more is there.</summary>
    [Showcase("shop-boosters-wait", At = [4])]
    static void Bought(SceneObject root) => Company.Open(root, 1, Buy);

    static IEnumerator Buy(Company company)
    {
        yield return company.Press(0, EventSource.WndMainMenuShopBtn);
        yield return company.Press(0, static control => control is PriceButton { Rect.Height: > 100 });
        yield return company.Press(0, "notifications_btn_take");
    }

    /// <summary>He came from his lobby, which waits behind it.</summary>
    [Showcase("shop-over-lobby", At = [6])]
    static void OverLobby(SceneObject root) => Company.Open(root, 1, Lobby);

    static IEnumerator Lobby(Company company)
    {
        yield return company.Press(0, EventSource.WndMainMenuNewSoloGameBtn);
        yield return Wait.Seconds(1);
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBoostersStore));
    }
}
