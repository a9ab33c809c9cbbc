/*
 * Runs the whole game against a backend within the process and checks what a player has chosen,
 * bought, activated or filtered. A test starts one or more GameRun objects over the same backend
 * and data folder, which is how a later run can find what an earlier one stored. Until lets the
 * game go on until a condition holds, and run.World.Do is where the services are used. Where the
 * backend's own answer will not do, a test hands Start a function that replaces the reply to
 * chosen calls.
 */
using Mercavia.Services;
using Mercavia.Tests.App;
using Newtonsoft.Json;

namespace Mercavia.Tests.Cosmetics;

public sealed class SelectionTests : IDisposable
{
    /// <summary>
    /// The backend and the folder belong to the test and not to a run, so they outlive a game that
    /// is closed and started again.
    /// </summary>
    readonly BackendService _backend = new();
    readonly DataFolder _folder = new();

    /// <summary>
    /// Runs are closed by their using within the test, so by now no game of the test still needs
    /// the backend or the folder.
    /// </summary>
    public void Dispose()
    {
        _backend.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// The function gets the name and the body of a call; the tests return null for calls they
    /// don't want to replace. The run is handed over once it is ready, and the caller has to
    /// dispose of it.
    /// </summary>
    GameRun Start(Func<string, string, string?>? answer = null)
    {
        var run = new GameRun(new BackendLine(_backend, answer), dataFolder: _folder.Path);
        run.Until(() => run.IsReady);
        return run;
    }

    [Fact]
    public void What_was_chosen_comes_back_with_the_player()
    {
        // Answered at once, so that the choice is kept however fast the game ends.
        using (var run = new GameRun(new InProcessConnection(_backend), dataFolder: _folder.Path))
        {
            run.Until(() => run.IsReady);
            var dice = run.Services.SelectedDiceProvider;
            run.World.Do(() =>
            {
                Assert.Equal(["0"], dice.Selection);
                // The same die is taken for slot 0 on the next line, so it is the slot that is
                // refused here: there is room for only one.
                Assert.False(dice.TrySelect(1, "dice_01_02"));
                Assert.True(dice.TrySelect(0, "dice_01_02"));
            });
        }
        using var next = Start();
        // The test waits instead of asserting at once, since the stored choice may arrive after
        // the game is ready.
        next.Until(() => next.Services.SelectedDiceProvider.IsSelected("dice_01_02"));
    }

    /// <summary>
    /// One unknown member is replaced: with 04, 03 and 01 taken, xx becomes 02. Four times the same
    /// character is accepted as it is. A party of three, or text that is no valid JSON, is dropped
    /// as a whole for the default 01 to 04.
    /// </summary>
    [Theory]
    [InlineData("04 03 02 01", "04 03 02 01")]
    [InlineData("04 03 xx 01", "04 03 02 01")]
    [InlineData("04 04 04 04", "04 04 04 04")]
    [InlineData("04 03 02", "01 02 03 04")]
    [InlineData("", "01 02 03 04")]
    [InlineData(null, "01 02 03 04")]
    public void A_stored_party_that_can_t_be_played_is_mended_or_ignored(string? stored, string expected)
    {
        // Null stands for a stored value that is broken: "[1" is an array that never closes.
        string json = stored == null ? "[1" : JsonConvert.SerializeObject(stored.Split(' ').Select(number => "character_01_" + number));
        // User data are strings, so the party is JSON inside JSON and is serialized twice.
        string reply = JsonConvert.SerializeObject(new { Value = new Dictionary<string, string> { ["currentParty"] = json } });
        bool answered = false;
        // The assignment in the condition notes that the game has asked for the party; it runs
        // only when both checks before it hold.
        using var run = Start((name, body) => name == "GetUserData" && body.Contains("currentParty") && (answered = true) ? reply : null);
        run.Until(() => answered);
        // The flag is set when the reply is handed out, before the game has read it, so a little
        // more time has to pass.
        run.World.Step(.1);
        run.World.Do(() =>
            Assert.Equal(expected.Split(' ').Select(number => "character_01_" + number), run.Services.SelectedCharactersProvider.Selection)
        );
    }

    [Fact]
    public void A_player_comes_to_the_table_as_he_chose()
    {
        using var run = Start();
        var services = run.Services;
        // The seat is compared with the user's data, so those must have arrived first: an avatar
        // name, and a name other than "Expert".
        run.Until(() => services.UserInfo.AvatarName != null && services.UserInfo.Name != "Expert");
        run.World.Do(() =>
        {
            services.SelectedDiceProvider.TrySelect(0, "dice_01_03");
            // The skin is chosen by its item id, but the seat carries its MoneyType.
            services.SelectedMoneySkinProvider.TrySelect(0, services.MoneySkinsSet.Definitions.ElementAt(1).ItemId);
            var seat = services.RoomPlayerInfoProvider.GetPlayerInfo("7", "user");
            Assert.Equal(
                ("7", services.UserInfo.Name, "dice_01_03", services.MoneySkinsSet.Definitions.ElementAt(1).MoneyType),
                (seat.Id, seat.NickName, seat.DiceId, seat.MoneyType)
            );
            Assert.Contains(seat.IconId, services.SelectedCharactersProvider.Selection);
            // He has the face of his pawn there until he chooses one.
            Assert.Null(seat.AvatarUrl);
        });
    }

    [Fact]
    public void Another_account_begins_with_choices_of_its_own()
    {
        using var run = Start();
        // Kept before the second login, because UserInfo will then speak of the other account.
        string first = run.Services.UserInfo.MasterId;
        run.World.Do(() =>
        {
            run.Services.SelectedDiceProvider.TrySelect(0, "dice_01_02");
            run.Services.Config.CustomID = "second";
            run.Services.GameService.Login();
        });
        // Being logged in is not enough, as that may still be true of the first account; the id
        // must have changed as well.
        run.Until(() => run.Services.GameService.IsLoggedIn && run.Services.UserInfo.MasterId != first);
        run.World.Do(() => Assert.Equal(["0"], run.Services.SelectedDiceProvider.Selection));
    }

    [Fact]
    public void A_single_thing_is_bought_with_the_new_balance_known_at_the_end()
    {
        using var run = Start();
        var seen = new List<string>();
        run.World.Do(() =>
        {
            var shop = run.Services.ShopService;
            shop.PurchaseSucceded += (_, _) => seen.Add("done");
            shop.PurchaseFailed += (_, _) => seen.Add("failed");
            shop.Purchase(new Thing(true), () => seen.Add("bought"), null);
            // Either callback may be null. Thing answers at once, so the order of the entries
            // shows only what the shop itself does.
            shop.Purchase(new Thing(false), null, () => seen.Add("told"));
        });
        run.Until(() => seen.Count == 4);
        // The success is announced last: the buyer's callback runs at once, but the event waits
        // while the second purchase already fails. On failure the event comes before the callback.
        Assert.Equal(["bought", "failed", "told", "done"], seen);
    }

    sealed class Thing(bool canBeHad) : IPurchasable
    {
        public IPrice? Price => null;

        public void Purchase(Action onComplete, Action onFailure) => (canBeHad ? onComplete : onFailure)();
    }

    [Fact]
    public void A_match_can_demand_a_background_until_it_ends()
    {
        using var run = Start();
        var backgrounds = run.Services.SelectedBackgroundProvider;
        run.World.Do(() =>
        {
            string own = backgrounds.Selection[0],
                other = run.Services.BackgroundSet.Definitions.Last().ItemId;
            var seen = new List<string>();
            backgrounds.ItemSelected += (_, id) => seen.Add(id);
            backgrounds.TryTemporarySelect(0, other);
            Assert.True(backgrounds.IsSelected(other));
            run.Services.GameStateNotifier.Notify(GameState.MainMenu);
            // The demanded background and the return to the player's own are both announced, in
            // this order; the main menu is what ends the demand.
            Assert.Equal([other, own], seen);
        });
    }

    [Fact]
    public void Activated_items_can_be_worn()
    {
        const string Unicorn = "character_02_02";
        // Three layers of JSON lie in each other: Result is a string of JSON, and its resultJSON
        // is a string of JSON again.
        string reply = """{"Value":{"Result":"{\"resultJSON\":\"{\\\"DefinitionID\\\":\\\"character_02_02\\\"}\"}"}}""";
        bool activated = false;
        // The flag turns true only if the request names the platform of the item. Until then
        // GetUserData is not replaced, so the item can't seem activated before it was asked for.
        using var run = Start(
            (name, body) =>
                name == "RunFunction" && body.Contains("\"ActivateItem\"") && (activated = body.Contains("PlayfabItems")) ? reply
                : activated && name == "GetUserData" && body.Contains("ActivatedItems")
                    ? """{"Value":{"ActivatedItems":"[\"character_02_02\",\"from another game\"]"}}"""
                : null
        );
        var characters = run.Services.CharactersDataProvider;
        bool? confirmed = null;
        run.World.Do(() =>
        {
            Assert.False(characters.IsActivated(Unicorn));
            // Null is a valid question and means not activated.
            Assert.False(characters.IsActivated(null));
            characters.ActivateItem(
                new SingleInstanceItemsStack(InventoryPlatform.PlayfabItems, Unicorn, 1, "piece"),
                "2",
                "character",
                success => confirmed = success
            );
        });
        run.Until(() => characters.IsActivated(Unicorn));
        Assert.True(confirmed);
        // An id that is not from this game's catalogue is kept and counts as activated.
        Assert.True(characters.IsActivated("from another game"));
    }

    [Fact]
    public void Styles_that_are_hidden_stay_so()
    {
        using var run = Start();
        run.World.Do(() =>
        {
            var variable = run.Services.Variables.DiceFilterSettings;
            // Each call builds a new provider from the stored value, so the last assertion reads
            // what was saved and not what the first provider remembers.
            FiltersProvider<DiceDefinition> Filters() => new(run.Services.DiceSet, variable.Value, settings => variable.Value = settings);
            var filters = Filters();
            Assert.All(filters.FiltersDataArray, filter => Assert.True(filter.IsCurrentlyOn));
            filters.UpdateFilter("Skin02", false);
            // There is no such style, and the unknown id leaves no trace in the filters.
            filters.UpdateFilter("Skin99", false);
            filters.SaveFilterSettings();
            Assert.Equal(["Skin02"], Filters().FiltersDataArray.Where(filter => !filter.IsCurrentlyOn).Select(filter => filter.SkinId));
        });
    }
}
