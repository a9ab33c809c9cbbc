namespace Mercavia;

/// <summary>Counts the boosters that players use, for throws and for cards.</summary>
public static class AppliedGadgetsProcessor
{
    const int MaxPerDecision = 50;

    /// <summary>Whether a player can use so many more in one decision.</summary>
    public static bool CanProcess(int count, Player player, IBoardManager board) =>
        count == 0 || count <= MaxPerDecision && player.SpendGadgets + count <= board.MaxGadgets;

    public static void Process(Player player, IReadOnlyList<AppliedGadget> gadgets, BoardManagerEvents events)
    {
        player.ExtraGadgets = Math.Max(0, player.ExtraGadgets - gadgets.Count(gadget => gadget.IsFree));
        player.SpendGadgets += gadgets.Count;
        events.InformGadgetsWereApplied(gadgets.Count);
    }
}
