using Mercavia.Engine;

namespace Mercavia;

/// <summary>Remembers which control opened which window, so that the focus finds back when the window closes.</summary>
sealed class FocusTrail(World world)
{
    /// <summary>Seconds after a press in which a window may still come by it: some load first.</summary>
    const double OpensWithin = 2;

    /// <summary>In the order in which they came.</summary>
    readonly List<(SceneObject Window, SceneObject From)> _windows = new();

    /// <summary>What was pressed a moment ago, or else has the focus. A panel gets it back only after a press.</summary>
    SceneObject? Opener =>
        world.Selection.LastSubmitted is var (pressed, time) && world.Clock.RealTime < time + OpensWithin ? pressed
        : world.Selection.Current is { } o && o.GetInParents<NavigationMap>() is not { YieldsFocus: true } ? o
        : null;

    /// <summary>A window has just been opened.</summary>
    public void Add(SceneObject window)
    {
        if (Opener is { } opener)
            _windows.Add((window, opener));
    }

    /// <summary>Gives the focus to the control that opened the latest window, if that has closed.</summary>
    public bool GoBack()
    {
        while (_windows is [.., var (window, from)] && !window.Alive())
        {
            _windows.RemoveAt(_windows.Count - 1);
            // A button may have done its work, as "Invite" in a friend's line.
            for (var place = from.Alive() ? from : null; place != null; place = place.Parent)
                if (place.Get<Selectable>() is { } control && Reach.CanTake(control))
                {
                    world.Selection.Select(place);
                    return true;
                }
        }
        return false;
    }

    public void Clear() => _windows.Clear();
}
