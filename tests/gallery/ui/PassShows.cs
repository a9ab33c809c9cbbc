/*
 * Shows the investor pass and the gold pass at different stages of progress. The scripts reach
 * these stages through the game's own service: they call the cloud functions declared here to add
 * cups or spend gold, then claim prizes as a player would. Win prepares the investor pass and Open
 * goes on to press its button, while ShowGold places the gold pass panel itself. The calls answer
 * later, so each next action hangs on the success of the one before, and Win also waits for a
 * flag.
 */
using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Gallery;

/// <summary>The passes of the month.</summary>
static class PassShows
{
    /// <summary>
    /// Runs before the first showcase here is called, so "gallery.spend" and "gallery.win" are
    /// known by the time a script asks for them.
    /// </summary>
    static PassShows() => CloudFunctions.Register(typeof(PassShows));

    /// <summary>Some prizes are his already.</summary>
    [Showcase("investor-pass", At = [4])]
    static void Open(SceneObject root) => Company.Open(root, 1, static company => Open(company, 234));

    /// <summary>Nothing is won yet.</summary>
    [Showcase("investor-pass-first", At = [4])]
    static void First(SceneObject root) => Company.Open(root, 1, static company => Open(company, 0));

    /// <summary>All is reached.</summary>
    [Showcase("investor-pass-last", At = [4])]
    static void Last(SceneObject root) => Company.Open(root, 1, static company => Open(company, 1620));

    /// <summary>Where the cups come from.</summary>
    [Showcase("investor-pass-info")]
    static void Explain(SceneObject root) =>
        new Stage(root).Windows.Tell(Emoji.Trophy, Locales.GameUI.BattlePassTxtHeader, Locales.GameUI.BattlePassTxtInfo);

    /// <summary>Beside other things that are for sale: one prize is his, and another one ready.</summary>
    [Showcase("gold-pass", At = [4])]
    static void Gold(SceneObject root) => Company.Open(root, 1, static company => ShowGold(company, 260));

    /// <summary>
    /// With nothing spent no prize is claimed, and the panel opens right after the first call.
    /// </summary>
    [Showcase("gold-pass-first", At = [4])]
    static void FirstGold(SceneObject root) => Company.Open(root, 1, static company => ShowGold(company, 0));

    static IEnumerator ShowGold(Company company, int spent)
    {
        // The gold has to be there before "gallery.spend" takes it; 500 covers the 260 that Gold
        // spends.
        yield return company.Give(0, new Dictionary<string, int> { ["gold"] = 500 });
        yield return company.Do(0, game =>
        {
            var spend = new CloudScript<int, Nothing>("gallery.spend").WithPayload(spent);
            // Only prepared here and sent below, once the spending has succeeded. The panel opens
            // after the claim, so it shows the first prize as taken.
            var take = CloudScripts.GrantGoldPassReward.WithPayload($"{GoldPassRank.RankOne}").OnSuccess(_ => Open(game));
            game.GameService.ExecuteCloudScript(
                spend.OnSuccess(() =>
                {
                    if (spent > 0)
                        game.GameService.ExecuteCloudScript(take);
                    else
                        Open(game);
                })
            );
        });

        // Hides the other methods named Open within ShowGold. It adds the panel to the layer of
        // top windows, with no window around it.
        static void Open(Entity game)
        {
            var ground = game.UIRoot.GuiLayerHolder.GetLayer(GUILayer.TopWindows)!.Transform.Object;
            _ = new UIGoldPassController(game.Context, GoldPassPanel.Add(ground).Place(690, 300));
        }
    }

    /// <summary>
    /// Found by its name, which must match the one in ShowGold; the payload arrives as the gold to
    /// pay.
    /// </summary>
    [CloudFunction("gallery.spend")]
    static void Spend(BackendCall call, int gold) => call.Pay(Currencies.Gold, gold, "sample");

    /// <summary>The way there.</summary>
    [Showcase("menu-prizes", At = [3])]
    static void Menu(SceneObject root) => Company.Open(root, 1, static company => Win(company, 234));

    /// <summary>
    /// The cups and claims are settled before the button is pressed, so the window opens on the
    /// finished state.
    /// </summary>
    static IEnumerator Open(Company company, int cups)
    {
        yield return Win(company, cups);
        yield return company.Press(0, EventSource.WndMainMenuInvestorPassBtn);
    }

    /// <summary>He has taken the first three tiers, as far as he has reached them.</summary>
    static IEnumerator Win(Company company, int cups)
    {
        // Shared between the callbacks and the wait at the end. Do is over once the first call is
        // sent, so the script needs this flag to know when the last answer has come.
        bool isThere = false;
        yield return company.Do(0, game =>
        {
            void Call(CloudScript script) => game.GameService.ExecuteCloudScript(script);
            Call(
                new CloudScript<int, Nothing>("gallery.win")
                    .WithPayload(cups)
                    .OnSuccess(() =>
                    {
                        // A tier counts 50 cups here, and each has a prize on two tracks. 234 cups
                        // give 234 / 50 = 4, cut to 3 tiers and so 6 claims; 0 cups give none.
                        for (int i = 0; i < Math.Min(cups / 50, 3); i++)
                        for (int track = 0; track < 2; track++)
                            Call(CloudScripts.ClaimBattlePassReward.WithPayload(new(track, i)));
                        // Asked for after the claims have been sent, and the manager is set up
                        // again from the answer before the script goes on.
                        Call(
                            CloudScripts.GetCurrentBattlePassEvent.OnSuccess(_ =>
                            {
                                game.InvestorPassManager.Init();
                                isThere = true;
                            })
                        );
                    })
            );
        });
        yield return Wait.Until(() => isThere);
    }

    /// <summary>
    /// Adds to the caller's points and doesn't replace them, so the cups given are on top of what
    /// he had.
    /// </summary>
    [CloudFunction("gallery.win")]
    static void Win(BackendCall call, int cups) => call.Statistics.Add(call.PlayerId, "BattlePassPoints", cups);
}
