/*
 * Checks a player's balances, items, codes and histories from the game's side, against a real
 * backend in the same process. Start puts a BackendLine between the two; its optional function
 * sees the name and body of each call and may answer in the backend's place, while null lets the
 * call through. Tests act inside World.Do and wait with Until for the answers. The expected
 * numbers rest on a new player's 5000 chips (ch) and 10 gold (gg).
 */
using System.Text.Json;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Backend;

public sealed class BelongingsTests : IDisposable
{
    readonly BackendService _backend = new();

    public void Dispose() => _backend.Dispose();

    GameRun Start(Func<string, string, string?>? answer = null)
    {
        var run = new GameRun(new BackendLine(_backend, answer));
        // Being ready is not enough: the balances come with an answer of their own, and tests that
        // subtract too early would find zero.
        run.Until(() => run.IsReady && run.Services.PlayerInventoryService.GetCurrencyValue("ch") > 0);
        return run;
    }

    [Fact]
    public void What_is_spent_is_gone_at_once_and_what_is_refused_comes_back()
    {
        bool refuse = false;
        int spent = 0;
        // The counter comes before the flag in the condition, so subtractions are counted whether
        // or not they are refused.
        using var run = Start(
            (name, _) => name == "SubtractCurrency" && ++spent > 0 && refuse ? """{"Error":{"Code":1000,"Message":"No"}}""" : null
        );
        run.World.Do(() =>
        {
            var inventory = run.Services.PlayerInventoryService;
            var chips = run.Services.UserResources!.GetSubtractableResource("ch");
            Assert.Equal(5000, chips.Value);
            // Each of the three must be turned down: more than there is, a negative amount and the
            // currency SD. None reaches the backend, as the count of five below shows.
            Assert.False(chips.Subtract(5001) || inventory.Subtract("ch", -1) || inventory.Subtract("SD", 1));
            for (int i = 0; i < 5; i++)
                Assert.True(chips.Subtract(10));
            Assert.False(chips.Subtract(10)); // five are on their way
            Assert.Equal(4950, chips.Value);
        });
        // Five times 10 leave 4950. Waiting for the calls to be through frees the way for the next
        // one.
        run.Until(() => spent == 5 && run.Services.PlayerInventoryService.CanSubtract("ch", 4950));
        refuse = true;
        run.World.Do(() =>
        {
            int before = run.Services.PlayerInventoryService.GetCurrencyValue("ch");
            run.Services.PlayerInventoryService.Subtract("ch", 50);
            // The amount is gone from the shown balance before the backend has had a chance to
            // refuse it.
            Assert.Equal(before - 50, run.Services.PlayerInventoryService.GetCurrencyValue("ch"));
        });
        run.Until(() => spent == 6);
        // Fresh data corrects the balance: the refused 50 come back and 4950 stand again.
        run.World.Do(() => run.Services.PlayerInventoryService.RequestUpdatedData(null, null));
        run.Until(() => run.Services.PlayerInventoryService.GetCurrencyValue("ch") == 4950);
    }

    [Fact]
    public void Bets_in_two_currencies_both_stay_off_the_balances()
    {
        using var run = Start();
        var inventory = run.Services.PlayerInventoryService;
        int fakes = 0;
        run.World.Do(() =>
        {
            // Counts only the updates flagged as fake, which here come from the two bets.
            inventory.CurrencyDataUpdated += (_, isFake) => fakes += isFake ? 1 : 0;
            inventory.SetWage("ch", 1000);
            inventory.SetWage("gg", 4);
        });
        run.Until(() => fakes == 2);
        // 5000 less 1000, and 10 less 4: the second bet must not undo the first.
        Assert.Equal((4000, 6), (inventory.GetCurrencyValue("ch"), inventory.GetCurrencyValue("gg")));
        // The backend knows nothing of the bets, so its own data restores both balances.
        run.World.Do(() => inventory.RequestUpdatedData(null, null));
        run.Until(() => inventory.GetCurrencyValue("ch") == 5000 && inventory.GetCurrencyValue("gg") == 10);
    }

    [Fact]
    public void A_bet_that_is_taken_back_stays_so_when_an_answer_comes_late()
    {
        var line = new BackendLine(_backend);
        using var run = new GameRun(line);
        run.Until(() => run.IsReady && run.Services.PlayerInventoryService.GetCurrencyValue("ch") > 0);
        var inventory = run.Services.PlayerInventoryService;
        int heard = 0;
        var late = new TaskCompletionSource();
        // Holds back answers about the inventory until the test lets them go, while other calls
        // pass without delay.
        line.Delay = message => message.Operation == "GetInventory" ? late.Task : Task.CompletedTask;
        run.World.Do(() =>
        {
            inventory.CurrencyDataUpdated += (_, isFake) => heard += isFake ? 1 : 0;
            inventory.SetWage("ch", 1000);
        });
        // Meanwhile nobody asks twice.
        double asked = run.World.Clock.RealTime;
        // Gives the first bet's request time to get on its way before the delay is lifted.
        run.Until(() => run.World.Clock.RealTime > asked + .4);
        line.Delay = static _ => Task.CompletedTask;
        // This request is answered at once and so overtakes the first, whose answer is still held.
        run.World.Do(() => inventory.SetWage("ch", 0));
        run.Until(() => heard == 1);
        // Now the older answer arrives. It was asked for under a bet of 1000, but the balance must
        // follow the bet that holds now, which is none.
        late.SetResult();
        run.Until(() => heard == 2);
        Assert.Equal(5000, inventory.GetCurrencyValue("ch"));
    }

