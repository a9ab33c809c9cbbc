/*
 * Checks the prizes for spent gold, from the backend to the panel, and how the game recovers when
 * prize data doesn't arrive. Two cloud functions of this class let the first test earn and spend
 * gold at the backend, after which the panel has to offer what was reached. The second test breaks
 * the line for one function, waits for the retry button in a placeholder, mends the line and
 * presses it.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Progression;

public sealed class GoldPassTests
{
    /// <summary>
    /// Runs before the first test is set up, so the backend knows test.earn and test.pay by the
    /// time they are called.
    /// </summary>
    static GoldPassTests() => CloudFunctions.Register(typeof(GoldPassTests));

    [Fact]
    public void Spent_gold_moves_the_panel_and_its_prizes_are_taken_there()
    {
        using var backend = new BackendService();
        using var run = new GameRun(new BackendLine(backend));
        run.Until(() => run.IsReady);
        var game = run.Services;
        GoldPassPanel panel = null!;
        UIGoldPassController controller = null!;
        run.World.Do(() =>
        {
            // Panel and controller are put together by hand and not opened as a window, so the
            // test also has to dispose the controller at the end.
            panel = GoldPassPanel.Add(game.UIRoot.GuiLayerHolder.GetLayer(GUILayer.TopWindows)!.Transform.Object);
            controller = new UIGoldPassController(game.Context, panel);
        });
        // One value for each prize, in the panel's order, read anew at each call.
        bool[] Ready() => [.. panel.Prizes.Values.Select(prize => prize.Take.Object.ActiveInHierarchy)];
        // Waits until the panel is filled. An empty one would have nothing ready either, and the
        // check below would prove nothing.
        run.Until(() => panel.Object.GetAllInChildren<Engine.Text>().Any(text => text.Content.Contains("600")));
        Assert.Equal([false, false, false], Ready());

        Call(new CloudScript<int, Nothing>("test.earn").WithPayload(300));
        // Of the 300 earned, 200 are spent, which makes the first two prizes ready and leaves the
        // third.
        Call(new CloudScript<int, Nothing>("test.pay").WithPayload(200));
        run.Until(() => Ready() is [true, true, false]);
        Assert.Equal(2, game.WaitingThings.Count(LogicAtomWindowLobby.WndGoldStore));
        run.World.Do(() => panel.Prizes[GoldPassRank.RankTwo].Take.Click());
        run.Until(() => game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        // Only the second prize, the one just taken, goes; the first stays ready.
        run.Until(() => Ready() is [true, false, false]);
        run.World.Do(controller.Dispose);

        // The purse hears of it, as after each purchase.
        void Call(CloudScript script)
        {
            // Set only when the currency data has been fetched after the script, so the game knows
            // the new balance when Call returns.
            bool isDone = false;
            run.World.Do(() =>
                game.GameService.ExecuteCloudScript(
                    script.OnSuccess(() => game.CurrencyDataProvider.OnCurrencyDataUpdated(() => isDone = true).RequestUpdatedData())
                )
            );
            run.Until(() => isDone);
        }
    }

    [Theory]
    [InlineData("getCurrentGoldPassContent", LogicAtomWindowLobby.WndGoldStore)]
    [InlineData("getFullDailyRewardsSchedule", LogicAtomWindowLobby.WndDailyRewardsSchedule)]
    public void Prizes_that_the_backend_didn_t_tell_of_are_asked_for_again(string function, LogicAtomWindowLobby window)
    {
        // The line reads this variable at each message, so setting it to false mends the
        // connection without a new run. Messages that don't name the function go through from the
        // start.
        bool isLost = true;
        using var backend = new BackendService();
        using var run = new GameRun(
            new BackendLine(backend, (_, body) => isLost && body.Contains(function) ? throw new IOException("The line is gone.") : null)
        );
        run.Until(() => run.IsReady);
        run.World.Do(() => run.Services.LobbyUIManager.ShowWindow(window));
        run.Until(() => FindRetry() != null);
        isLost = false;
        run.World.Do(() => FindRetry()!.Click());
        // Both managers need their data, though only one was cut off; the other loads by itself.
        run.Until(() => run.Services is { GoldPassManager.Content: not null, DailyRewardsManager.RewardsSchedule.Count: > 0 });
        run.Until(() => FindRetry() == null);

        // Looks only at active buttons inside placeholders. Null means that none is shown, so it
        // serves to wait for the button's coming and for its going.
        TileButton? FindRetry() =>
            run
                .World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Placeholder>())
                .SelectMany(place => place.Object.GetAllInChildren<TileButton>())
                .FirstOrDefault(button => button.ActiveAndEnabled);
    }

    [CloudFunction("test.earn")]
    static void Earn(BackendCall call, int gold) => call.Grant(new Dictionary<string, int> { ["gold"] = gold }, "given");

    [CloudFunction("test.pay")]
    static void Pay(BackendCall call, int gold) => call.Pay(Currencies.Gold, gold, "spent");
}
