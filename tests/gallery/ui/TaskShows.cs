using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>The tasks of the day and what they bring.</summary>
static class TaskShows
{
    const string Collect = "daily_tasks_btn_collect";

    static TaskShows() => CloudFunctions.Register(typeof(TaskShows));

    [Showcase("tasks", At = [5])]
    static void Some(SceneObject root) => Company.Open(root, 1, static company => Open(company, 3));

    [Showcase("tasks-none", At = [5])]
    static void None(SceneObject root) => Company.Open(root, 1, static company => Open(company, 0));

    /// <summary>The prizes of the single tasks are taken.</summary>
    [Showcase("tasks-taken", At = [12])]
    static void Taken(SceneObject root) => Company.Open(root, 1, static company => Take(company, 5, accepts: true));

    [Showcase("tasks-schedule", At = [5])]
    static void Schedule(SceneObject root) =>
        Company.Open(root, 1, static company =>
            company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyRewardsSchedule))
        );

    [Showcase("prize-cards", At = [2.5, 3, 8])]
    static void Card(SceneObject root) => Company.Open(root, 1, static company => Take(company, 5, accepts: false));

    /// <summary>As many cards as there is room for.</summary>
    [Showcase("prize-cards-many", At = [.6, .8, 1, 1.2, 1.4, 1.5, 1.6, 1.7, 1.8, 1.9, 2, 2.2, 2.4, 2.6, 2.8, 3, 3.2, 3.4])]
    static void Many(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                var view = game
                    .World.Templates.Get(WindowNames.UIExchangeCardView)!
                    .Instantiate<UIExchangeCardView>(game.UIRoot.GuiLayerHolder.GetLayer(GUILayer.TopWindows)!.Transform.Object);
                view.Show();
                view.Tell(Locales.GameUI.DailyTasksTxtReward5Task, Locales.GameUI.DailyTasksCompletedDescription01);
                view.Unpack(
                    game.SkinIndicatorFactory.Describe(
                        new Dictionary<string, ulong>
                        {
                            ["chips"] = 5000,
                            ["stardust"] = 50,
                            ["501"] = 1,
                            ["booster_double"] = 3,
                            ["fortune_roulette_ticket"] = 2,
                        }
                    )
                );
            }));

    static IEnumerator Open(Company company, int done)
    {
        bool isDone = false;
        yield return company.Do(0, game =>
            game.GameService.ExecuteCloudScript(
                new CloudScript<int, Nothing>("gallery.finishTasks").WithPayload(done).OnSuccess(() => isDone = true)
            )
        );
        yield return Wait.Until(() => isDone);
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyTasks));
    }

    static IEnumerator Take(Company company, int done, bool accepts)
    {
        yield return Open(company, done);
        yield return Wait.Seconds(1);
        yield return company.Press(0, Collect);
        if (accepts)
            yield return company.Press(0, "daily_tasks_completed_btn_take");
    }

    /// <summary>Plays a match in which he does so many of the day's tasks, and half of the next one.</summary>
    [CloudFunction("gallery.finishTasks")]
    static void Finish(BackendCall call, int count)
    {
        var deeds = DailyTasks
            .Read(call, call.PlayerId, call.Today())
            .Take(count + 1)
            .Select((task, i) => (task.Key, Done: (long)task.Value.Needs / (i < count ? 1 : 2)))
            .ToDictionary();
        var match = new NotedMatch($"{Guid.NewGuid()}", $"{Guid.NewGuid()}", [call.PlayerId], 0);
        var book = new MatchBook(call);
        book.Open(match);
        book.Close(match.Id, new MatchResult("Last", [new MatchPlayer(call.PlayerId, "1", true, false, false, 100, 0) { Deeds = deeds }]));
    }
}
