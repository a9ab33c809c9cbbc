/*
 * Keeps R3's work items and moves each one on once per frame, until it reports its end or throws.
 */
using R3;

namespace Mercavia.Engine;

/// <summary>Runs R3's frame operators on the world's frames.</summary>
sealed class WorldFrames(World world) : FrameProvider
{
    readonly List<IFrameRunnerWorkItem?> _items = new();

    public override long GetFrameCount() => world.Clock.Frame;

    public override void Register(IFrameRunnerWorkItem callback) => _items.Add(callback);

    internal void Update()
    {
        int count = _items.Count;
        // Items registered meanwhile land behind count and start next frame; finished ones become
        // null so indexes hold.
        for (int i = 0; i < count; i++)
        {
            bool goesOn = false;
            world.Guard(this, _ => goesOn = _items[i]!.MoveNext(world.Clock.Frame));
            if (!goesOn)
                _items[i] = null;
        }
        _items.RemoveAll(item => item == null);
    }
}
