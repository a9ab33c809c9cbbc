/*
 * Turns events of the board into counts for achievements and hands each to the callback given to
 * the constructor, which decides what becomes of it. The constructor subscribes one handler per
 * event; nearly all of them end in Tell, which drops players who aren't connected and amounts of
 * zero. Finish isn't driven by an event: the owner calls it once with the result, and it reports
 * without that check. The only thing remembered from one event to the next is _prisoner, set
 * before a throw and cleared by it.
 */
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Tells what players do in a match that achievements count. It knows the board alone, so the referee counts the same as every client. What is
/// done for somebody who is away isn't his doing.
/// </summary>
public sealed class FeatWatch : IDisposable
{
    /// <summary>Rounds of the match: a win before the first is a fast one, after the last a long one.</summary>
    const uint DeliberateWinTurn = 15,
        AverageWinTurn = 30,
        LongWayWinTurn = 50;

    /// <summary>
    /// A total multiplier of exactly 10 already counts.
    /// </summary>
    const float HighestMultiplier = 10;

    readonly IBoardManager _board;
    readonly Action<Player, AchievementGroup, long> _done;

    /// <summary>He is trying to get away from the island for the first time.</summary>
    Player? _prisoner;

    /// <param name="done">Hears who did it, what, and how much of it.</param>
    public FeatWatch(IBoardManager board, Action<Player, AchievementGroup, long> done)
    {
        (_board, _done) = (board, done);
        var events = board.Events;
        events.DiceThrown += OnDiceThrown;
        events.TwoPairsInaRow += OnTwoPairs;
        events.PlayerTooManyPairs += OnTooManyPairs;
        events.GadgetsApplied += OnGadgetsApplied;
        events.EscapedJailFirstTry += OnFirstTry;
        events.StartPassed += OnStartPassed;
        events.PlayerTraveled += OnTraveled;
        events.PlayerLandedOnTournamentCell += OnLandedOnTournament;
        events.PlayerDrawnCard += OnCardDrawn;
        events.HouseBuilt += OnHouseBuilt;
        events.HotelBuilt += OnHotelBuilt;
        events.MonopolyChanged += OnMonopolyChanged;
        events.TournamentSet += OnTournamentSet;
        events.CellRentMultiplierSetted += OnRentMultiplied;
        events.BlackoutApplied += OnBlackout;
        events.EarthQuackeDestroyedCell += OnEarthquake;
        events.PlayerDowngradedCell += OnWrecked;
        events.PlayerDestroyedCellViaDowngrade += OnWrecked;
        events.AchievementMoneyPaid += OnMoneyPaid;
        events.PlayerBankrupted += OnBankrupted;
    }

    /// <summary>
    /// Read anew at each event. Events that name no player are credited to whoever is active at the
    /// moment they are raised.
    /// </summary>
    Player Active => _board.CurrentActivePlayer;

    /// <summary>
    /// The handlers are all instance methods, so this object is the target of each subscription
    /// made in the constructor.
    /// </summary>
    public void Dispose() => _board.Events.Forget(this);

    /// <summary>Counts how the match was won.</summary>
    /// <param name="result">As it ended, a line for each player.</param>
    /// <param name="host">Seat of whoever leads the table.</param>
    public void Finish(IReadOnlyList<Winner> result, string? host)
    {
        uint turn = _board.BoardTurnCounter.CurrentTurn;
        // Several lines can carry a win, and each winner is then counted on his own.
        foreach (var line in result.Where(line => line.WinType != WinType.None))
        {
            if (_board.PlayersHolder.GetPlayerById(line.PlayerSlot!) is not { } winner)
                continue;
            // Goes straight to the callback and not through Tell, so a winner counts even if he
            // isn't connected when the match ends.
            void Count(AchievementGroup group, bool isDone = true)
            {
                if (isDone)
                    _done(winner, group, 1);
            }
            Count(AchievementGroup.Practice);
            var mode = _board.RoomSettings.GameModeSettings;
            // Winning is not enough here: the winner must sit in the host's seat, and the table
            // must be one for friends or an open one.
            Count(AchievementGroup.MyGame, winner.NetPlayer.RoomInfo?.Id == host && (mode.ModeWithFriend || mode.IsOpenedTable));
            // These overlap: a win in turn 10 counts as both deliberate and average, one in turn
            // 20 only as average. From turn 30 up to and including 50 none of the three counts;
            // turn 51 is the first long one.
            Count(AchievementGroup.DeliberateWin, turn < DeliberateWinTurn);
            Count(AchievementGroup.AverageWin, turn < AverageWinTurn);
            Count(AchievementGroup.LongwayWin, turn > LongWayWinTurn);
            // Exactly one group for each win. Any type without an arm of its own lands in
            // LastPlayer, so a new WinType needs an arm here if it is to count as something else.
            Count(
                line.WinType switch
                {
                    WinType.Line => AchievementGroup.LineMonopoly,
                    WinType.Tripple => AchievementGroup.TripleMonopoly,
                    WinType.Resort => AchievementGroup.Resorts,
                    _ => AchievementGroup.LastPlayer,
                }
            );
        }
    }

