namespace Mercavia.Services;

/// <summary>Prizes for the gold that a player spends in a month.</summary>
static class GoldPass
{
    const string Key = "GoldPass";

    [CloudFunction("getCurrentGoldPassContent")]
    static GoldPassContent GetContent(BackendCall call)
    {
        int month = call.Today(Period.Month);
        return call.GetContent<GoldPassContent>(Key, Period.Month, month) with { EndDate = call.Calendar.StartOf(Period.Month, month + 1) };
    }

    [CloudFunction("getPlayerCurrentGoldPassProgress")]
    static GoldPassProgress GetProgress(BackendCall call)
    {
        int month = call.Today(Period.Month);
        long spent = call.Database.First<long>(
            $"""
            select coalesce(-sum(change), 0) from balance_change where account = {call.PlayerId} and currency = {Currencies.Gold}
            and change < 0 and time >= {call.Calendar.StartOf(Period.Month, month)}
            """
        );
        var taken = call.Data.ReadState<Taken>(call.PlayerId, Key);
        return new((int)Math.Min(spent, int.MaxValue), taken?.Month == month ? taken.Ranks : []);
    }

    [CloudFunction("grantGoldPassReward")]
    static Reward[] Grant(BackendCall call, string rank)
    {
        var (content, progress) = (GetContent(call), GetProgress(call));
        if (!content.RanksRequirements.TryGetValue(rank, out int needed) || progress.Progress < needed || progress.Taken.Contains(rank))
            throw new FunctionException("There is no such prize to take");
        Reward[] prizes = [.. content.Rewards[rank].Content!.Select(prize => new Reward(prize.Type!, prize.Value!.Value))];
        call.Grant(prizes, "gold pass");
        call.Data.WriteState(call.PlayerId, Key, new Taken(call.Today(Period.Month), [.. progress.Taken, rank]));
        return prizes;
    }

    sealed record Taken(int Month, string[] Ranks);
}

/// <summary>How far a player is with the month's gold pass.</summary>
/// <param name="Progress">Gold that he has spent.</param>
/// <param name="Taken">Ranks whose prizes he has.</param>
[JsonCamelCase]
public sealed record GoldPassProgress(int Progress, IReadOnlyList<string> Taken);
