/*
 * Shows the daily bonus to a company of one player. ComeBack moves the company's clock on day by
 * day, takes the earlier bonuses and opens the window on the day asked for. Where something has to
 * happen in the open window, a second routine runs beside it and waits for its time on the root
 * world's clock.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What players get for coming back.</summary>
static class BonusShows
{
    const string Take = "dailybonus_btn_reward";

    [Showcase("daily-bonus", At = [6])]
    static void Third(SceneObject root) => Company.Open(root, 1, static company => ComeBack(company, 3));

    [Showcase("daily-bonus-first", At = [6])]
    static void First(SceneObject root) => Company.Open(root, 1, static company => ComeBack(company, 1));

    [Showcase("daily-bonus-last", At = [6])]
    static void Last(SceneObject root) => Company.Open(root, 1, static company => ComeBack(company, 5));

    /// <summary>With the factors that a platform with films would offer.</summary>
    [Showcase("daily-bonus-factor", At = [6, 7])]
    static void Multiplied(SceneObject root) => Company.Open(root, 1, company =>
        {
            // Runs beside ComeBack, and counts on the window being open by 5, for it uses what
            // Find gives unchecked. The first factor is set before the picture at 6, the second at
            // 6.5, before that at 7.
            root.World.Routines.Start(Multiply());
            return ComeBack(company, 3);

            IEnumerator Multiply()
            {
                yield return Wait.Until(() => root.World.Clock.RealTime >= 5);
                company[0].World.Scenes.Find<UIDailyBonus>()!.SetMultiplier(DailyBonusMultiplier.x2);
                yield return Wait.Until(() => root.World.Clock.RealTime >= 6.5);
                company[0].World.Scenes.Find<UIDailyBonus>()!.SetMultiplier(DailyBonusMultiplier.x4);
            }
        });

    /// <summary>The prizes go home.</summary>
    [Showcase("daily-bonus-take", At = [6.2, 6.4, 6.6, 6.8, 7, 7.2, 7.4, 8])]
    static void Taken(SceneObject root) => Company.Open(root, 1, company =>
        {
            root.World.Routines.Start(Press());
            return ComeBack(company, 3);

            IEnumerator Press()
            {
                // Pressed shortly before the picture at 6.2, so that the close row of moments
                // after it follows the prizes.
                yield return Wait.Until(() => root.World.Clock.RealTime >= 6);
                yield return company.Press(0, Take);
            }
        });

    /// <summary>Opens the menu on the day of some bonus. Those before it are taken.</summary>
    static IEnumerator ComeBack(Company company, int day)
    {
        for (int i = 1; i <= day; i++)
        {
            company.Clock.Ahead += TimeSpan.FromDays(1);
            // The day asked for counts as taken from the start, so its bonus stays open: for day 3
            // the clock moves three days, and only the first two bonuses are received.
            bool isTaken = i == day;
            if (!isTaken)
                yield return company.Do(0, game => game.DailyBonusManager.ReceiveRewards(1, _ => isTaken = true));
            // The next day may begin only when the answer has come, whatever it says.
            yield return Wait.Until(() => isTaken);
        }
        yield return company.Do(0, static game =>
        {
            // Listens before it initializes, or the event could pass unheard and no window would
            // open.
            game.DailyBonusManager.Initialized += (_, _) => game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndDailyBonus);
            game.DailyBonusManager.Initialize();
        });
    }
}
