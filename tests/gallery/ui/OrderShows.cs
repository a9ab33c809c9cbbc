using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What a player reads while nobody can say how his order went.</summary>
static class OrderShows
{
    /// <summary>He waits for what he has bought, until he is asked whether he wants to.</summary>
    [Showcase("order-late", At = [6, 18])]
    static void Late(SceneObject root) => Company.Open(root, 1, Buy);

    static IEnumerator Buy(Company company)
    {
        yield return company.Give(0, new() { ["gg"] = 110 });
        yield return company.Press(0, EventSource.WndMainMenuShopBtn);
        yield return company.Press(0, "store_btn_boosters");
        company.IsCutOff = true;
        yield return company.Press(0, static control => control is PriceButton { TooDear: false });
        yield return company.Press(0, "gui_btn_yes");
    }

    /// <summary>The game ended while he waited.</summary>
    [Showcase("order-unheard", At = [5])]
    static void Unheard(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                new StringVariable("UNHEARD_ORDER", "").Value = game.UserInfo.MasterId;
                new Orders(game.Context).TellOfUnheard();
            }));

    /// <summary>After an hour without an answer.</summary>
    [Showcase("order-unknown", At = [1])]
    static void Unknown(SceneObject root) =>
        new Stage(root).Windows.Complain(Emoji.SatelliteAntenna, Locales.GameUI.OrderTxtHeader, Locales.GameUI.OrderTxtUnknown);
}
