namespace Mercavia;

/// <summary>Runs commands one at a time, each in a frame of its own.</summary>
public interface ICommandsQueue
{
    ICommand? CurrentActive { get; }

    void AddCommand(ICommand? command);

    /// <summary>Completes what waits and starts nothing more. The running command is left alone.</summary>
    void Release();
}
