using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Runs routines of the engine for objects that sit in no scene. They end with the program, or when stopped.</summary>
public interface ICoroutineManager
{
    Routine StartCoroutine(IEnumerator routine);

    void StopCoroutine(Routine? routine);
}
