using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="IGameDays"/>
public sealed class GameDays(IContext context) : Entity(context), IGameDays
{
    /// <summary>Seconds after which the server is asked in any case: clocks are set, and machines sleep.</summary>
    const double Longest = 600;

    /// <summary>Seconds until a server that doesn't answer is asked again.</summary>
    const double Patience = 30;

    /// <summary>Seconds over which all clients spread their questions when a day begins.</summary>
    const double Spread = 3;

    Routine? _round;

    public event Action<Period>? Began;

    public CalendarPage? Today { get; private set; }

    public void Follow()
    {
        _round?.Stop();
        _round = World.Routines.Start(Ask());
    }

    IEnumerator Ask()
    {
        while (true)
        {
            var asked = Context.Get<BackendClient>()!.Send(new GetCalendar());
            yield return Wait.Until(() => asked.IsCompleted);
            if (asked.Result.Value is not { } page)
            {
                yield return Wait.RealSeconds(Patience);
                continue;
            }
            Turn(page);
            double left = Enum.GetValues<Period>().Min(period => (page[period].Ends - page.Time).TotalSeconds);
            yield return Wait.RealSeconds(Math.Min(left, Longest) + World.Random.NextDouble() * Math.Min(Spread, left / 10));
        }
    }

    void Turn(CalendarPage page)
    {
        var before = Today;
        Today = page;
        foreach (var period in Enum.GetValues<Period>())
            if (before != null && before[period].Number != page[period].Number)
                Began.Raise(World, period);
    }
}
