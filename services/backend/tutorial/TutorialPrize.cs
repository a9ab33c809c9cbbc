namespace Mercavia.Services;

/// <summary>A prize for whoever has finished the lesson, once an account. It's played without a server, so the player's word must do.</summary>
static class TutorialPrize
{
    const string Taken = "TutorialPrize";

    /// <summary>What he gets now: nothing for whoever has had it.</summary>
    [CloudFunction("claimTutorialPrize")]
    static IReadOnlyList<Reward> Claim(BackendCall call)
    {
        if (call.Data.ReadState<Claimed>(call.PlayerId, Taken) != null)
            return [];
        var prize = Content.Get<IReadOnlyList<Reward>>("TutorialPrize");
        call.Data.WriteState(call.PlayerId, Taken, new Claimed(call.Now));
        call.Grant(prize, "lesson");
        return prize;
    }

    sealed record Claimed(DateTime Time);
}
