namespace Mercavia;

/// <summary>Asks for the server's time and hands it on, at once or later.</summary>
public delegate void ServerTimeProvider(Action<DateTime> callback);

/// <summary>The beat of everything that is no scene object. Silent until <see cref="Run"/>; all arguments are seconds.</summary>
public interface IGameLoop
{
    /// <summary>Every fixed step of game time.</summary>
    event EventHandler<double> FixedTick;

    /// <summary>The program came back from sleep; tells how long it was away by the server's clock.</summary>
    event EventHandler<double> SleepTick;

    /// <summary>Every frame.</summary>
    event EventHandler<double> Tick;

    bool IsRun { get; }

    void Run();

    /// <summary>Without one nobody learns of time spent asleep.</summary>
    void SetServerTimeProvider(ServerTimeProvider provider);
}
