using Mercavia.Engine;

namespace Mercavia;

/// <summary>One thing that a player can do something with, whatever kind of control it is.</summary>
public interface IEventSource
{
    /// <summary>The control, with which the source ends; none for what only code fires.</summary>
    Component? Control { get; }

    /// <summary>Calls this when the player acts, in place of what this source was to call before.</summary>
    void Listen(Action action);

    /// <summary>Acts as the player would.</summary>
    void Invoke();
}
