using Mercavia.Engine;

namespace Mercavia;

/// <summary>A player's next pawn and the one before, by the arrows beside it or by a swipe over it.</summary>
static class PawnSwipe
{
    /// <summary>Covers the room of a pawn.</summary>
    public static XAxisSwipeArea Add(SceneObject parent)
    {
        var area = parent.AddRect("Swipe");
        area.Add<HitArea>();
        return area.Add<XAxisSwipeArea>();
    }

    public static void BindPawnSwipe(this IUIBinder binder, XAxisSwipeArea area, int id = 0)
    {
        binder.BindSource(EventSource.PlayerPanelPrevPawnSwipe, area.Left, id);
        binder.BindSource(EventSource.PlayerPanelNextPawnSwipe, area.Right, id);
    }

    /// <param name="step">Told 1 for the next and -1 for the one before.</param>
    public static void BindPawnSteps(this IUIBinder binder, Action<int> step, int id = 0)
    {
        binder.BindAction(EventSource.PlayerPanelPrevPawnBtn, () => step(-1), id);
        binder.BindAction(EventSource.PlayerPanelPrevPawnSwipe, () => step(-1), id);
        binder.BindAction(EventSource.PlayerPanelNextPawnBtn, () => step(1), id);
        binder.BindAction(EventSource.PlayerPanelNextPawnSwipe, () => step(1), id);
    }
}
