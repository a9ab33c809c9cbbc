/*
 * Plays the game against a BackendService of its own in each test and checks how gains reach the
 * player: as tiles in the chest-content window, in the inventory and in the purse on screen. A
 * test changes the game inside World.Do and then waits with Until, because balances and windows
 * follow the backend's answers. The balance and the purse are looked at apart, since the balance
 * grows first. Each GameRun is disposed when its test ends, before Dispose closes the backend that
 * it talks to.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Shop;

public sealed class RewardTests : IDisposable
{
    readonly BackendService _backend = new();

    /// <summary>
    /// Makes the cloud function at test.letter known before the first instance exists, so the
    /// letter test can ask for it by name; a static constructor runs only once for the type.
    /// </summary>
    static RewardTests() => CloudFunctions.Register(typeof(RewardTests));

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void What_a_code_gives_is_shown_and_in_the_purse()
    {
        using var run = new GameRun(new BackendLine(_backend));
        // Readiness alone isn't enough: the balance read below is the base of the later sums, so
        // it must have come from the backend.
        run.Until(() => run.IsReady && run.Services.PlayerInventoryService.GetCurrencyValue("ch") > 0);
        var inventory = run.Services.PlayerInventoryService;
        int chips = inventory.GetCurrencyValue("ch");
        run.World.Do(() => run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndEnterPromocode));
        // Looks the field up again at each call, so the last line sees its content after the
        // reward and not a stale state.
        InputField Field() => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<InputField>()).Last();
        run.World.Do(() => Field().Type("FIRST-GUEST-OF-THE-GRAND-HOTEL"));
        run.Press("promocode_button_accept_txt");
        run.Until(() => run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        var view = run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIChestContentView>()).Single();
        string[] shown = [.. view.Object.GetAllInChildren<Engine.Text>().Select(text => text.Content)];
        Assert.Contains("2 000", shown);
        Assert.Contains("10", shown);
        // The balance has the 2000 already, while the label in the purse must still say the old
        // sum; this order keeps the check of the purse from passing too early.
        run.Until(() => inventory.GetCurrencyValue("ch") == chips + 2000);
        // The purse waits until the player has taken them, and they have come.
        var purse = run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Purse>()).Single();
        string Sum() => purse.Object.GetInChildren<Engine.Text>()!.Content;
        Assert.Equal(Formatter.FormatInt(chips), Sum());
        run.Press("notifications_btn_take");
        run.Until(() => Sum() == Formatter.FormatInt(chips + 2000));
        // The code that was typed is gone from its field once the reward has been taken.
        run.Until(() => Field().Content.Length == 0);
    }

    [Fact]
    public void What_comes_during_a_match_covers_no_board_and_is_shown_in_the_menu()
    {
        using var run = new GameRun(new BackendLine(_backend), greets: true);
        bool IsShown() => run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndChestContent);
        run.Until(() => run.IsReady);
        var matches = run.Services.StartupManager;
        run.World.Do(() => matches.StartGameWithoutBetMode());
        // CurrentRoomSettings is used right after this, so the window must be open and the manager
        // done with its work first.
        run.Until(() => run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndWithoutBet) && !matches.IsBusy);
        run.World.Do(() =>
        {
            matches.CurrentRoomSettings!.CreateBot(1);
            matches.Start(LogicAtomWindowLobby.WndWithoutBet);
        });
        run.Until(() => matches.GamePlayManager?.BoardManager != null);
        // False means that no window was shown now. The reward is kept all the same, as the window
        // opens after the match without another HandOver.
        run.World.Do(() => Assert.False(run.Services.RewardsDisplayer.HandOver(new Dictionary<string, ulong> { ["ch"] = 2000 })));
        // Gives a window that would come late the time to appear, or the check after it would
        // prove little.
        run.World.Step(1);
        Assert.False(IsShown());
        run.World.Do(() => matches.LeaveGame(GameState.Exit));
        run.Until(IsShown);
    }

    [Fact]
    public void What_was_bought_or_won_is_shown_once_with_its_sum()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        run.World.Do(() =>
        {
            // An empty reward opens no window and says so with false.
            Assert.False(run.Services.RewardsDisplayer.ShowRewardWindow(new Dictionary<string, ulong>()));
            string[] ids =
            [
                "Item_character_02_01",
                "character_02_01",
                "boosters_10_double",
                "booster_double",
                "exchange_wnd_tickets_offer",
            ];
            Assert.True(run.Services.RewardsDisplayer.ShowRewardWindow(ids));
        });
        var view = run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<UIChestContentView>()).Single();
        Assert.Contains("×2", view.Object.GetAllInChildren<Engine.Text>().Select(text => text.Content));
        // Five ids make two tiles: both booster ids are summed in one, 10 + 1 = 11, and the offer
        // gives 3 tickets. Neither character id has a tile in the container.
        Assert.Equal(
            [("booster_double", 11ul), (VirtualCurrenciesDefinition.TournamentTickets, 3ul)],
            view.Container.GetAllInChildren<SkinIndicator>().Select(tile => (tile.Thing.Id, tile.Thing.Amount))
        );
    }

    [Fact]
    public void What_lay_in_a_letter_is_shown_and_in_the_purse()
    {
        // Replies come at once, before the window has opened.
        using var run = new GameRun(new InProcessConnection(_backend));
        run.Until(() => run.IsReady && run.Services.PlayerInventoryService.GetCurrencyValue("ch") > 0);
        int chips = run.Services.PlayerInventoryService.GetCurrencyValue("ch");
        var windows = run.Services.LobbyUIManager;
        // The second time the window was left at the letters.
        for (int letter = 1; letter <= 2; letter++)
        {
            // The mail is requested only in the success handler, when the letter has been written;
            // a request sent beside the script could come back without it.
            run.World.Do(() =>
                run.Services.GameService.ExecuteCloudScript(
                    new CloudScript("test.letter").OnSuccess(() => run.Services.MailboxManager.RequestMail())
                )
            );
            run.Until(() => run.Services.MailboxManager.HaveNewMail);
            run.World.Do(() => windows.ShowWindow(LogicAtomWindowLobby.WndNotifications));
            run.Until(() => run.Buttons.Contains("notifications_btn_take"));
            run.Press("notifications_btn_take");
            run.Until(() => windows.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
            // Counted from the balance before the loop: chips + 500 after the first letter, chips
            // + 1000 after the second.
            run.Until(() => run.Services.PlayerInventoryService.GetCurrencyValue("ch") == chips + 500 * letter);
            run.World.Do(() =>
            {
                windows.CloseWindow(LogicAtomWindowLobby.WndChestContent);
                windows.CloseWindow(LogicAtomWindowLobby.WndNotifications);
            });
            // The chest window must have reported its closing before the next letter is written.
            run.Until(() => run.Has("Window Closed WndChestContent"));
        }
    }

    /// <summary>
    /// Runs on the backend for the player who calls it and puts 500 chips into his mailbox. The
    /// item is called chips here, though the tests read the balance as ch.
    /// </summary>
    [CloudFunction("test.letter")]
    static void Write(BackendCall call) =>
        Mailbox.Send(call, call.PlayerId, new Mail("header", "text", Items: new Dictionary<string, int> { ["chips"] = 500 }));

    [Fact]
    public void Whoever_won_chips_sees_them_before_he_leaves_the_match()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        bool hasLeft = false;
        run.World.Do(() =>
        {
            // A window manager for the result window alone stands in for a whole match; its
            // AfterWindowClosed tells when the player has really left.
            var windows = new UIManager<LogicAtomWindowGameplay>(run.World);
            windows.AddWindow(LogicAtomWindowGameplay.WndResult, new UIResultWindowController(run.Context));
            windows.AfterWindowClosed += (_, _) => hasLeft = true;
            var winner = new Winner
            {
                PlayerSlot = "1",
                IsMine = true,
                WinType = WinType.Last,
                Award_type = AwardType.Chips,
                Award_count = 300,
            };
            // Closes the window as soon as it is shown. The closing must be held back until the
            // reward is taken, and the tile counts 300 won + 100 staked = 400.
            windows
                .ShowWindow(
                    LogicAtomWindowGameplay.WndResult,
                    new ResultWindowData([winner], false, false, new() { ModeWithBet = true, BetValue = 100 })
                )!
                .Close(WindowResult.Quit);
        });
        run.Until(() => run.Services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndChestContent));
        Assert.False(hasLeft);
        // His stake is back, too.
        run.Until(() => run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<Engine.Text>()).Any(text => text.Content == "400"));
        run.Press("notifications_btn_take");
        run.Until(() => hasLeft);
    }

    [Fact]
    public void Finer_things_come_first_and_unknown_ones_have_no_tile()
    {
        using var run = new GameRun(new BackendLine(_backend));
        // The rarity decides the order below, so the test waits until it is known for the finest
        // piece.
        run.Until(() => run.IsReady && run.Services.ItemRarityProvider.GetItemRarity("character_02_06") == ItemRarity.Legendary);
        run.World.Do(() =>
        {
            var row = new Template("Row", static root => root.Add<Canvas>()).Instantiate(run.World);
            // Apart from the unknown id, these stand in the reverse of the expected order, so the
            // result can only come from the sorting.
            string[] ids = ["gold", "no_such_thing", "ch", "booster_double", "dice_01_03", "character_01_01", "character_02_06"];
            // Create gives null for no_such_thing and OfType drops it, so seven ids leave six
            // tiles. The query is lazy: the tiles are made when the sort runs, still inside
            // World.Do.
            var tiles = ids.Select(id => run.Services.SkinIndicatorFactory.Create(row, id, 1)).OfType<SkinIndicator>();
            Assert.Equal(
                ["character_02_06", "character_01_01", "dice_01_03", "booster_double", "chips", "gold"],
                tiles.OrderDescending().Select(tile => tile.Definition.ItemId)
            );
        });
    }
}
