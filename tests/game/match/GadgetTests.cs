/*
 * Checks how boosters are paid for and limited. Account, Button and Widget stand in for the
 * account and the user interface and keep what they were last told, so tests can read it back.
 * GadgetManager hands out a controller per booster, and each Aply uses one up, free, from those
 * owned or for gold through the purchaser. The last test also checks the limits on decisions that
 * come from other players.
 */
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Match;

public class GadgetTests
{
    /// <summary>
    /// Owns and prices only OddEven. Odd is still usable in the tests, as it is counted and bought
    /// under that item, while Chance has neither stock nor price.
    /// </summary>
    internal sealed class Account : IGadgetAccount
    {
        public event Action? Changed;

        public int Gold { get; set; }
        public int Owned { get; set; }
        public int? Price { get; init; }

        public void Refresh() { }

        public int GetCount(GadgetID item) => item == GadgetID.OddEven ? Owned : 0;

        public bool TryTake(GadgetID item) => Owned-- > 0;

        public int? GetPrice(GadgetID item) => item == GadgetID.OddEven ? Price : null;

        /// <summary>
        /// Plays the backend reporting a balance. Only this raises Changed, and it needs a
        /// subscriber, so the purchaser has to be created before it is called.
        /// </summary>
        public void Tell(int gold)
        {
            Gold = gold;
            Changed!();
        }
    }

    internal sealed class Button : IGadgetButton
    {
        public bool IsInteractive { get; set; }
        public bool IsSpent { get; set; }
        public string Text { get; private set; } = "";
        public float Progress { get; private set; }

        /// <summary>
        /// Showing leaves the text as it is. After "hidden" a new one appears only with SetQuantity
        /// or SetPrice.
        /// </summary>
        public void ShowGadget(bool isShown) => Text = isShown ? Text : "hidden";

        public void SetQuantity(int quantity) => Text = $"{quantity} left";

        public void SetPrice(int price) => Text = $"{price} gold";

        public void ShowTooltip(bool isShown) { }

        public void SetupProgressImage(float progress) => Progress = progress;
    }

    sealed class Widget(GadgetWidgetType type) : IGadgetWidget
    {
        public GadgetWidgetType GadgetType => type;
        public string? Text { get; private set; }

        public void SetValueByRxLocale(IRxLocale text) => Text = text.CurrentValue;

        public void SetValueByText(string text) => Text = text;

        /// <summary>
        /// A hidden widget has a null Text, which is how the tests recognise it.
        /// </summary>
        public void SetVisible(bool isVisible) => Text = isVisible ? Text : null;
    }

    [Fact]
    public void Free_boosters_are_used_first_then_owned_ones_then_gold()
    {
        using var backend = new BackendService();
        using var run = new GameRun(new BackendLine(backend));
        run.World.Step(0);
        run.World.Do(() =>
        {
            run.Context.Add<IGadgetAccount>(() =>
                new Account
                {
                    Gold = 10,
                    Owned = 1,
                    Price = 4,
                }
            );
            // One use is already spent, so of the 5 allowed below 4 are left, as the first line of
            // the expected texts says.
            var player = new Player(new TestRoom(run.World.Log), 0, 0) { SpendGadgets = 1 };
            using var manager = new GadgetManager(run.Context, new() { GadgetsMode = GadgetsMode.GadgetsQuick }, new(), new(5, 2));
            var (bought, refused) = (new List<GadgetID>(), 0);
            manager.Purchaser.Purchased += bought.Add;
            manager.NoneLeft += () => refused++;
            var button = new Button();
            var odd = manager.GetGadgetController(GadgetID.Odd, player, button);
            var chance = manager.GetGadgetController(GadgetID.Chance, player, new Button());
            var left = new Widget(GadgetWidgetType.TotalUsage);
            var gold = new Widget(GadgetWidgetType.Gold);
            manager.SetupWidget(left);
            manager.SetupWidget(gold);
            Assert.Equal("hidden", button.Text);
            odd.IsShownByGameplay = true;

            var seen = new List<string>();
            // The texts are read before Aply runs within the same string, so each line shows what
            // the player saw and then how that use was paid.
            while (odd.CanUse)
                seen.Add($"{button.Text}, {left.Text}, {gold.Text}: {(odd.Aply()!.IsFree ? "free" : "paid")}");
            // The free use leaves the owned booster at 1, the second use takes it, and the last
            // two cost 4 gold each: 10 becomes 6, then 2. "paid" therefore covers owned boosters
            // as well as gold.
            Assert.Equal(
                ["1 left, Left: 4, 10: free", "1 left, Left: 3, 10: paid", "4 gold, Left: 2, 10: paid", "4 gold, Left: 1, 6: paid"],
                seen
            );
            Assert.Equal((false, true, false, null), (button.IsInteractive, button.IsSpent, chance.CanUse, left.Text));
            Assert.Null(odd.Aply());
            // Only the two uses paid with gold are reported as purchases, and under OddEven
            // although the controller is for Odd.
            Assert.Equal([GadgetID.OddEven, GadgetID.OddEven], bought);
            Assert.Equal(1, refused);
        });
    }

