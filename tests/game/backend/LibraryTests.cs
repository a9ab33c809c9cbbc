/*
 * Tests the classes that keep player data, wallet and inventory, using a real BackendService in
 * the same process. Results arrive through callbacks, so each step is started with World.Do and
 * awaited with Until before its outcome is compared. Calls that depend on each other are nested in
 * callbacks or separated by such waits. The small record classes at the end share key names, so
 * that one can overwrite or misread what another has written.
 */
using System.Text.Json.Nodes;
using Mercavia.Backend;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Backend;

public sealed class LibraryTests : IDisposable
{
    readonly BackendService _backend = new();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void Records_come_back_as_they_were_written_and_blank_texts_are_gone()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        var data = new PlayFabUserData(run.Services.Context);
        var time = new DateTime(2030, 1, 2, 3, 4, 5, DateTimeKind.Local);
        // The second write replaces just "words", the one key that Blank has, so the other values
        // of the first write remain. The read then keeps the starting text "as it was" instead of
        // "x" or a space. Nesting the calls keeps them in this order.
        Note? read = null;
        run.World.Do(() =>
            data.Write(
                new Note
                {
                    Count = -7,
                    Share = .1f,
                    Words = "x",
                    Time = time,
                    IsSeen = true,
                },
                () => data.Write(new Blank(), () => data.Read<Note>(note => read = note, () => { }), () => { }),
                () => { }
            )
        );
        run.Until(() => read != null);
        Assert.Equal((-7, .1f, "as it was", time, true), (read!.Count, read.Share, read.Words, read.Time, read.IsSeen));

        // What the record has no room for is a failure, like what makes no sense.
        bool hasFailed = false;
        // Both records use the key "count", and 99999999999 is above the largest int, 2147483647.
        // The read must end in the failure callback and not in an exception or a cut number.
        run.World.Do(() => data.Write(new Huge(), () => data.Read<Note>(_ => { }, () => hasFailed = true), () => { }));
        run.Until(() => hasFailed);
    }

    [Fact]
    public void The_numbers_of_a_new_player_are_saved_together_and_later_ones_until_the_backend_has_time()
    {
        // Collects the data of each save that mentions gamesWon, including the refused one. The
        // second gets the error "Busy", so a third shows that the game sent it again by itself.
        var saved = new List<JsonNode>();
        using var run = new GameRun(new BackendLine(_backend, (operation, body) =>
            {
                if (operation != nameof(UpdateUserData) || !body.Contains("gamesWon"))
                    return null;
                saved.Add(JsonNode.Parse(body)!["Data"]!);
                return saved.Count == 2 ? """{"Error":{"Code":1199,"Message":"Busy"}}""" : null;
            }));
        run.Until(() => run.IsReady);
        SecuredValueAsPlayerData Number(string name) => new(run.Context, 0, name, true, false);
        run.World.Do(() => Number("gamesWon").Set(3));
        run.Until(() => saved.Count == 1);
        run.World.Do(() =>
        {
            // With autosave off this number causes no save, and it does not travel along with the
            // next one either: the repeated save holds gamesWon alone.
            Number("firstTime").Set(0, disableAutosave: true);
            Number("gamesWon").Set(4);
        });
        run.Until(() => saved.Count == 3);
        // The first save of a new player holds 16 numbers at once, although just one was set.
        Assert.Equal((16, "3"), (saved[0].AsObject().Count, (string?)saved[0]["gamesWon"]));
        Assert.Equal("""{"gamesWon":"4"}""", saved[2].ToJsonString());
    }

    [Fact]
    public void A_new_player_has_name_and_picture_also_when_the_backend_is_slow()
    {
        // Without this option SetResult would run the waiting reply on the test's own thread,
        // inside the call.
        var late = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        using var run = new GameRun(new LateLine(_backend, nameof(SetDisplayName), late.Task));
        // The game has to become ready while the name is still unanswered, and it shows the
        // default name until then.
        run.Until(() => run.IsReady);
        var user = run.Services.UserInfo;
        Assert.Equal(UserInfo.DefaultName, user.Name);
        late.SetResult();
        run.Until(() => user.Name != UserInfo.DefaultName && user.AvatarName != null);
    }

    /// <summary>One operation is answered late.</summary>
    sealed class LateLine(BackendService backend, string operation, Task until) : IBackendConnection
    {
        public async Task<string> Exchange(BackendMessage message, CancellationToken cancel)
        {
            // The backend does its work at once and just the reply is held back, so the name is
            // already taken there while the game doesn't know it yet.
            string reply = backend.Handle(message);
            if (message.Operation == operation)
                await until;
            return reply;
        }
    }

    [Fact]
    public void A_wallet_keeps_its_currencies_and_an_inventory_its_items()
    {
        using var run = new GameRun(new BackendLine(_backend));
        run.Until(() => run.IsReady);
        // Two currencies are asked for and one remains after the refresh, as Single below
        // requires. The item, in contrast, stays listed with a count of 0.
        var wallet = new PlayFabWallet(run.Services.Context, [new("money", "ch"), new("real", "RM")]);
        var inventory = new PlayFabInventory(run.Services.Context, [new("double", "booster_double")]);
        int done = 0;
        run.World.Do(() => wallet.Refresh(() => done++, () => { }));
        run.World.Do(() => inventory.Refresh(() => done++, () => { }));
        run.Until(() => done == 2);
        var chips = wallet.Currencies.Single();
        Assert.Equal(("double", 0), (inventory.Items.Single().Id, inventory.Items.Single().Count));
        int failed = 0;
        // The order matters: the player begins with 5000, so after the first 100 the next 5000
        // can't be paid. The item fails because there are 0 of it.
        run.World.Do(() => chips.Consume(100, () => done++, () => { }));
        run.World.Do(() => chips.Consume(5000, () => { }, () => failed++));
        run.World.Do(() => inventory.Items[0].Consume(1, () => { }, () => failed++));
        run.Until(() => done == 3 && failed == 2);
        run.World.Do(() => wallet.Refresh(() => done++, () => { }));
        run.Until(() => done == 4);
        // A refresh updates the existing currency object, so whoever holds it sees the new count
        // of 5000 - 100 = 4900.
        Assert.Same(chips, wallet.Currencies.Single());
        Assert.Equal(4900, chips.Count);
    }

    /// <summary>
    /// Has the same key as Note but holds text, so a number too large for Note can be stored.
    /// </summary>
    class Huge
    {
        [Key("count")]
        public string Count { get; set; } = "99999999999";
    }

    class Note
    {
        [Key("count")]
        public int Count { get; set; }

        [Key("share")]
        public float Share { get; set; }

        /// <summary>
        /// The starting text shows whether reading left the property alone.
        /// </summary>
        [Key("words")]
        public string Words { get; set; } = "as it was";

        [Key("time")]
        public DateTime Time { get; set; }

        [Key("seen")]
        public bool IsSeen { get; set; }
    }

    sealed class Blank
    {
        [Key("words")]
        public string Words { get; set; } = " ";
    }
}
