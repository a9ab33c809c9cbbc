/*
 * Blocks the store callback of a ResidentDesk and checks that callers get null or a StoreException
 * instead of waiting.
 */
namespace Mercavia.Services.Tests;

public sealed class ResidentDeskTests
{
    [Fact]
    public void A_store_that_hangs_holds_up_no_matches_of_residents()
    {
        int asked = 0;
        using var answer = new ManualResetEventSlim();
        var desk = new ResidentDesk(_ =>
        {
            asked++;
            answer.Wait();
        });
        Assert.Null(desk.Send());
        Assert.Throws<StoreException>(() => desk.WonByPeople);
        // Two calls, one question: while the first hangs, the second doesn't ask again.
        Assert.Equal(1, asked);
        answer.Set();
        Assert.True(SpinWait.SpinUntil(() => Record.Exception(() => desk.WonByPeople) == null, TimeSpan.FromMinutes(1)));
    }
}
