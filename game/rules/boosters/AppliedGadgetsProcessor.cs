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
        // A client says what it was told is free. Whether that can be is known here.
        int free = (board.RoomSettings.GameModeSettings.LeagueGadgets?.FreeUsesPerGame ?? 0) - player.SpendGadgets;
        foreach (var gadget in gadgets)
            if (gadget.IsFree && free > 0)
                free--;
            else if (gadget.IsFree && player.ExtraGadgets > 0)
                player.ExtraGadgets--;
            else
                player.PaidGadgets[gadget.ID.Item] = player.PaidGadgets.GetValueOrDefault(gadget.ID.Item) + 1;
        player.SpendGadgets += gadgets.Count;
        board.Events.InformGadgetsWereApplied(gadgets.Count);
    }
}
