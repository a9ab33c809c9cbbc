using Mercavia.Services;

namespace Mercavia;

/// <summary>Knows a wheel of prizes as it stands for the player today. The backend draws what comes, and gives it.</summary>
public interface IRouletteManagerBase
{
    /// <summary>The wheel has other prizes, or the player another number of turns.</summary>
    event Action? DataUpdated;

    /// <summary>The player was given these prizes.</summary>
    event Action<IReadOnlyList<Reward>>? Won;

    /// <summary>The backend has told of it.</summary>
    bool IsInitialized { get; }

    /// <summary>Clockwise.</summary>
    IReadOnlyList<RoulettePie> Rewards { get; }

    /// <summary>When it gets other prizes, and the player new turns.</summary>
    DateTime EndDate { get; }

    bool CanSpin { get; }

    /// <summary>Asks the backend until it answers.</summary>
    /// <param name="onFailure">It doesn't tell.</param>
    void RequestData(Action? onFailure = null);

    /// <summary>
    /// Turns the wheel once. While the backend can't be reached it's asked again and again, and turns it once all the same; so the prizes may
    /// come when the player is elsewhere.
    /// </summary>
    /// <param name="onSuccess">Gets what the backend has given.</param>
    void GetRouletteReward(Action<IReadOnlyList<Reward>> onSuccess, Action onFailure);

    /// <summary>What the coming days have, today's first.</summary>
    void RequestSchedule(Action<IReadOnlyList<RouletteDay>> onSuccess, Action onFailure);
}

/// <summary>A wheel that is turned for tickets.</summary>
public interface IFortuneRouletteManager : IRouletteManagerBase
{
    /// <summary>Those that are free today among them.</summary>
    int SpinTickets { get; }

    /// <summary>How often it can be turned a day.</summary>
    int MaxSpins { get; }

    int SpinsLeft { get; }

    /// <summary>Tickets that the player got for things today.</summary>
    int ExchangedTickets { get; }

    /// <summary>How many things one costs.</summary>
    int TicketPrice { get; }

    bool CanGetMoreTickets { get; }

    /// <summary>Turns it as often as there are tickets for today.</summary>
    /// <inheritdoc cref="IRouletteManagerBase.GetRouletteReward"/>
    void GetRouletteRewardsForAllSpins(Action<IReadOnlyList<Reward>> onSuccess, Action onFailure);
}

public static class FortuneRouletteExtensions
{
    /// <summary>Tells at once, and whenever it changes, when a wheel can be turned again; null while it can be turned today.</summary>
    /// <returns>Ends that.</returns>
    public static Action FollowTurns(this IFortuneRouletteManager wheel, Action<DateTime?> tell)
    {
        void Tell() => tell(wheel is { IsInitialized: true, SpinsLeft: 0 } ? wheel.EndDate : null);
        wheel.DataUpdated += Tell;
        Tell();
        return () => wheel.DataUpdated -= Tell;
    }
}

/// <summary>A wheel that is turned for chips.</summary>
public interface ICapitalistRouletteManager : IRouletteManagerBase
{
    int SpinCost { get; }
}
