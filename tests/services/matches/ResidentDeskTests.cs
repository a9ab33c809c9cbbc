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
        Assert.Null(desk.Send(300, 4, []));
        Assert.Throws<StoreException>(() => desk.MayPlay(1000, 4, [], false));
        Assert.Equal(1, asked);
        answer.Set();
        Assert.True(SpinWait.SpinUntil(() => Record.Exception(() => desk.MayPlay(1000, 4, [], false)) == null, TimeSpan.FromMinutes(1)));
    }
}
