using Mercavia.Engine;

namespace Mercavia;

/// <summary>The counters of the shop, and room for the store whose counter is chosen.</summary>
public sealed class UIStore : BaseView
{
    const float CounterWidth = 325;

    Tabs _counters = null!;
    SceneObject _room = null!;

    /// <param name="first">Opens at once.</param>
    public void Show(IReadOnlyCollection<StoreCounter> counters, int first, Action<int> open)
    {
        _counters.Rect.Width = CounterWidth * counters.Count;
        foreach (var counter in counters)
            _counters.Add(counter.Name, counter.Sign);
        _counters.Changed.Set(open);
        _counters.SwitchToTab(first);
    }

    /// <summary>
    /// Marks a counter, and gives the room for its store. The focus goes to the counter, now or when what lies over the shop has gone: what had
    /// it leaves with the store before.
    /// </summary>
    public SceneObject Choose(int counter)
    {
        _counters.SetSilently(counter);
        var chosen = _counters[counter].Toggle;
        var map = Get<NavigationMap>()!;
        map.First = chosen;
        InputProvider.Of(World).LayersNavigationController?.ResetMapSavedData(map);
        if (World.Selection.Current?.IsWithin(Object) == true)
            World.Selection.Select(chosen.Object);
        return _room;
    }

    [Template(WindowNames.UIStore)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIStore>().Center();
        view._room = root.AddRect("Store");
        view._room.Rect.Fill();
        // Over the stores: one that leaves lets nothing through, and the next counter can be pressed meanwhile.
        view._counters = Kit.Tabs(root).Place(Space.Screen, 136, 0, 80);
        root.Add<NavigationMap>();
    }
}
