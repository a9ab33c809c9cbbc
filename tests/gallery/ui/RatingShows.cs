/*
 * Opens the ratings from the main menu in a running game and, if asked, presses one more button
 * there. The showcases differ only in what they pass to Open, which lines up its steps with Steps.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The ratings, where the player is one of many.</summary>
static class RatingShows
{
    [Showcase("ratings", At = [5])]
    static void Chips(SceneObject root) => Open(root);

    [Showcase("ratings-folded", At = [5])]
    static void Folded(SceneObject root) => Open(root, "leaderboard_btn_hide_monthly_top");

    [Showcase("ratings-stardust", At = [5])]
    static void Stardust(SceneObject root) => Open(root, "leaderboard_txt_tab_stardust");

    [Showcase("ratings-today", At = [5])]
    static void Today(SceneObject root) => Open(root, "leaderboard_txt_tab_daily_top");

    /// <summary>To whoever wants to see nobody's picture.</summary>
    [Showcase("ratings-plain", At = [5])]
    static void Plain(SceneObject root) => Open(root, hidesAvatars: true);

    /// <summary>
    /// Chips, stardust and the avatar setting come before the press that opens the window, so it is
    /// built with them. Without a further button the last step is null.
    /// </summary>
    static void Open(SceneObject root, string? then = null, bool hidesAvatars = false) =>
        Company.Open(
            root,
            1,
            company =>
                Steps(
                    company.Give(0, new Dictionary<string, int> { ["chips"] = 179_500, ["stardust"] = 900 }),
                    company.Do(0, game => game.Variables.DoHideAvatars = hidesAvatars),
                    company.Press(0, EventSource.WndMainMenuHallOfFameBtn),
                    Wait.Seconds(1),
                    then == null ? null : company.Press(0, then)
                ),
            new DateTime(2030, 1, 19, 17, 0, 0, DateTimeKind.Utc)
        );

    /// <summary>
    /// An array's enumerator is already an IEnumerator, so the steps are handed on in order, nulls
    /// included. Unlike in an iterator method, all of them are created before the first one is
    /// waited for.
    /// </summary>
    static IEnumerator Steps(params object?[] steps) => steps.GetEnumerator();
}
