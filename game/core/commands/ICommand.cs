namespace Mercavia;

/// <summary>One step of a flow: started once, and over when it says so.</summary>
public interface ICommand : IDisposable
{
    /// <summary>Raised when the command completes, once for each handler.</summary>
    event EventHandler Done;

    /// <summary>How the log calls it.</summary>
    string CommandKey { get; }

    bool IsCompleted { get; }

    void Execute(params object?[] args);

    /// <summary>Ends the command from outside, as if its work were done.</summary>
    void ForceComplete();
}
