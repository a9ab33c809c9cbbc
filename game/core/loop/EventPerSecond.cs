/*
 * Initialize starts an endless routine that raises Tick each frame with the clock's delta; Release
 * stops it and drops all listeners.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Beats with every frame, whether the game loop runs or not.</summary>
public sealed class EventPerSecond(IContext context) : Entity(context), ITickable
{
    Routine? _routine;

    public event EventHandler<float>? Tick;

    /// <summary>
    /// Call Release before starting again, or the earlier routine keeps beating out of reach.
    /// </summary>
    public void Initialize() => _routine = CoroutineManager.StartCoroutine(Run());

    public void Release()
    {
        Tick = null;
        _routine?.Stop();
        _routine = null;
    }

    IEnumerator Run()
    {
        while (true)
        {
            yield return null;
            Tick?.Invoke(this, World.Clock.Delta);
        }
    }
}
