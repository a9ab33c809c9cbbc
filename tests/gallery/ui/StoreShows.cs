/*
 * Walks one player through the shop and stops where there is something to see. Enter is the common
 * way in: it gives him goods, presses the shop button of the main menu and then a counter. Ask,
 * BuyGold, Buy and TakeTickets yield Enter first and go on from the open counter with further
 * presses. Only OpenInLobby goes another way, through a new solo game. Every script is an iterator
 * that Company.Open runs, so each step waits its turn.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The shop, and its stores where somebody needs them elsewhere.</summary>
static class StoreShows
{
    /// <summary>His gold is enough for some.</summary>
    [Showcase("shop-boosters", At = [3])]
    static void Boosters(SceneObject root) => Company.Open(root, 1, company => Enter(company, "store_btn_boosters", new() { ["gg"] = 20 }));

    /// <summary>He has bought what there was for chips, which flies to the others.</summary>
    [Showcase("shop-boosters-wait", At = [3])]
    static void Bought(SceneObject root) => Company.Open(root, 1, Buy);

    /// <summary>He came from his lobby, which waits behind it.</summary>
    [Showcase("shop-over-lobby", At = [4])]
    static void OverLobby(SceneObject root) => Company.Open(root, 1, OpenInLobby);

    [Showcase("shop-chips", At = [4])]
    static void Chips(SceneObject root) => Company.Open(root, 1, company => Enter(company, "store_btn_chips"));

    /// <summary>He has pressed a price, and is asked whether he meant it.</summary>
    [Showcase("shop-question", At = [4])]
    static void Question(SceneObject root) => Company.Open(root, 1, company => Ask(company, "store_btn_chips", "25"));

    /// <summary>
    /// The counter and the price together choose the goods: 600 is looked for among the boosters,
    /// 25 among the chips.
    /// </summary>
    [Showcase("shop-question-chips", At = [4])]
    static void QuestionOfChips(SceneObject root) => Company.Open(root, 1, company => Ask(company, "store_btn_boosters", "600"));

    /// <summary>He has never bought gold.</summary>
    [Showcase("shop-gold", At = [4])]
    static void Gold(SceneObject root) => Company.Open(root, 1, company => Enter(company, "store_btn_gold"));

    /// <summary>He has bought some packs already.</summary>
    [Showcase("shop-gold-later", At = [5])]
    static void GoldLater(SceneObject root) => Company.Open(root, 1, BuyGold);

    /// <summary>
    /// These goods replace Enter's usual ones, so no chips or gold are given here.
    /// </summary>
    [Showcase("shop-cinema", At = [4])]
    static void Cinema(SceneObject root) =>
        Company.Open(root, 1, company => Enter(company, "store_btn_cinema", new() { ["MT"] = 9, ["SD"] = 260 }));

    /// <summary>He has taken today's tickets and bought a chest.</summary>
    [Showcase("shop-cinema-wait", At = [6])]
    static void CinemaWait(SceneObject root) => Company.Open(root, 1, TakeTickets);

    /// <summary>
    /// The counter is named by the text key of its button. Leaving out goods gives 30 000 of "ch"
    /// and 110 of "gg"; an empty dictionary is not null and therefore gives nothing.
    /// </summary>
    static IEnumerator Enter(Company company, string counter, Dictionary<string, int>? goods = null)
    {
        yield return company.Give(0, goods ?? new() { ["ch"] = 30_000, ["gg"] = 110 });
        yield return company.Press(0, EventSource.WndMainMenuShopBtn);
        yield return company.Press(0, counter);
    }

    /// <summary>
    /// Stops after the press on the price, so the question stays open and nothing is confirmed.
    /// </summary>
    static IEnumerator Ask(Company company, string counter, string price)
    {
        yield return Enter(
            company,
            counter,
            new()
            {
                ["ch"] = 30_000,
                ["gg"] = 110,
                ["SD"] = 260,
            }
        );
        // The sum is compared as the text on the button, so the price must be written just as it
        // is shown, spaces between thousands included.
        yield return company.Press(0, control => control is PriceButton button && button.Price.Sum == price);
    }

    /// <summary>
    /// Three presses follow the counter, in the order in which the game asks: the price, the yes to
    /// the question, and the taking of what was bought.
    /// </summary>
    static IEnumerator BuyGold(Company company)
    {
        yield return Enter(company, "store_btn_gold");
        yield return company.Press(0, static control => control is PriceButton { Price.Sum: "8 700" });
        yield return company.Press(0, "gui_btn_yes");
        yield return company.Press(0, "notifications_btn_take");
    }

    static IEnumerator TakeTickets(Company company)
    {
        // The empty dictionary keeps Enter from giving its usual goods, so that he starts with
        // what the tickets bring.
        yield return Enter(company, "store_btn_cinema", []);
        for (int i = 0; i < 4; i++)
            yield return company.Press(0, "storecinema_btn_getticket");
        // The price alone is not enough: the pattern also wants a button that is not marked
        // TooDear, so the four ticket presses have to come first.
        yield return company.Press(0, static control => control is PriceButton { Price.Sum: "4", TooDear: false });
        yield return company.Press(0, "notifications_btn_take");
    }

    static IEnumerator Buy(Company company)
    {
        yield return Enter(company, "store_btn_boosters");
        // Picks the button by its height, not by its sum: only a price button taller than 100
        // matches.
        yield return company.Press(0, static control => control is PriceButton { Rect.Height: > 100 });
        yield return company.Press(0, "gui_btn_yes");
        yield return company.Press(0, "notifications_btn_take");
    }

    /// <summary>
    /// The store is shown over the lobby by its window key, since the menu's shop button would not
    /// lead through the lobby. The second of waiting gives the lobby time to open first.
    /// </summary>
    static IEnumerator OpenInLobby(Company company)
    {
        yield return company.Press(0, EventSource.WndMainMenuNewSoloGameBtn);
        yield return Wait.Seconds(1);
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndBoostersStore));
    }
}
