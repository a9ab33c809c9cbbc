/*
 * Adds tickets to what wheels have in common: how many there are, how many turns are left, and
 * whether more can be had. Most numbers come from Data and are 0 until it's there; the tickets are
 * kept in a variable of their own. When the inventory holds another number of tickets, the data is
 * requested anew, and OnDataUpdated then brings the variable and the waiting count up to date.
 */
namespace Mercavia;

/// <inheritdoc cref="IFortuneRouletteManager"/>
public sealed class FortuneRouletteManager : RouletteManagerBase, IFortuneRouletteManager
{
    readonly LogicAtomWindowLobby _window;
    readonly string _ticket;
    readonly FortuneRouletteSpinsVariable _tickets;
    /// <summary>
    /// What the inventory held last, kept only to notice a change; SpinTickets goes by the
    /// backend's number instead.
    /// </summary>
    int _ticketsOwned;

    /// <param name="window">Where it's turned: what leads there shows how often that can be.</param>
    /// <param name="ticket">An item.</param>
    public FortuneRouletteManager(IContext context, string key, LogicAtomWindowLobby window, string ticket)
        : base(context, key)
    {
        (_window, _ticket, _tickets) = (window, ticket, new(key));
        GameService.ExecuteAfterLogin(() => Items.InventoryDataUpdated += OnInventoryDataUpdated);
    }

    enum Waiting
    {
        Turns,
    }

    public int SpinTickets => _tickets.Value;

    public int MaxSpins => Data?.MaxRotations ?? 0;

    public int SpinsLeft => Data?.SpinsLeft ?? 0;

    public int ExchangedTickets => Data?.ExchangedTickets ?? 0;

    public int TicketPrice => Data?.TicketPrice ?? 0;

    public override bool CanSpin => IsFresh && SpinTickets > 0 && SpinsLeft > 0;

    /// <summary>
    /// A further ticket must still find a turn: with 2 tickets and 3 turns left it does, with 3 and
    /// 3 it doesn't. Tickets exchanged are also limited to MaxSpins.
    /// </summary>
    public bool CanGetMoreTickets => SpinTickets < SpinsLeft && ExchangedTickets < MaxSpins;

    IItemPlatformAggregator Items => ItemPlatformAggregator.UsingPlatforms(InventoryHelper.NonActivatedItemsPlatforms);

    public void GetRouletteRewardsForAllSpins(Action<IReadOnlyList<Services.Reward>> onSuccess, Action onFailure) =>
        Spin(CloudScripts.GetRouletteRewardsForAllSpins, onSuccess, onFailure);

    protected override void OnDataUpdated()
    {
        if (SpinTickets != Data!.TicketAmount)
            _tickets.Value = Data.TicketAmount;
        // The smaller number counts, as a turn needs both: 5 tickets with 3 turns left show 3.
        WaitingThings.Set(_window, Waiting.Turns, Math.Min(SpinTickets, SpinsLeft));
    }

    /// <summary>Tickets come among many prizes.</summary>
    void OnInventoryDataUpdated(object? sender, EventArgs e)
    {
        int count = Items.GetItemsQuantity(_ticket);
        // The inventory also changes for other items, and those needn't cost a request.
        if (count == _ticketsOwned)
            return;
        _ticketsOwned = count;
        RequestData();
    }
}
