namespace Mercavia;

/// <summary>What boosters do to a throw, and how they're booked.</summary>
public static class AppliedGadgets
{
    const int MaxPerDecision = 50;

    /// <summary>The throw that comes out. Each booster replaces the throw before it; all clients draw the same dice.</summary>
    public static IDiceRollResult Roll(DiceRollGenerator dice, IReadOnlyList<AppliedGadget> gadgets)
    {
        IDiceRollResult? roll = null;
        foreach (var gadget in gadgets)
        {
            if (gadget.ID == GadgetID.ThrowAgain)
                roll ??= dice.Generate();
            roll = Apply(dice, gadget.ID, roll);
        }
        return roll ?? dice.Generate();
    }

    /// <summary>The throw that one booster makes of the one before it, if there was any.</summary>
    public static IDiceRollResult Apply(DiceRollGenerator dice, GadgetID gadget, IDiceRollResult? before) =>
        dice.Generate(
            gadget == GadgetID.Even ? next => next.IsEven
            : gadget == GadgetID.Odd ? next => !next.IsEven
            : gadget == GadgetID.Double ? next => next.IsEqual
            : next => next.Sum != before?.Sum
        );

    /// <summary>Whether a player can use so many more in one decision.</summary>
    public static bool IsAllowed(int count, Player player, IBoardManager board) =>
        count == 0 || count <= MaxPerDecision && player.SpendGadgets + count <= board.MaxGadgets;

    public static bool IsForDice(GadgetID id) =>
        id == GadgetID.Odd || id == GadgetID.Even || id == GadgetID.Double || id == GadgetID.ThrowAgain;

    public static void Book(Player player, IReadOnlyList<AppliedGadget> gadgets, BoardManagerEvents events)
    {
        player.ExtraGadgets = Math.Max(0, player.ExtraGadgets - gadgets.Count(gadget => gadget.IsFree));
        player.SpendGadgets += gadgets.Count;
        events.InformGadgetsWereApplied(gadgets.Count);
    }
}
