namespace Mercavia.Services;

/// <summary>
/// What residents tell of themselves to those who look them up. They lead lists, so they have played for months, a few matches each day, and won
/// more than their share. It's the same on every server.
/// </summary>
static class ResidentPast
{
    /// <param name="created">When he moved in.</param>
    public static (DateTime Start, MatchTally Tally) Of(Resident resident, DateTime created, DateTime now)
    {
        int chance = Convert.ToInt32(resident.Id[..6], 16);
        int Draw(int from, int to) => from + (chance = chance * 31 % 65_521) % (to - from + 1);

        var start = created.AddDays(-Draw(60, 240));
        int days = (int)(now - start).TotalDays,
            games = days * Draw(2, 6),
            wins = games * Draw(34, 58) / 100;
        return (
            start,
            new MatchTally(
                games,
                wins,
                games * Draw(9, 21) / 10,
                Draw(0, 1) == 0 ? "defeat" : "victory",
                games * Draw(17, 26),
                wins * Draw(4, 15) / 100
            )
            {
                WinsByType = new Dictionary<string, int>
                {
                    ["Resort"] = wins * Draw(12, 24) / 100,
                    ["Tripple"] = wins * Draw(15, 28) / 100,
                    ["Line"] = wins * Draw(8, 18) / 100,
                },
            }
        );
    }
}
