namespace Mercavia;

/// <summary>Starts commands side by side and is over when all of them are. An empty one is over at once.</summary>
public class ParallelSequenceCommand : CompositeCommand
{
    int _completed;

    protected override void OnExecute(object?[] args)
    {
        if (TotalCount == 0)
            OnAllCommandsDone();
        while (Dequeue() is { } command)
        {
            command.Done += (_, _) =>
            {
                OnCurrentCommandDone();
                if (++_completed >= TotalCount)
                    OnAllCommandsDone();
            };
            command.Execute(args);
        }
    }
}
