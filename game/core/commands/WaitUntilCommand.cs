using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Waits until a condition holds, which it asks once a frame.</summary>
public sealed class WaitUntilCommand(IContext context, Func<bool> condition) : Command(context)
{
    protected override void OnExecute(object?[] args) => CoroutineManager.StartCoroutine(Run());

    IEnumerator Run()
    {
        yield return Wait.Until(condition);
        Complete();
    }
}
