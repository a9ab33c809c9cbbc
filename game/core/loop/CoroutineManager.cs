using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Runs them on a scene object that outlives the scenes.</summary>
public sealed class CoroutineManager : Component, ICoroutineManager
{
    public Routine StartCoroutine(IEnumerator routine) => StartRoutine(routine);

    public void StopCoroutine(Routine? routine) => routine?.Stop();
}
