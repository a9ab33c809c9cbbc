using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A plate that comes with a note and goes again, for one after another. It takes no press.</summary>
public sealed class PassingNotes : Component
{
    readonly Queue<Func<bool>> _notes = new();
    OpacityGroup _plate = null!;
    float _duration;
    Routine? _telling;

    /// <param name="show">Writes the note when its time has come. False when there is nothing to tell any more.</param>
    public void Add(Func<bool> show)
    {
        if (!this.Alive())
            return;
        _notes.Enqueue(show);
        if (_telling is not { Ended: false })
            _telling = StartRoutine(Tell());
    }

    IEnumerator Tell()
    {
        while (_notes.TryDequeue(out var show))
        {
            if (!show())
                continue;
            _plate.FadeTo(1, Pace.WindowIn);
            yield return Wait.Seconds(_duration);
            _plate.FadeTo(0, Pace.WindowOut);
            yield return Wait.Seconds(Pace.WindowOut);
        }
    }

    /// <param name="duration">Seconds that each can be read.</param>
    public static PassingNotes On(Surface plate, float duration)
    {
        var notes = plate.Object.Add<PassingNotes>();
        (notes._plate, notes._duration) = (plate.Object.Add<OpacityGroup>(), duration);
        (notes._plate.Opacity, notes._plate.TakesHits) = (0, false);
        return notes;
    }
}
