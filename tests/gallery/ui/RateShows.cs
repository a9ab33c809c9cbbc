/*
 * Shows the window that asks for a rating, its way to a store, and the letter to the makers. All
 * three start a game with Company.Open and act on it in a step, two of them through the shared
 * Ask.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What a player thinks of the game.</summary>
static class RateShows
{
    [Showcase("rate-us", At = [6])]
    static void Ask(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, Ask));

    /// <summary>Where it has a store.</summary>
    [Showcase("rate-us-stars", At = [6.1, 6.3, 6.5, 6.8])]
    static void Praise(SceneObject root) => Company.Open(root, 1, company =>
        {
            // Starts beside the step that opens the window, because that step is what the lambda
            // returns. Press waits for the clock to reach 6, when the button has to be there.
            root.World.Routines.Start(Press());
            return company.Do(0, static game =>
            {
                // No address that anything opens.
                ((DefData)game.Defs!).Links = new Links { StoreLinks = { [game.GameService.GetSocialType()] = "store" } };
                Ask(game);
            });

            IEnumerator Press()
            {
                yield return Wait.Until(() => root.World.Clock.RealTime >= 6);
                yield return company.Press(0, "rate_us_btn_store");
            }
        });

    [Showcase("rate-us-letter", At = [6])]
    static void Write(SceneObject root) => Company.Open(root, 1, static company => company.Do(0, static game =>
            {
                // Opened first, since the view is searched for right afterwards in the same step.
                game.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndRateUsFeedback);
                game
                    .World.Scenes.Top.Select(top => top.GetInChildren<UIFeedbackScreenView>())
                    .First(view => view != null)!
                    .Object.GetInChildren<InputField>()!
                    .Content =
                    "I love the hotels! Could the frog get a little hat? And my grandma would like to see the dice a bit longer.";
            }));

    /// <summary>
    /// Shares its name with a showcase; company.Do picks this one by its parameter.
    /// </summary>
    static void Ask(Entity game) => game.LobbyUIManager.Show(new RateGame(new RateGameManager(game.Context)));
}
