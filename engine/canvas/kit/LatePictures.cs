/*
 * Gives owners their sprites through callbacks, at once if loaded, otherwise over later frames.
 * Bring fills _order with turns and _wanted with each owner's latest request. One Load routine
 * works both off until no turn is left.
 */
using System.Collections;
using System.Diagnostics;

namespace Mercavia.Engine;

/// <summary>Loads pictures that can wait, a few in each frame.</summary>
sealed class LatePictures : Component
{
    /// <summary>Time in each frame.</summary>
    static readonly TimeSpan Share = TimeSpan.FromMilliseconds(4);

    readonly Dictionary<Component, (Picture Picture, Action<Sprite?> Show)> _wanted = new();
    readonly Queue<Component> _order = new();
    bool _isLoading;

    public static LatePictures Of(World world) =>
        world.Item(static world => new SceneObject(world, "Late pictures") { Persistent = true }.Add<LatePictures>());

    public void Bring(Component owner, Picture picture, Action<Sprite?> show)
    {
        if (picture.Path == null || World.Assets.IsLoaded<Sprite>(picture.Path))
        {
            // An older request still waiting would later replace this picture. Its turn stays in
            // _order and finds nothing to show.
            _wanted.Remove(owner);
            show(picture.Load(World));
            return;
        }
        show(null);
        if (!_wanted.ContainsKey(owner))
            _order.Enqueue(owner);
        _wanted[owner] = (picture, show);
        if (!_isLoading)
            StartRoutine(Load());
    }

    IEnumerator Load()
    {
        _isLoading = true;
        while (_order.Count > 0)
        {
            yield return null;
            long start = Stopwatch.GetTimestamp();
            // Time is checked only before a picture, so a slow one can overrun the share.
            while (Stopwatch.GetElapsedTime(start) < Share && _order.TryDequeue(out var owner))
                if (_wanted.Remove(owner, out var wanted) && owner.Alive())
                    wanted.Show(wanted.Picture.Load(World));
        }
        _isLoading = false;
    }
}
