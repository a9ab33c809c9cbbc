/*
 * Checks that the tutorial's prize is paid once to each account, even when the claims come at the
 * same time.
 */
namespace Mercavia.Services.Tests;

public abstract class TutorialPrizeTests(string store) : BackendTest(store)
{
    [Fact]
    public async Task The_lesson_pays_once_an_account()
    {
        var (ann, bob) = (await SignIn("Ann"), await SignIn("Bob"));
        // A new account may already hold chips, so only the difference counts: 1000 after four
        // claims, not 4000.
        int chips = await ann.Balance("ch");
        // Impatient.
        await Task.WhenAll(Enumerable.Range(0, 4).Select(_ => ann.Call("claimTutorialPrize")));
        Assert.Equal((chips + 1000, chips), (await ann.Balance("ch"), await bob.Balance("ch")));
        Assert.Empty((await ann.Call("claimTutorialPrize"))!.AsArray());
        Assert.Single((await bob.Call("claimTutorialPrize"))!.AsArray());
    }
}

public sealed class TutorialPrizeTestsOnSqlite() : TutorialPrizeTests(BackendTest.Sqlite);

public sealed class TutorialPrizeTestsOnPostgres() : TutorialPrizeTests(BackendTest.Postgres);
