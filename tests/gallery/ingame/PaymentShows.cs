/*
 * Shows a payment window above a small staged table: both showcases call Open, which prepares the
 * board, fills the view and then shows the change of money on the players' panels.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Money on its way.</summary>
static class PaymentShows
{
    static void Open(SceneObject root, PaymentParty payer, PaymentParty receiver, uint sum, string reason, string? thing)
    {
        var hud = HudShows.Open(root, change: board =>
        {
            // The owned cell, the pawn's place and the highlight share the number 5, so they have
            // to change together.
            board.Own(5, PlayerColor.Red, 3, 140_000);
            board.Place(0, 5);
            board[5].SetHighlighted(true);
        });
        var view = root.World.Templates.Get(PaymentView.TemplateName)!.Instantiate<PaymentView>(root);
        view.Show(payer, receiver, sum, Localization.GetRxLocale(reason), thing == null ? null : root.World.Assets.Load<Sprite>(thing), 60);
        // Minus on a uint gives a long in C#, so 8_000 becomes -8_000 and doesn't wrap round.
        hud.Panels[0].ShowChange(-sum, 0);
        // A payment to the bank shows just the loss on panel 0; no panel gains the sum.
        if (receiver != PaymentParty.Bank)
            hud.Panels[2].ShowChange(sum, 0);
    }

    static readonly PaymentParty Marina = new("Marina", PlayerColor.Blue.Glaze(), Emoji.Panda),
        Plum = new("Madame Plum", PlayerColor.Red.Glaze(), Emoji.Bear);

    [Showcase("ingame-payment", At = [.15, 1])]
    static void Rent(SceneObject root) => Open(root, Marina, Plum, 1_140_000, "city_txt_info_toll", "board/Classic/Quarter2_4_Color3");

    [Showcase("ingame-payment-bank", At = [1])]
    static void Tax(SceneObject root) => Open(root, Marina, PaymentParty.Bank, 8_000, "table_txt_name_cell30", null);
}