    [Fact]
    public void Products_are_bought_and_used_up_over_all_their_piles()
    {
        // Five of the same item, split over two piles of 2 and 3.
        var piles = new List<ItemInstance> { new("a", "booster_double", 2, null), new("b", "booster_double", 3, null) };
        var consumed = new List<string>();
        bool pretend = false;
        using var run = Start(
            (name, body) =>
            {
                // Once pretend is set, the inventory consists of these piles and no currencies.
                // That is why the purchase, which needs the gold, comes first.
                if (pretend && name == "GetInventory")
                    return JsonSerializer.Serialize(new { Value = new Possessions(piles, new Dictionary<string, int>()) });
                if (name != "ConsumeItem")
                    return null;
                // Recorded and answered here, because the real backend has no such piles and could
                // not consume from them.
                consumed.Add(body);
                return """{"Value":{"InstanceId":"b","RemainingUses":1}}""";
            }
        );
        var inventory = run.Services.PlayerInventoryService;
        var product = run.Services.CatalogService.Products.First(product => product.Id == "booster_double");
        Assert.Equal(("gg", 3u), (product.Price!.Id, product.Price.Value));
        bool bought = false;
        run.World.Do(() => run.Services.ShopService.Purchase(product, () => bought = true, null));
        // The price is 3 gold, so 7 of 10 remain.
        run.Until(() => bought && inventory.GetCurrencyValue("gg") == 7);

        pretend = true;
        run.World.Do(() => inventory.RequestUpdatedData(null, null));
        run.Until(() => inventory.GetItemsQuantity("booster_double") == 5);
        // Six are more than all piles hold and are refused without a call. Four empty the first
        // pile of 2 and take the other 2 from the second.
        run.World.Do(() => Assert.True(!inventory.ConsumeItem("booster_double", 6) && inventory.ConsumeItem("booster_double", 4)));
        run.Until(() => consumed.Count == 2);
        Assert.Equal(["""{"InstanceId":"a","Count":2}""", """{"InstanceId":"b","Count":2}"""], consumed);
    }

    /// <summary>
    /// One text covers both outcomes: the gifts joined by commas, or the name of the error.
    /// </summary>
    [Theory]
    [InlineData("MERCAVIA", "chips 1000")]
    [InlineData("HARBOUR-LIGHTS", "Expired")]
    [InlineData("FIRST-GUEST-OF-THE-GRAND-HOTEL", "chips 2000, gold 10")]
    [InlineData("nothing", "CodeNotFound")]
    [InlineData(" ", "InvalidParameters")]
    public void Codes_turn_into_gifts(string code, string expected)
    {
        using var run = Start();
        string? outcome = null;
        // Either callback fills the outcome, so the wait ends on success and on failure.
        run.World.Do(() =>
            run.Services.PromocodesManager.RedeemPromocode(
                code,
                rewards => outcome = string.Join(", ", rewards.Select(reward => $"{reward.Key} {reward.Value}")),
                error => outcome = error.ToString()
            )
        );
        run.Until(() => outcome != null);
        Assert.Equal(expected, outcome);
    }

    [Fact]
    public void Statistics_and_histories_follow_the_backend()
    {
        using var run = Start();
        // Statistics arrive by themselves after the start, the histories only on request.
        run.Until(() => run.Services.UserStatistics.GetStatistics("Stardust") != null);
        bool told = false;
        run.World.Do(() => run.Services.BalanceHistoryProvider.RequestData(() => told = true));
        run.Until(() => told);
        // A new player's history has a single entry for each currency, the opening gift. Single
        // fails if anything else was booked.
        Assert.Equal(5000, run.Services.BalanceHistoryProvider.ChipsHistory.Single().Change);
        Assert.Equal(10, run.Services.BalanceHistoryProvider.GoldHistory.Single().Balance);
        run.Until(() => run.Services.ItemRarityProvider.GetItemRarity("character_02_06") == ItemRarity.Legendary);
    }

    [Fact]
    public void The_player_is_told_when_the_backend_lost_something()
    {
        // No request from the test is needed: the altered sign-in alone has to bring up the
        // dialog.
        using var run = new GameRun(new Mishaps(new BackendLine(_backend)));
        run.Until(() => run.IsReady && run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
    }

    /// <summary>Adds to each sign-in that a copy had to take the store's place.</summary>
    sealed class Mishaps(IBackendConnection line) : IBackendConnection
    {
        /// <summary>
        /// Works on the text of the answer, so it depends on the exact spelling of the empty field.
        /// Answers without that field pass unchanged.
        /// </summary>
        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel) =>
            (await line.Exchange(message, cancel)).Replace(
                "\"Mishap\":null",
                """
                "Mishap":{"Time":"2030-01-02T03:04:05Z","Copied":"2030-01-02T03:00:00Z"}
                """
            );
    }

    /// <summary>
    /// Pieces are taken from the front. Zero does not give null but a stack that holds nothing, and
    /// three gives the whole.
    /// </summary>
    [Theory]
    [InlineData(2, "a:1,b:1")]
    [InlineData(1, "a:1")]
    [InlineData(0, ":0")]
    [InlineData(3, "a:1,b:1,c:1")]
    public void Part_of_a_stack_is_made_of_its_pieces(int count, string expected)
    {
        // Three stacks of one piece each, with the ids a, b and c.
        var stack = new CompositeItemsStack(
            "abc".Select(id => new SingleInstanceItemsStack(InventoryPlatform.PlayfabItems, "x", 1, $"{id}"))
        );
        var part = stack.GetSubStack(count)!;
        // The part can be a plain stack or a composite one, so both are brought into the form of a
        // list before comparing.
        var parts = part is CompositeItemsStack whole ? whole.Stacks : [part];
        Assert.Equal(expected, string.Join(',', parts.Select(piece => $"{piece.InstanceIds[0]}:{piece.Count}")));
    }
}
