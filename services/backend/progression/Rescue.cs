namespace Mercavia.Services;

/// <summary>Chips for whoever has lost nearly all of his, so that he can play on.</summary>
static class Rescue
{
    const string Last = "Rescue";

    /// <summary>Writes a player a letter if he needs it, as he opens his mailbox.</summary>
    public static void Help(BackendCall call, string player)
    {
        var plan = Content.Get<RescuePlan>("Rescue");
        if (call.Inventory.Balance(player, Currencies.Chips) >= plan.Below)
            return;
        var last = call.Data.ReadState<Sent>(player, Last);
        var (time, count) = last == null || call.IsNew(Period.Day, last.Time) ? (call.Now, 1) : (last.Time, last.Count + 1);
        if (count > plan.ADay || last != null && Mailbox.HoldsItems(call, last.Letter) || MayWin(call, player))
            return;
        string id = $"rescue-{call.Calendar.Find(Period.Day, time)}-{count}-{player}";
        if (Mailbox.Send(call, player, new("letter_txt_rescue_header", "letter_txt_rescue", Items: new(plan.Letter)), id))
            call.Data.WriteState(player, Last, new Sent(time, count, id));
    }

    /// <summary>He has staked his chips. Who is out or has left wins none any more, but his partner may for both.</summary>
    static bool MayWin(BackendCall call, string player) =>
        new MatchBook(call).FindOpenOf(player).Any(match => match.Stake > 0 && (match.HasPartners || call.PlaysOn(match.Id, player)));

    /// <param name="Time">When he got the day's first.</param>
    /// <param name="Count">How many he got that day.</param>
    sealed record Sent(DateTime Time, int Count, string Letter);

    /// <param name="Below">Who has fewer chips gets the letter.</param>
    /// <param name="Letter">What lies in it.</param>
    /// <param name="ADay">Nobody gets more of them.</param>
    sealed record RescuePlan(int Below, Dictionary<string, int> Letter, int ADay);
}
