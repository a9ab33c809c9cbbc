using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>
/// One key of the game. It is off until somebody switches it on, and whoever needs it silent for a while switches it off: the last word
/// counts, nobody is counted.
/// </summary>
public interface IKeyController : IDisposable
{
    /// <summary>The control that it is bound to, now and whenever that changes.</summary>
    ReadOnlyReactiveProperty<string> Path { get; }

    Observable<Unit> Performed { get; }

    Observable<Unit> Started { get; }

    Observable<Unit> Cancelled { get; }

    bool IsEnabled { get; }

    void Enable();

    void Disable();

    /// <summary>
    /// Waits for the player to press another control. One that a key of the same group has is refused like a cancelled choice. The key is
    /// on afterwards, whatever it was before.
    /// </summary>
    /// <returns>To give up waiting.</returns>
    Rebinding Rebind(Action? onComplete, Action? onCancelled);

    /// <summary>Back to the control that it had at first.</summary>
    void Reset();

    /// <summary>What is printed on the control.</summary>
    string ToDisplayString();
}
