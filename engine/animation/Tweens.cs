namespace Mercavia.Engine;

/// <summary>Plays all tweens of a world, in the order in which they were made. <see cref="TweenVerbs"/> has the usual ones.</summary>
public sealed class Tweens
{
    readonly World _world;
    readonly List<Tween> _running = new();

    internal Tweens(World world) => _world = world;

    /// <summary>Hands on a value at every step from one to another: a number, a colour, a place.</summary>
    /// <param name="owner">The object or component with which the tween ends; none lets it play to its end.</param>
    public Tween To<T>(T from, T to, float seconds, Action<T> step, object? owner = null) =>
        new ValueTween<Action<T>, T>(_world, owner, step, _ => from, static (call, value) => call(value), to, seconds);

    /// <summary>An empty sequence to put tweens and calls into.</summary>
    /// <param name="owner">The object or component with which the sequence ends.</param>
    public Sequence Sequence(object? owner = null) => new(_world, owner);

    /// <summary>
    /// Ends every tween that moves this target or has this id, in a sequence too. A scene object stands for its place and all its
    /// components.
    /// </summary>
    public void Kill(object what, bool complete = false)
    {
        foreach (var tween in All.Where(tween => tween.Is(what)).ToArray())
            tween.Kill(complete);
    }

    IEnumerable<Tween> All => _running.Where(tween => tween is { Held: false, Ended: false }).SelectMany(tween => tween.All);

    internal void Add(Tween tween) => _running.Add(tween);

    internal void KillRivals(Tween tween)
    {
        var own = tween.All.ToArray();
        foreach (var other in All.Where(other => !own.Contains(other) && own.Any(mine => mine.IsRival(other))).ToArray())
            other.Kill();
    }

    internal void Update()
    {
        int count = _running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = _running[i];
            try
            {
                if (!tween.Held)
                    tween.Advance(_world.Clock.Delta);
            }
            catch (Exception e)
            {
                _world.Log.Exception(e);
                tween.Kill();
            }
        }
        _running.RemoveAll(static tween => tween.Held || tween.Ended);
    }
}
