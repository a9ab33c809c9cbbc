namespace Mercavia;

/// <summary>Counts the boosters that players use, for throws and for cards.</summary>
public static class AppliedGadgetsProcessor
{
    const int MaxPerDecision = 50;

    /// <summary>Whether a player can use so many more in one decision.</summary>
    public static bool CanProcess(int count, Player player, IBoardManager board) =>
        count == 0 || count <= MaxPerDecision && player.SpendGadgets + count <= board.MaxGadgets;

    public static void Process(Player player, IReadOnlyList<AppliedGadget> gadgets, IBoardManager board)
    {
        // Only leagues give boosters that the board knows nothing of. Otherwise it doesn't matter what a client says.
        bool isLeague = board.RoomSettings.GameModeSettings.League;
        foreach (var gadget in gadgets)
            if (!gadget.IsFree || player.ExtraGadgets == 0 && !isLeague)
                player.PaidGadgets[gadget.ID.Item] = player.PaidGadgets.GetValueOrDefault(gadget.ID.Item) + 1;
            else if (player.ExtraGadgets > 0)
                player.ExtraGadgets--;
        player.SpendGadgets += gadgets.Count;
        board.Events.InformGadgetsWereApplied(gadgets.Count);
    }
}
