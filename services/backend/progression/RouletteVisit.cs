/*
 * Loads a player's counts for one wheel today, shows them as Data, and changes them by turning the
 * wheel or trading things for tickets. The constructor finds the wheel and the day's counts; Spin
 * and Trade check a request against Data, move tickets, chips or prizes, and store the new counts
 * through Write. Free turns follow from the count of turns, so that count may rise only after the
 * price is worked out.
 */
namespace Mercavia.Services;

/// <summary>A player at one of the wheels, and what he has done there today.</summary>
sealed class RouletteVisit
{
    readonly BackendCall _call;
    readonly string _name;
    readonly Roulette _wheel;
    Today _today;

    public RouletteVisit(BackendCall call, string name)
    {
        (_call, _name, _wheel) = (call, name, Find(call, name, call.Today()));
        // Counts from an earlier day give way to zeros. These are stored only when Write is
        // called, so merely looking at a wheel saves nothing.
        _today =
            call.Data.ReadState<Today>(call.PlayerId, Key) is { } last && !call.IsNew(Period.Day, last.Time) ? last : new(call.Now, 0, 0);
    }

    string Key => "Roulette" + _name;

    /// <summary>Tickets that were won or traded. The free ones of a day are none: they are its first turns.</summary>
    string Ticket => $"{_name.ToLowerInvariant()}_roulette_ticket";

    bool TakesTickets => _wheel.CurrentSpinCost == null;

    int FreeTickets => Math.Max(0, _wheel.FreeTickets - _today.Spins);

    /// <summary>
    /// Past the end of the price list the last price holds: with costs 0, 50, 100 and four turns
    /// done, the index is min(4, 2) and the next turn costs 100.
    /// </summary>
    public RouletteData Data =>
        new(
            _call.Calendar.StartOf(Period.Day, _call.Today() + 1),
            _wheel.Content,
            Math.Max(0, _wheel.MaxRotations - _today.Spins),
            _wheel.MaxRotations,
            _today.Exchanged,
            _wheel.TicketPrice,
            TakesTickets ? FreeTickets + _call.Inventory.Count(_call.PlayerId, Ticket) : 0,
            _wheel.CurrentSpinCost is { } costs ? costs[Math.Min(_today.Spins, costs.Count - 1)] : 0
        );

    /// <exception cref="FunctionException">There is no such wheel.</exception>
    public static Roulette Find(BackendCall call, string name, int day) =>
        call.GetContent<Dictionary<string, Roulette>>("Roulettes", Period.Day, day).GetValueOrDefault(name)
        ?? throw new FunctionException("There is no such wheel");

    /// <summary>Takes what the turns cost, and gives what they bring.</summary>
    /// <returns>Things of a kind together.</returns>
    public Reward[] Spin(int count)
    {
        var data = Data;
        // SpinAll comes here with 0 when tickets or turns have run out.
        if (count < 1 || TakesTickets && count > data.SpinsLeft)
            throw new FunctionException("There are no turns left");
        // Free turns go first: three turns with one still free take two tickets.
        if (TakesTickets)
            _call.Inventory.Take(_call.PlayerId, Ticket, Math.Max(0, count - FreeTickets), "wheel");
        else
            _call.Pay(Currencies.Chips, data.CurrentSpinCost, "wheel");
        Reward[] prizes =
        [
            .. Enumerable
                .Range(0, count)
                .Select(_ => _wheel.Draw(Random.Shared))
                .GroupBy(pie => pie.Type)
                .Select(same => new Reward(same.Key, same.Sum(pie => pie.Value))),
        ];
        _call.Grant(prizes, "wheel");
        Write(_today with { Spins = _today.Spins + count });
        return prizes;
    }

    /// <summary>Takes things for tickets.</summary>
    public void Trade(ExchangedItem[] things, Predicate<string> isWanted)
    {
        var data = Data;
        // At a price of 3, seven things make two tickets with one left over, which is refused.
        long count = ExchangeFunctions.Take(_call, things, isWanted),
            tickets = count / _wheel.TicketPrice;
        if (tickets == 0 || count % _wheel.TicketPrice != 0)
            throw new FunctionException($"A ticket costs {_wheel.TicketPrice} things");
        // Free turns count as tickets held. With 10 turns a day, none used, 4 tickets exchanged
        // and 6 held, at most 10 - 6 = 4 more can be had.
        if (data.TicketAmount >= data.SpinsLeft || tickets > data.MaxRotations - Math.Max(data.ExchangedTickets, data.TicketAmount))
            throw new FunctionException("There are no more tickets today");
        _call.Grant(new Dictionary<string, int> { [Ticket] = (int)tickets }, "exchanged");
        Write(_today with { Exchanged = _today.Exchanged + (int)tickets });
    }

    void Write(Today today) => _call.Data.WriteState(_call.PlayerId, Key, _today = today);

    /// <param name="Time">When the player came first.</param>
    sealed record Today(DateTime Time, int Spins, int Exchanged);
}
