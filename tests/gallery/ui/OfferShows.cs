/*
 * Shows a personal offer from the button in the main menu to the purchase, and the places where it
 * appears beside other things. OpenOffer gives the player currency and presses the offer's button,
 * and BuyOffer runs it first and then confirms the purchase. OpenMany builds an offer of its own
 * with four slots and shows it directly, while the last two showcases just go to the lobby and to
 * the choice of pawns.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>What is offered to one player.</summary>
static class OfferShows
{
    [Showcase("offer", At = [3, 5])]
    static void Open(SceneObject root) => Company.Open(root, 1, OpenOffer);

    /// <summary>
    /// The currency is given first, so that the player can pay when BuyOffer goes on from here.
    /// </summary>
    static IEnumerator OpenOffer(Company company)
    {
        yield return company.Give(0, new() { ["gg"] = 110 });
        yield return company.Press(0, IsOffer);
    }

    /// <summary>He gets what he has paid for.</summary>
    [Showcase("offer-bought", At = [5])]
    static void Buy(SceneObject root) => Company.Open(root, 1, BuyOffer);

    static IEnumerator BuyOffer(Company company)
    {
        // The nested script is yielded as one step, so the buy button is looked for after the
        // offer has been opened.
        yield return OpenOffer(company);
        yield return company.Press(0, "offer_btn_buy");
        // Buying asks for a confirmation, and the purchase is made by this second press.
        yield return company.Press(0, "gui_btn_yes");
    }

    /// <summary>Dice, and what comes with them.</summary>
    [Showcase("offer-many", At = [4])]
    static void OpenMany(SceneObject root) => Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.Show(
                    new PersonalOffer(
                        new(
                            "many",
                            game.TimeProvider.GetTime().AddHours(7),
                            "Offer_4",
                            null,
                            new()
                            {
                                [OfferSlot.Slot1] = new("101", 2),
                                [OfferSlot.Slot2] = new("dice_04_03", 1),
                                [OfferSlot.Slot3] = new("gold", 40, 2),
                                [OfferSlot.Slot4] = new("booster_double", 5),
                            },
                            []
                        )
                    )
                )));

    [Showcase("offer-in-lobby", At = [5])]
    static void InLobby(SceneObject root) => Company.Open(root, 1, company => company.Press(0, EventSource.WndMainMenuNewSoloGameBtn));

    [Showcase("offer-among-pawns", At = [5])]
    static void AmongPawns(SceneObject root) =>
        Company.Open(root, 1, company => company.Do(0, game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndChooseCharacter)));

    /// <summary>
    /// The view sits on the parent of the control that is pressed, not on the control itself. A
    /// control without a parent gives null and doesn't match, nor does one that can't be pressed at
    /// the moment.
    /// </summary>
    static bool IsOffer(Selectable control) => control.Interactable && control.Object.Parent?.Get<OfferButtonView>() != null;
}
