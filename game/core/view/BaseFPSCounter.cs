using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Base of components that want to know how many frames a second there are. Their world counts once for all of them.</summary>
public abstract class BaseFPSCounter : Component
{
    const float TimeInterval = 1;

    /// <param name="fps">The frames of the last second; after a longer frame, those of that time.</param>
    protected abstract void OnFPSChanged(int fps);

    protected override void OnEnable() => Meter.Of(World).Add(OnFPSChanged);

    protected override void OnDisable() => Meter.Of(World).Remove(OnFPSChanged);

    /// <summary>Counts as long as somebody listens.</summary>
    sealed class Meter(World world)
    {
        Action<int>? _changed;
        Routine? _counting;

        public static Meter Of(World world) => world.Item(w => new Meter(w));

        public void Add(Action<int> listener)
        {
            _changed += listener;
            if (_counting is not { Ended: false })
                _counting = world.Routines.Start(Count());
        }

        public void Remove(Action<int> listener)
        {
            _changed -= listener;
            if (_changed == null)
                _counting?.Stop();
        }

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
                _changed?.Invoke(frames);
                (passed, frames) = (0, 0);
            }
        }
    }
}
