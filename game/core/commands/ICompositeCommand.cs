namespace Mercavia;

/// <summary>A command made of others. Fill it before it starts.</summary>
public interface ICompositeCommand : ICommand
{
    /// <summary>One of the commands is over; tells how many are and how many there were.</summary>
    event EventHandler<(int Done, int Total)> CurrentCommandDone;

    /// <summary>How many wait to be started.</summary>
    int CurrentCount { get; }

    int TotalCount { get; }

    void Add(ICommand? command);
}
