using Mercavia.Services;

namespace Mercavia;

/// <summary>Knows which day, week and month it is by the server's clock, and tells when another begins.</summary>
public interface IGameDays
{
    /// <summary>
    /// Another day, week or month is there, also after a sleep or when the line was gone for long. Whoever shows what a period brings asks the
    /// backend again. When several begin at once, the shortest is told first.
    /// </summary>
    event Action<Period>? Began;

    /// <summary>Null until the server has told it.</summary>
    CalendarPage? Today { get; }

    /// <summary>Begins to ask the server. After another sign-in it begins anew.</summary>
    void Follow();
}
