using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Progression;

public sealed class GoldPassTests : IDisposable
{
    readonly BackendService _backend = new();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void Spent_gold_brings_prizes_and_the_first_pack_holds_twice_as_much()
    {
        CloudFunctions.Register(typeof(GoldPassTests));
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        bool isRich = false;
        run.World.Do(() => run.Services.GameService.ExecuteCloudScript(new CloudScript("test.spendGold").OnSuccess(() => isRich = true)));
        run.Until(() => isRich);
        run.World.Do(() =>
        {
            run.Services.GoldPassManager.RequestPlayerProgress();
            run.Services.CurrencyDataProvider.RequestUpdatedData();
            run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndGoldStore);
        });
        T Find<T>()
            where T : class => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>()).First();

        run.Until(() => run.Buttons.Contains("daily_tasks_btn_collect"));
        Assert.Equal(1, run.Services.WaitingThings.Count(LogicAtomWindowLobby.WndGoldStore));
        run.Press("daily_tasks_btn_collect");
        run.Until(() => run.Buttons.Contains("notifications_btn_take"));
        run.Press("notifications_btn_take");
        run.Until(() => !run.Buttons.Contains("daily_tasks_btn_collect"));
        Assert.Equal(0, run.Services.WaitingThings.Count(LogicAtomWindowLobby.WndGoldStore));

        run.Until(() => Find<GoldPack>().Buy is { TooDear: false });
        int gold = run.Services.CurrencyDataProvider.GetCurrencyValue("gg");
        run.World.Do(() => Find<GoldPack>().Buy.Click());
        run.Until(() => run.Buttons.Contains("notifications_btn_take"));
        run.Press("notifications_btn_take");
        run.Until(() => run.Services.CurrencyDataProvider.GetCurrencyValue("gg") == gold + 20);
        run.Until(() => Find<GoldPack>().Buy.Glaze == Engine.Glaze.Sea);
    }

    [CloudFunction("test.spendGold")]
    static void Spend(BackendCall call)
    {
        call.Grant(new Dictionary<string, int> { ["gold"] = 60 }, "sample");
        call.Pay(Currencies.Gold, 60, "sample");
    }
}
