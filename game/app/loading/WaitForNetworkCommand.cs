using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Waits, as long as it takes, until the online services can be reached.</summary>
sealed class WaitForNetworkCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        if (NativeNetworkAccessor.IsNetworkAvaliable)
            Complete();
        else
            CoroutineManager.StartCoroutine(Wait());
    }

    IEnumerator Wait()
    {
        yield return Engine.Wait.Until(() => NativeNetworkAccessor.IsNetworkAvaliable);
        Complete();
    }
}
