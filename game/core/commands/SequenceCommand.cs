/*
 * Each finished command calls OnExecute again with the same arguments, until Dequeue gives none.
 */
namespace Mercavia;

/// <summary>Runs commands one after another.</summary>
public class SequenceCommand : CompositeCommand
{
    bool _running;

    protected override void OnExecute(object?[] args)
    {
        if (_running)
            return;
        if (Dequeue() is not { } command)
        {
            OnAllCommandsDone();
            return;
        }
        _running = true;
        void Next(object? sender, EventArgs e)
        {
            command.Done -= Next;
            OnCurrentCommandDone();
            // Cleared before the call below, which would otherwise return at once and stall the
            // sequence.
            _running = false;
            OnExecute(args);
        }
        command.Done += Next;
        command.Execute(args);
    }
}
