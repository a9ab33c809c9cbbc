namespace Mercavia.Engine;

/// <summary>A component that plays on by itself while it is enabled.</summary>
interface IAnimated
{
    void Advance(float seconds);
}

/// <summary>Plays all animated components of a world, after its tweens.</summary>
sealed class Animations(World world)
{
    readonly List<IAnimated?> _playing = new();

    public void Add(IAnimated animated) => _playing.Add(animated);

    public void Remove(IAnimated animated)
    {
        int place = _playing.IndexOf(animated);
        if (place >= 0)
            _playing[place] = null;
    }

    public void Update()
    {
        int count = _playing.Count;
        for (int i = 0; i < count; i++)
            if (_playing[i] is { } animated)
                world.Guard((animated, world.Clock.Delta), static now => now.animated.Advance(now.Delta));
        _playing.RemoveAll(static animated => animated == null);
    }
}
