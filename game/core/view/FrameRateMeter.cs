using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Counts a world's frames, as long as somebody listens.</summary>
public sealed class FrameRateMeter(World world)
{
    const float TimeInterval = 1;

    Action<int>? _listeners;
    Routine? _counting;

    /// <summary>The frames of the last second; after a longer frame, those of that time.</summary>
    public event Action<int> FPSChanged
    {
        add
        {
            _listeners += value;
            if (_counting is not { Ended: false })
                _counting = world.Routines.Start(Count());
        }
        remove
        {
            _listeners -= value;
            if (_listeners == null)
                _counting?.Stop();
        }
    }

    public static FrameRateMeter Of(World world) => world.Item(w => new FrameRateMeter(w));

    IEnumerator Count()
    {
        float passed = 0;
        int frames = 0;
        while (true)
        {
            yield return Wait.EndOfFrame;
            frames++;
            passed += world.Clock.RealDelta;
            if (passed < TimeInterval)
                continue;
            _listeners?.Invoke(frames);
            (passed, frames) = (0, 0);
        }
    }
}
