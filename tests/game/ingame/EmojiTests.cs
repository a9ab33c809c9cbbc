/*
 * Checks the emoji of a match: those thrown across the board, the basket that limits the throws,
 * the small ones shown beside a player, and the panel that offers them. Messages are sent through
 * the match as if they came from a player, controls are pressed through the binder of the windows,
 * and the outcome is read from components in the scene or from events. The basket is tested on a
 * service of its own with a store that answers on command. Errors logged along the way fail the
 * test when it's disposed.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.GameView;
using Mercavia.Tests.Input;
using R3;

namespace Mercavia.Tests.Ingame;

/// <summary>A person at a table of bots, who has more on his mind than money.</summary>
public sealed class EmojiTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Seed = 1 });
    readonly List<string> _faults = [];
    readonly WatchedMatch _match;

    public EmojiTests()
    {
        // Subscribed before the match is made, so that faults during its start are collected too.
        _world.Log.Written += line =>
        {
            if (line.Kind is LogKind.Error or LogKind.Exception)
                _faults.Add(line.Message + line.Stack);
        };
        _match = new WatchedMatch(_world, CellSkin.Classic).WithPerson().WithWindows().Start();
        Step(1);
    }

    public void Dispose()
    {
        _match.Dispose();
        _world.Dispose();
        // Checked last, so that errors logged while match and world are taken down count as well.
        Assert.Empty(_faults);
    }

    void Step(double seconds)
    {
        for (double time = 0; time < seconds; time += .05)
            _world.Step(.05);
    }

    /// <summary>
    /// Controls are bound under their kind and their id as text, with "0" for those that exist
    /// once. If nothing is bound, this throws and the test fails.
    /// </summary>
    void Press(EventSource control, int id = 0) => _world.Do(() => _match.Windows.UIBinder.GetBindedSource(control, $"{id}")!.Invoke());

    int Count<T>()
        where T : Component => _world.Scenes.Top.Sum(root => root.GetAllInChildren<T>().Count());

    /// <summary>
    /// The message is written by its runtime type and goes to all receivers, this client among
    /// them, which is how it comes back to be shown.
    /// </summary>
    void Say(MessageCode code, object message) =>
        _match.Messages.SendEvent(code, PhotonSerializer.ToBytes(message.GetType(), message), EventReceivers.All);

    [Fact]
    public void Every_emoji_flies_hits_and_leaves_nothing_behind()
    {
        var (from, to) = ($"{_match.Room.MyPlayerId}", "1002");
        EmojiDefinition[] all = [];
        _world.Do(() => all = [.. new Entity(_match.View.Context).Smiles3DSet.Definitions]);
        // An empty set would let the loop below pass without having tested anything.
        Assert.True(all.Length > 20);
        foreach (var emoji in all)
        {
            Say(MessageCode.Smile3D, new ThrowSmileMessage(emoji.ItemId, from, to));
            bool hit = false;
            // A hit may be gone again before the five seconds are over, so it's looked for after
            // each step and remembered.
            for (double time = 0; time < 5; time += .05)
            {
                Step(.05);
                hit |= Count<SmileHit>() > 0;
            }
            Assert.True(hit, emoji.ItemId);
            // The id stands on both sides only so that a failure tells which emoji was left over.
            Assert.Equal((emoji.ItemId, 0, 0), (emoji.ItemId, Count<SmileThrower>(), Count<SmileHit>()));
        }
    }

    [Fact]
    public void Nobody_hides_the_board_behind_what_he_throws()
    {
        string emoji = "";
        _world.Do(() => emoji = new Entity(_match.View.Context).Smiles3DSet.Definitions.First().ItemId);
        for (int i = 0; i < 20; i++)
            Say(MessageCode.Smile3D, new ThrowSmileMessage(emoji, $"{_match.Room.MyPlayerId}", "1002"));
        Step(.1);
        // Twenty throws by the same player arrive at once, and only one is in flight.
        Assert.Equal(1, Count<SmileThrower>());
    }

    [Fact]
    public void The_basket_empties_with_a_pause_between_throws_and_is_refilled()
    {
        _world.Do(() =>
        {
            var players = _match.Board.PlayersHolder;
            bool isOwner = false;
            // MaySpend reads the variable anew at each call, so setting isOwner later changes the
            // answer of this same service.
            using var smiles = new SmilesService(_match.View.Context, players, _match.Messages) { MaySpend = () => isOwner };
            int bought = 0;
            using var purchases = smiles.ObserveBasketPurchase().Subscribe(_ => bought++);
            smiles.Throw(players.Players[1]);
            smiles.Throw(players.Players[1]);
            // A full basket holds 5. The second throw follows the first without a pause and is
            // ignored, so 4 are left and not 3.
            Assert.Equal(4, smiles.RemainingThrows.CurrentValue);
            for (int i = 0; i < 4; i++)
            {
                // With 5.1 seconds before each, all four throws count and the basket goes from 4
                // to 0.
                _world.Step(5.1);
                smiles.Throw(players.Players[2]);
            }
            Assert.Equal((0, 0), (smiles.RemainingThrows.CurrentValue, bought));
            // Who wants to see none gets none by mistake.
            var options = new Entity(_match.View.Context).Variables;
            options.DoMuteEmojis = true;
            smiles.Throw(players.Players[1]);
            options.DoMuteEmojis = false;
            smiles.Throw(players.Players[1]);
            // Gold is asked for first.
            Assert.Equal((0, 0), (smiles.RemainingThrows.CurrentValue, bought));
            var store = new Store();
            // One store stands for both interfaces. It's added only after the service was made,
            // which therefore has to look it up when a purchase is asked for.
            _match.View.Context.Add<IStore>(() => store);
            _match.View.Context.Add<IShopService>(() => store);
            smiles.PurchaseBasket();
            Assert.Equal(0, store.Asked);
            isOwner = true;
            smiles.PurchaseBasket();
            // While the first purchase is unanswered a second one is ignored, so the store is
            // asked once.
            smiles.PurchaseBasket();
            Assert.Equal(1, store.Asked);
            // Who was refused can try again.
            store.OnFailure!();
            Assert.Equal(0, smiles.RemainingThrows.CurrentValue);
            smiles.PurchaseBasket();
            Assert.Equal(2, store.Asked);
            store.OnSuccess!();
            Assert.Equal(5, smiles.RemainingThrows.CurrentValue);
            // An answer after the match concerns nobody.
            smiles.PurchaseBasket();
            // The purchase is still open here, and its late success must do no harm. The using
            // above disposes the service once more at the end, so Dispose has to bear a second
            // call.
            smiles.Dispose();
            store.OnSuccess!();
        });
    }

    [Fact]
    public void Emoji_are_shown_by_who_sends_them_and_nobody_speaks_for_others()
    {
        var seen = new List<Smile>();
        _match.Smiles.SmileRecieved += message => seen.Add(message.Smile);
        Press(EventSource.WndGameHudShowSmilesBtn);
        Step(.5);
        Assert.True(_match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndHudSmilesPanel));
        Press(EventSource.WndGameHudSmileBtn, (int)Smile.Pack_00_Smile_06);
        Step(.5);
        Assert.False(_match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndHudSmilesPanel));
        // The seat now belongs to someone else, while the next message, in the name of "1002", is
        // sent by this client. It must not be shown, and its emoji is missing from the list at the
        // end.
        _match.Room.RoomPlayersSettings.GetRoomPlayerInfo(1)!.OwnerId = "7";
        Say(MessageCode.Smile, new SmileMessage(Smile.Pack_00_Smile_01, "1002"));
        Step(.5);
        // Who has enough of them needn't wait for the next match.
        foreach (bool isMuted in new[] { true, false })
        {
            // The option is read for each message: the emoji sent while muted is dropped for good,
            // and the next one is shown again.
            _world.Do(() => new Entity(_match.View.Context).Variables.DoMuteEmojis = isMuted);
            Say(
                MessageCode.Smile,
                new SmileMessage(isMuted ? Smile.Pack_00_Smile_02 : Smile.Pack_00_Smile_03, $"{_match.Room.MyPlayerId}")
            );
            Step(.5);
        }
        Assert.Equal([Smile.Pack_00_Smile_06, Smile.Pack_00_Smile_03], seen);
    }

    [Fact]
    public void The_panel_leaves_the_pad_to_a_window_above_it()
    {
        // Pressed before the windows open, so that a pad is what the player has used last.
        new PadPlayer(_world).Press("north");
        Press(EventSource.WndGameHudShowSmilesBtn);
        Step(.5);
        Assert.True(_match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndHudSmilesPanel));
        _world.Do(() => _match.Windows.ShowWindow(LogicAtomWindowGameplay.WndGamePause));
        Step(.5);
        Assert.False(_match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndHudSmilesPanel));
        Assert.True(_match.Windows.IsWindowOpened(LogicAtomWindowGameplay.WndGamePause));
    }

    /// <summary>Sells baskets, and answers when it's told to.</summary>
    sealed class Store : IStore, IShopService, IProduct
    {
        public event EventHandler? PurchaseFailed;
        public event EventHandler? PurchaseSucceded;
        public event Action<IPurchasable>? Purchased;

        public int Asked { get; private set; }
        public Action? OnSuccess { get; private set; }
        public Action? OnFailure { get; private set; }
        /// <summary>
        /// The store is its own only product, which spares a second class.
        /// </summary>
        public IReadOnlyList<IProduct> Products => [this];
        public bool TransactionIsInProgress => false;
        public bool WasRefused => false;
        public string Id => "basket";
        public IPrice Price => new Price("gg", "", 1);

        public void Refresh(Action onComplete, Action onFailure) => onComplete();

        public void Purchase(Action onComplete, Action onFailure) => Asked++;

        public void Purchase(IPurchasable purchasable) => Purchase(purchasable, null, null);

        /// <summary>
        /// Neither callback is run here. They are kept until a test calls them, which leaves a
        /// purchase open for as long as it likes, and a new purchase replaces those of the one
        /// before.
        /// </summary>
        public void Purchase(IPurchasable purchasable, Action? onSuccess, Action? onFailure)
        {
            (Asked, OnSuccess, OnFailure) = (Asked + 1, onSuccess, onFailure);
            _ = (PurchaseFailed, PurchaseSucceded, Purchased);
        }
    }
}
