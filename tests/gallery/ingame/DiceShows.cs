/*
 * Shows the tray from which dice are thrown: ready, cooling down, offering another throw, and
 * without boosters. Open lays the board and calls Add, which fills the tray, and each showcase
 * then alters the view it gets back. Add takes no board of its own, so the HUD gallery can put the
 * same tray over its match.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

static class DiceShows
{
    static UIThrowDice Open(SceneObject root)
    {
        BoardStage.Middle(root, CellSkin.Classic);
        return Add(root);
    }

    /// <summary>The tray of a player who has some boosters, and gold for more.</summary>
    public static UIThrowDice Add(SceneObject root)
    {
        var view = root.World.Templates.Get(WindowNames.UIThrowDice)!.Instantiate<UIThrowDice>(root);
        view.Gadgets[GadgetID.Odd].SetQuantity(2);
        view.Gadgets[GadgetID.Even].SetPrice(5);
        view.Gadgets[GadgetID.Double].SetPrice(12);
        view.Gadgets[GadgetID.ThrowAgain].SetPrice(12);
        // Hidden although it has a price: Offer brings it back later, and the price is then
        // already there.
        view.Gadgets[GadgetID.ThrowAgain].ShowGadget(false);
        view.Widgets[0].SetValueByRxLocale(Localization.GetRxLocale("table_txt_bonus_left", 2)!);
        view.Widgets[1].SetValueByText("340");
        return view;
    }

    [Showcase("ingame-dice")]
    static void Throw(SceneObject root) => Open(root);

    [Showcase("ingame-dice-cooldown")]
    static void Cooldown(SceneObject root)
    {
        var view = Open(root);
        view.Gadgets[GadgetID.Double].IsInteractive = false;
        view.Gadgets[GadgetID.Double].SetupProgressImage(.6f);
    }

    [Showcase("ingame-dice-again")]
    static void Again(SceneObject root)
    {
        var view = Open(root);
        Offer(view);
        view.Gadgets[GadgetID.ThrowAgain].SetupProgressImage(.35f);
    }

    /// <summary>The dice lie still.</summary>
    public static void Offer(UIThrowDice view)
    {
        // Turns round what Add left visible: the gadget for another throw appears and the others
        // go.
        foreach (var (id, gadget) in view.Gadgets)
            gadget.ShowGadget(id == GadgetID.ThrowAgain);
        view.ShowThrown();
        view.ShowOffer();
    }

    /// <summary>A match without boosters.</summary>
    [Showcase("ingame-dice-plain")]
    static void Plain(SceneObject root)
    {
        var view = Open(root);
        // Add fills gadgets and widgets for each caller, so a match without boosters has to hide
        // them afterwards.
        foreach (var gadget in view.Gadgets.Values)
            gadget.ShowGadget(false);
        foreach (var widget in view.Widgets)
            widget.SetVisible(false);
    }
}
