/*
 * Shows the daily tasks, their prizes and the notes that pop up during a match. Open has the
 * backend finish a number of tasks and then shows the window; Take goes on from there to collect
 * the prize. PlayUntil starts a match against three bots, waits until it is on the screen and then
 * runs the given action, which is how Notes and Victory bring about their messages. Many and
 * Schedule need neither and show their view directly.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests;

namespace Mercavia.Gallery;

/// <summary>The tasks of the day and what they bring.</summary>
static class TaskShows
{
    const string Collect = "daily_tasks_btn_collect";

    [Showcase("tasks", At = [5])]
    static void Some(SceneObject root) => Company.Open(root, 1, static company => Open(company, 3));

    [Showcase("tasks-none", At = [5])]
    static void None(SceneObject root) => Company.Open(root, 1, static company => Open(company, 0));

    /// <summary>He has left a match that goes on.</summary>
    [Showcase("tasks-match-open", At = [5])]
    static void MatchOpen(SceneObject root) => Company.Open(root, 1, static company =>
        {
            // The unfinished match is asked for before the steps of Open are handed over, so this
            // lambda is a plain method that returns Open's iterator instead of being one.
            company[0].World.Do(() => company[0].Game.GameService.ExecuteCloudScript(TaskDay.Begin));
            return Open(company, 1);
        });

    /// <summary>The prizes of the single tasks are taken.</summary>
    [Showcase("tasks-taken", At = [12])]
    static void Taken(SceneObject root) => Company.Open(root, 1, static company => Take(company, 5, accepts: true));

    [Showcase("tasks-schedule", At = [5])]
    static void Schedule(SceneObject root) =>
        Company.Open(root, 1, static company =>
            company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyRewardsSchedule))
        );

    [Showcase("prize-cards", At = [6])]
    static void Card(SceneObject root) => Company.Open(root, 1, static company => Take(company, 5, accepts: false));

    /// <summary>As many cards as there is room for.</summary>
    [Showcase("prize-cards-five", At = [.7, 1.1, 3.4])]
    static void Many(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                // The card view is made straight from its template, without tasks or a backend, so
                // its text and its five prizes are all given by hand.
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

    /// <summary>
    /// The parameter done goes to the backend as the number of tasks to finish; 0 leaves the day
    /// untouched but takes the same path.
    /// </summary>
    static IEnumerator Open(Company company, int done)
    {
        bool isDone = false;
        yield return company.Do(0, game =>
            game.GameService.ExecuteCloudScript(TaskDay.Finish.WithPayload(done).OnSuccess(() => isDone = true))
        );
        // The script answers later through OnSuccess, which sets the flag. Showing the window
        // earlier could show the tasks as they were before. If the script fails, the flag stays
        // false and the window is not opened.
        yield return Wait.Until(() => isDone);
        yield return company.Do(0, static game => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyTasks));
    }

    static IEnumerator Take(Company company, int done, bool accepts)
    {
        yield return Open(company, done);
        yield return Wait.Seconds(1);
        yield return company.Press(0, Collect);
        // Without accepting, the script ends with the prize cards still open, which is what the
        // card scene is there to show.
        if (accepts)
            yield return company.Press(0, "daily_tasks_completed_btn_take");
    }

    /// <summary>A task moves in a match, another one is done, and there is an achievement.</summary>
    [Showcase("task-notes", At = [14])]
    static void Notes(SceneObject root) => Company.Open(root, 1, static company => PlayUntil(company, static game =>
            {
                // Takes the last two tasks, last one first. At i = 0 the progress is half of what
                // is needed, at i = 1 all of it: with needs of 5 and 5 that gives 2, since the
                // division is whole, and 5. ToArray fixes the two before the updates begin.
                foreach (var (i, task) in game.DailyTaskManager.Tasks.Values.Reverse().Take(2).ToArray().Index())
                    game.DailyTaskManager.UpdateTask(task.ID, (int)task.Needs / (2 - i));
                game.AchievementManager.SetAchievementGroupProgress(AchievementGroup.HotelsBuilder);
            }));

    /// <summary>The last achievement comes with the victory.</summary>
    [Showcase("achievement-of-victory", At = [9.5, 10.5, 11.5, 12.5])]
    static void Victory(SceneObject root) => Company.Open(root, 1, static company => PlayUntil(company, static game =>
            {
                // Not null here, because PlayUntil has waited for the manager and its view.
                var match = game.StartupManager.GamePlayManager!;
                // The handler has to be in place before EndGame below, so that the achievement
                // arrives with the end of the match.
                match.BoardManagerEvents!.GameEnded += _ => game.AchievementManager.SetAchievementGroupProgress(AchievementGroup.Practice);
                match.GameEndResolver.EndGame(WinType.Last);
            }));

    /// <summary>
    /// The action runs once, as the last step, when the board has been visible for six seconds.
    /// </summary>
    static IEnumerator PlayUntil(Company company, Action<Entity> then)
    {
        yield return company.Do(0, static game => game.StartupManager.StartGameWithoutBetMode());
        // The pattern is also false while there are no room settings at all, so the wait covers
        // the time before the room exists.
        yield return Wait.Until(() =>
            company[0].Game.StartupManager is { CurrentRoomSettings.RoomPlayersSettings.PlayerCount: > 0, IsTravelling: false }
        );
        yield return company.Do(0, static game =>
        {
            var room = game.StartupManager.CurrentRoomSettings!;
            // Seats 1 to 3 get bots with the Ids "1001" to "1003", owned by the player himself.
            // Seat 0 is left alone.
            for (int i = 1; i < 4; i++)
                room.RoomPlayersSettings.SetPlayerProperties(
                    i,
                    new RoomPlayerInfo
                    {
                        Id = $"{1000 + i}",
                        IsBot = true,
                        OwnerId = room.MyPlayerId,
                    }
                );
            // The state changes only after the seats are filled, so the match starts with all
            // three bots in place.
            room.CurrentRoomState = RoomState.ConfirmStart;
        });
        yield return Wait.Until(() => company[0].Game.StartupManager.GamePlayManager?.GameView != null);
        yield return Wait.Seconds(6);
        yield return company.Do(0, then);
    }
}
