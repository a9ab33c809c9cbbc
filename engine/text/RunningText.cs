using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Lets a line that is too long for its rectangle, even with its smallest letters, move to its end and back, resting at both. One that fits
/// stands still. It sits beside its <see cref="Text"/>.
/// </summary>
public sealed class RunningText : Component
{
    /// <summary>Units a second.</summary>
    const float Speed = 40;

    const float Rest = 1.5f;

    Text _text = null!;
    string _words = "";
    double _since;

    protected override void OnEnable()
    {
        _text = Get<Text>() ?? throw new InvalidOperationException($"\"{Object.Name}\" has no text to run.");
        _text.Overflow = Overflow.Cut;
        _text.Wrap = false;
        _since = World.Clock.RealTime;
    }

    protected override void OnLateUpdate()
    {
        float more = _text.Beyond;
        if (more == 0 || _words != _text.Content)
            (_words, _since) = (_text.Content, World.Clock.RealTime);
        float way = more / Speed,
            time = (float)((World.Clock.RealTime - _since) % (2 * (way + Rest)));
        float gone = Math.Clamp(time - Rest, 0, way) - Math.Clamp(time - 2 * Rest - way, 0, way);
        // Wherever it is aligned to, it begins at its beginning.
        _text.Shift = new Vector2(more * _text.Across - gone * Speed, 0);
    }
}
