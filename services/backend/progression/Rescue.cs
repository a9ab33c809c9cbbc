namespace Mercavia.Services;

/// <summary>Chips for whoever has lost nearly all of his, so that he can play on.</summary>
static class Rescue
{
    const string Last = "Rescue";

    /// <summary>Writes a letter to each of them who needs it. Call it when a match has ended, and at sign-in.</summary>
    public static void Help(BackendCall call, IEnumerable<string> players)
    {
        var plan = Content.Get<RescuePlan>("Rescue");
        foreach (var player in players)
        {
            if (
                call.Inventory.Balance(player, Currencies.Chips) >= plan.Below
                || call.Accounts.Profile(player) == null
                || IsPlaying(player)
            )
                continue;
            var last = call.Data.ReadState<Sent>(player, Last);
            int count = last == null || call.IsNew(Period.Day, last.Time) ? 1 : last.Count + 1;
            if (count > plan.ADay || last != null && Mailbox.HoldsItems(call, last.Letter))
                continue;
            string id = $"rescue-{call.Today()}-{count}-{player}";
            if (Mailbox.Send(call, player, new("letter_txt_rescue_header", "letter_txt_rescue", Items: new(plan.Letter)), id))
                call.Data.WriteState(player, Last, new Sent(call.Now, count, id));
        }

        // He may win yet.
        bool IsPlaying(string player)
        {
            var book = new MatchBook(call);
            return book.FindLast(player) is { } id && book.Find(id) is { Result: null };
        }
    }

    /// <param name="Count">How many he got that day.</param>
    sealed record Sent(DateTime Time, int Count, string Letter);

    /// <param name="Below">Who has fewer chips gets the letter.</param>
    /// <param name="Letter">What lies in it.</param>
    /// <param name="ADay">Nobody gets more of them.</param>
    sealed record RescuePlan(int Below, Dictionary<string, int> Letter, int ADay);
}
