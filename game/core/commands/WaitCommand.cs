using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Waits for seconds of game time, for any other wait of the engine, or for an iterator's end.</summary>
public sealed class WaitCommand : Command
{
    readonly object? _wait;

    public WaitCommand(IContext context, float seconds)
        : this(context, Wait.Seconds(seconds)) { }

    /// <param name="wait">None waits for one frame.</param>
    public WaitCommand(IContext context, Wait? wait)
        : base(context) => _wait = wait;

    public WaitCommand(IContext context, IEnumerator routine)
        : base(context) => _wait = routine;

    protected override void OnExecute(object?[] args) => CoroutineManager.StartCoroutine(Run());

    IEnumerator Run()
    {
        yield return _wait;
        Complete();
    }
}
