namespace Mercavia;

/// <summary>
/// Tells what players do in a match that tasks and quests ask for. It knows the board alone, so the referee counts the same as every client.
/// What is done for somebody who is away isn't his doing.
/// </summary>
public sealed class DeedWatch : IDisposable
{
    readonly BoardManagerEvents _events;
    readonly Action<Player, string, int> _done;

    /// <param name="done">Hears who did it, the task's id, and how much of it.</param>
    public DeedWatch(BoardManagerEvents events, Action<Player, string, int> done)
    {
        (_events, _done) = (events, done);
        events.PlayerMoved += OnMoved;
        events.PlayerTeleported += OnTeleported;
        events.RentPayed += OnRentPayed;
        events.PlayerTraveled += OnTraveled;
        events.MonopolyChanged += OnMonopolyChanged;
        events.RepurchasedCell += OnRepurchased;
        events.ResortBuilt += OnResortBuilt;
        events.HotelBuilt += OnHotelBuilt;
        events.PlayerSpentMoneyOnProperty += OnSpent;
        events.PlayerDrawnCard += OnCardDrawn;
    }

    public void Dispose() => _events.Forget(this);

    void Tell(Player player, string task, int value = 1)
    {
        if (player.PlayerState == PlayerState.Connected)
            _done(player, task, value);
    }

    void OnMoved(Player player, Cell start, IReadOnlyList<Cell> path) => Arrive(player, path[^1]);

    void OnTeleported(Player player, Cell from, Cell to) => Arrive(player, to);

    void Arrive(Player player, Cell cell)
    {
        if (cell.IsTrap())
            Tell(player, "goToIsland");
    }

    void OnRentPayed(Player payer, Player owner, uint value) => Tell(owner, "collectRent", (int)value);

    void OnTraveled(Player player, Cell cell) => Tell(player, "travel");

    void OnMonopolyChanged(Player? owner, IReadOnlyList<int> cells, bool isMonopoly)
    {
        if (isMonopoly && owner != null)
            Tell(owner, "monopoly");
    }

    void OnRepurchased(Cell cell, Player buyer, Player previousOwner, int price)
    {
        Tell(buyer, "buyOut");
        Tell(buyer, "spendOnProperty", price);
    }

    void OnResortBuilt(int cell, int level, Player player) => Tell(player, "buildResorts");

    void OnHotelBuilt(Cell cell, Player player, PlayerColor color) => Tell(player, "buildHotels");

    void OnSpent(Player player, int money) => Tell(player, "spendOnProperty", money);

    void OnCardDrawn(Player player, CardData card) => Tell(player, "chanceCards");
}
