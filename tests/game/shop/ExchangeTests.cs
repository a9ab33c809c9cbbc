/*
 * Checks two commands in a running game with its own backend: the one that exchanges stacks of
 * items for something else, and the one that waits until an expected number of items has arrived.
 * Commands are started inside the world and report through callbacks, so each test holds a
 * nullable result and lets the game run until it is set.
 */
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Shop;

public sealed class ExchangeTests : IDisposable
{
    readonly BackendService _backend = new();
    readonly GameRun _run;

    public ExchangeTests()
    {
        _run = new GameRun(new BackendLine(_backend));
        _run.Until(() => _run.IsReady);
    }

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// Claims two pieces of item 101 on any platform, though the backend has given the player none.
    /// </summary>
    sealed record Stack(InventoryPlatform Platform) : IItemsStack
    {
        public string Id => "101";
        public int Count => 2;
        public IReadOnlyList<string> InstanceIds => ["first", "second"];
    }

    /// <summary>
    /// Each platform listed becomes one stack, of which one piece is offered. Every row must fail,
    /// and for the reason named.
    /// </summary>
    [Theory]
    [InlineData("Tried to exchange items of different platforms!", InventoryPlatform.PlayfabItems, InventoryPlatform.SteamItems)]
    [InlineData("Can't consume an item of the platform: ActivatedItems", InventoryPlatform.ActivatedItems)]
    [InlineData("There is no way to a Steam inventory", InventoryPlatform.SteamItems)]
    public void Things_that_nobody_can_take_there_stay_the_players(string reason, params InventoryPlatform[] platforms)
    {
        // Null means that no answer has come yet, which must not be mistaken for a failure.
        bool? isDone = null;
        _run.World.Do(() =>
            new ProcessExchangeCommand(
                _run.Context,
                [.. platforms.Select(platform => ((IItemsStack)new Stack(platform), 1))],
                new(CloudScripts.TradePlayfabLootboxForTickets, CloudScripts.TradeLootboxForTickets),
                done => isDone = done
            ).Execute()
        );
        _run.Until(() => isDone != null);
        Assert.False(isDone);
        Assert.True(_run.Has(reason));
    }

    /// <summary>
    /// The count grows by one each time it is asked: three attempts reach the expected 3, while two
    /// end at 2 and fail.
    /// </summary>
    [Theory]
    [InlineData(3, true)]
    [InlineData(2, false)]
    public void New_things_are_waited_for_but_not_for_ever(uint attempts, bool isFound)
    {
        int answers = 0;
        bool? result = null;
        _run.World.Do(() =>
            new ValidateInventoryItemsCountCommand(_run.Context, () => 3, () => ++answers)
                .WithAttempts(attempts)
                .WithUpdatePeriod(TimeSpan.FromSeconds(1))
                .OnSuccess(() => result = true)
                .OnFailure(() => result = false)
                .Execute()
        );
        _run.Until(() => result != null);
        // The number of answers equals the attempts, so the command neither gives up early nor
        // asks once more.
        Assert.Equal((isFound, (int)attempts), (result, answers));
    }
}
