using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The common waits, as callbacks. Each gives the routine that it started, or none when there was nobody to call.</summary>
public static class CoroutineManagerExtensions
{
    public static Routine? WaitWhile(this ICoroutineManager manager, Func<bool> condition, Action? onComplete)
    {
        return onComplete == null ? null : manager.StartCoroutine(Run());
        IEnumerator Run()
        {
            yield return Wait.While(condition);
            onComplete();
        }
    }

    /// <param name="timeout">Seconds of game time.</param>
    /// <param name="onComplete">Gets true when the time ran out.</param>
    public static Routine? WaitWhileWithTimeout(
        this ICoroutineManager manager,
        Func<bool>? condition,
        Action<bool>? onComplete,
        float timeout
    )
    {
        return condition == null || onComplete == null ? null : manager.StartCoroutine(Run());
        IEnumerator Run()
        {
            float passed = 0;
            while (condition() && passed < timeout)
            {
                yield return Wait.EndOfFrame;
                passed += World.Current!.Clock.Delta;
            }
            onComplete(passed >= timeout);
        }
    }

    /// <summary>Real time, like <see cref="WaitForSeconds"/>.</summary>
    public static Routine? WaitFor(this ICoroutineManager manager, TimeSpan span, Action? onComplete) =>
        manager.WaitForSeconds((float)span.TotalSeconds, onComplete);

    /// <summary>Real time: goes on while the game's clock stands still.</summary>
    public static Routine? WaitForSeconds(this ICoroutineManager manager, float seconds, Action? onComplete)
    {
        return onComplete == null ? null : manager.StartCoroutine(Run());
        IEnumerator Run()
        {
            yield return Wait.RealSeconds(seconds);
            onComplete();
        }
    }

    public static Routine? WaitForEndOfFrame(this ICoroutineManager manager, Action? onComplete, int framesToWait = 1)
    {
        return onComplete == null ? null : manager.StartCoroutine(Run());
        IEnumerator Run()
        {
            for (int i = 0; i < framesToWait; i++)
                yield return Wait.EndOfFrame;
            onComplete();
        }
    }

    /// <summary>Calls an action again and again, first at once, as long as the condition holds.</summary>
    /// <param name="cycleInSeconds">Game time between two calls.</param>
    public static Routine? While(this ICoroutineManager manager, Action? action, Func<bool> condition, float cycleInSeconds)
    {
        return action == null ? null : manager.StartCoroutine(Run());
        IEnumerator Run()
        {
            while (condition())
            {
                action();
                yield return Wait.Seconds(cycleInSeconds);
            }
        }
    }
}