    [Fact]
    public void Trying_out_a_board_costs_no_boosters_and_no_gold()
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City);
        player.NetPlayer.RoomInfo!.OwnerId = null;
        var account = new Account
        {
            Gold = 10,
            Owned = 1,
            Price = 4,
        };
        match.Do(() =>
        {
            match.Game.Context.Add<IGadgetAccount>(() => account);
            using var manager = new GadgetManager(match.Game.Context, new() { IsTrial = true }, new());
            manager.Purchaser.Purchased += _ => Assert.Fail("The backend would take gold for it.");
            var odd = manager.GetGadgetController(GadgetID.Odd, player, new Button());
            // Five uses are more than the one owned and the two that 10 gold would buy, so they
            // can only pass if a trial charges nothing.
            for (int i = 0; i < 5; i++)
                Assert.True(odd.Aply()!.IsFree);
        });
        Assert.Equal(1, account.Owned);
    }

    [Fact]
    public void Gold_runs_ahead_of_the_backend_until_that_says_something_else()
    {
        var account = new Account { Gold = 2000, Price = 500 };
        using var purchaser = new GadgetPurchaser(account);
        // Both purchases are taken off at once, 2000 to 1000, without waiting for the account to
        // report.
        Assert.True(purchaser.Purchase(GadgetID.OddEven) && purchaser.Purchase(GadgetID.OddEven));
        // Chance has no price here, so it is refused although 1000 gold is left.
        Assert.False(purchaser.Purchase(GadgetID.Chance));
        int After(int told)
        {
            account.Tell(told);
            return purchaser.CurrentGold;
        }
        // 1500 is the balance after the first purchase only, so the shown gold stays at 1000. The
        // report of 1000 confirms both. After that nothing is outstanding, and 1200 and even 1500
        // are taken as told.
        Assert.Equal([1000, 1000, 1200, 1500], new[] { 1500, 1000, 1200, 1500 }.Select(After));
    }

    [Theory]
    [InlineData(GadgetsMode.NoGadgets, false, 0)]
    [InlineData(GadgetsMode.GadgetsQuick, false, 15)]
    [InlineData(GadgetsMode.GadgetsQuick, true, 50)]
    [InlineData(GadgetsMode.GadgetsStandard, false, 30)]
    [InlineData(GadgetsMode.Custom, false, 0)]
    [InlineData(GadgetsMode.Unrestricted, false, 1000)]
    public void The_mode_limits_buttons_and_what_others_send(GadgetsMode gadgets, bool isTournament, int limit)
    {
        using var match = TestMatch.Open(out var player, out _, CellType.City);
        var mode = match.Room.GameModeSettings;
        (mode.GadgetsMode, mode.Tournament) = (gadgets, isTournament);
        // A guest has nothing of the account's.
        player.NetPlayer.RoomInfo!.OwnerId = null;
        match.Do(() =>
        {
            // 1000 owned is enough for the highest limit, so it is the mode that ends the loop and
            // not the stock.
            match.Game.Context.Add<IGadgetAccount>(() => new Account { Owned = 1000 });
            var odd = new GadgetManager(match.Game.Context, mode, new()).GetGadgetController(GadgetID.Odd, player, new Button());
            int used = 0;
            for (; odd.CanUse; used++)
                odd.Aply();
            Assert.Equal(limit, used);

            // Checks a decision as another player would send it and returns how many of its one
            // gadget are accepted. Nothing is used up by it, so several calls can follow each
            // other.
            int Accept(GadgetID id, float cooldown) =>
                new ThrowDiceTurnConfig(match.Board, player, cooldown).Check(new([new(id, false)], 0)).AppliedGadgets.Count;
            // Leaves just one use, or stays at 0 for modes without gadgets. Odd passes even with a
            // cooldown of 1, whereas Double passes at 0 and is dropped at .3.
            player.SpendGadgets = Math.Max(0, limit - 1);
            Assert.Equal(
                limit > 0 ? (1, 1, 0) : (0, 0, 0),
                (Accept(GadgetID.Odd, 1), Accept(GadgetID.Double, 0), Accept(GadgetID.Double, .3f))
            );
            // With the limit reached, a sent gadget is dropped in all the modes tested but
            // Unrestricted, whose 1000 binds the button and not what others send.
            player.SpendGadgets = limit;
            Assert.Equal(gadgets == GadgetsMode.Unrestricted ? 1 : 0, Accept(GadgetID.Odd, 0));
        });
    }
}
