namespace Mercavia.Services;

/// <summary>Lets players open the cards that their tasks of the day have brought.</summary>
static class PrizeCardFunctions
{
    [CloudFunction("getRewards")]
    static PrizeCardBox Get(BackendCall call) => new(Find(call).Waiting);

    /// <summary>Gives what lies in them. Who asks for more than there are gets those that there are.</summary>
    [CloudFunction("exchangeRewardCards")]
    static Dictionary<string, int> Exchange(BackendCall call, PrizeCardClaim claim)
    {
        var prizes = Find(call).Open(claim.Type, claim.Count).AddUp();
        if (prizes.Count == 0)
            throw new FunctionException("There is no such card");
        call.Grant(prizes, "daily tasks");
        return prizes;
    }

    /// <summary>Counts the cards of single tasks that can be opened.</summary>
    [CloudFunction("updateIndividualTasksStates")]
    static int CountTasks(BackendCall call) => Find(call).Waiting.GetValueOrDefault(nameof(DailyRewardsPreset.DailyRewardPerTask));

    static PrizeCards Find(BackendCall call)
    {
        new MatchBook(call).CloseEnded(call.PlayerId);
        return new PrizeCards(call, call.PlayerId, call.Today());
    }
}

/// <param name="UnviewedCards">Numbers by the kind of card. Kinds of which none waits aren't there.</param>
[JsonCamelCase]
public sealed record PrizeCardBox(IReadOnlyDictionary<string, int> UnviewedCards);

/// <param name="Type">The kind of card, as <see cref="DailyRewardsPreset"/> calls it.</param>
[JsonCamelCase]
public sealed record PrizeCardClaim(string Type, int Count);