    /// <summary>
    /// The common gate of the event handlers. Amounts that come from the board, such as gadgets or
    /// money, may be zero and then leave no trace.
    /// </summary>
    void Tell(Player player, AchievementGroup group, long value = 1)
    {
        if (player.PlayerState == PlayerState.Connected && value > 0)
            _done(player, group, value);
    }

    void OnDiceThrown(Player player, IDiceRollResult roll)
    {
        Tell(player, AchievementGroup.DiceThrower);
        // The groups for sums must stand in the enum without gaps and in rising order from
        // ThreeSum: a sum of 7 gives ThreeSum + 4. Sums below 3 or above 11 have no group here.
        if (roll.Sum is >= 3 and <= 11)
            Tell(player, AchievementGroup.ThreeSum + (roll.Sum - 3));
        if (roll.IsEqual)
        {
            Tell(player, AchievementGroup.AnyPair);
            // All values are the same in a pair, so the first is enough. A pair of fours gives
            // OneOnePair + 3, which again needs the enum's members in unbroken order.
            Tell(player, AchievementGroup.OneOnePair + (roll.Values[0] - 1));
        }
        Tell(player, roll.IsEven ? AchievementGroup.Even : AchievementGroup.Odd);
        // Counts only if this same player was noted by OnFirstTry since the last throw.
        if (player == _prisoner && roll.IsEqual)
            Tell(player, AchievementGroup.Lucky);
        // Cleared after any throw, whoever made it. Otherwise a first try that failed would let a
        // later pair count as lucky.
        _prisoner = null;
    }

    void OnTwoPairs() => Tell(Active, AchievementGroup.PairDouble);

    void OnTooManyPairs(Player player, int allowed) => Tell(player, AchievementGroup.PairTriple);

    void OnGadgetsApplied(int count) => Tell(Active, AchievementGroup.GadgetMan, count);

    // The dice haven't fallen yet.
    void OnFirstTry() => _prisoner = Active;

    void OnStartPassed() => Tell(Active, AchievementGroup.StartPass);

    void OnTraveled(Player player, Cell cell) => Tell(player, AchievementGroup.Traveler);

    void OnLandedOnTournament() => Tell(Active, AchievementGroup.LoyalFan);

    void OnCardDrawn(Player player, CardData card) => Tell(player, AchievementGroup.CardDraw);

    void OnHouseBuilt(int oldLevel)
    {
        // Only a step up from a negative level counts; building on from level 0 or higher doesn't.
        if (oldLevel < 0)
            Tell(Active, AchievementGroup.Builder);
    }

    void OnHotelBuilt(Cell cell, Player builder, PlayerColor color) => Tell(builder, AchievementGroup.HotelsBuilder);

    void OnMonopolyChanged(Player? owner, IReadOnlyList<int> cells, bool isMonopoly)
    {
        // A change that leaves no monopoly, or a group of cells without an owner, brings nothing.
        if (isMonopoly && owner != null)
            Tell(owner, AchievementGroup.BasicMonopolyBuilder);
    }

    void OnTournamentSet(TournamentInfo tournament) => Tell(tournament.Owner, AchievementGroup.TournamentsOrganizer);

    void OnRentMultiplied(Cell cell)
    {
        if (cell.GetTotalMultipler() >= HighestMultiplier)
            Tell(Active, AchievementGroup.Multiplier);
    }

    void OnBlackout(Cell cell)
    {
        // One blackout counts in two groups, while an earthquake or a downgrade counts only for
        // EstateRuiner.
        Tell(Active, AchievementGroup.Light);
        Tell(Active, AchievementGroup.EstateRuiner);
    }

    void OnEarthquake(Cell cell) => Tell(Active, AchievementGroup.EstateRuiner);

    /// <summary>
    /// Serves both the downgrade of a cell and its destruction by one; the credit goes to the
    /// attacker named by the event, not to the active player.
    /// </summary>
    void OnWrecked(Cell cell, Player attacker) => Tell(attacker, AchievementGroup.EstateRuiner);

    void OnMoneyPaid(uint money, Player to, Player from)
    {
        // One payment counts for both sides by its full amount. Each side passes the gate by
        // itself, so a payer who is away doesn't cost the receiver his count.
        Tell(from, AchievementGroup.Investor, money);
        Tell(to, AchievementGroup.Billionaire, money);
    }

    void OnBankrupted(Player player, Player? landlord, bool isOwnDecision)
    {
        // Without a landlord nobody is credited. Whether the player gave up by his own decision
        // makes no difference here.
        if (landlord != null)
            Tell(landlord, AchievementGroup.BankruptcyInstigator);
    }
}
