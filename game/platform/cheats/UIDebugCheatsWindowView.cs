/*
 * Keeps the panel's groups by name and makes each when its first line is added, so they are
 * created in the order in which their names first come up. Clear empties the panel before it is
 * filled anew.
 */
using Mercavia.Cheats.Model;
using Mercavia.Engine;

namespace Mercavia.Cheats;

/// <summary>Groups of commands, one below another.</summary>
public sealed class UIDebugCheatsWindowView : UIWindowCommonView
{
    readonly Dictionary<string, CheatsGroupView> _groups = [];
    ScrollView _list = null!;

    public void Clear()
    {
        foreach (var group in _groups.Values)
            group.Object.Destroy();
        // Without this, AddLine would find the destroyed groups and put new lines into them.
        _groups.Clear();
    }

    public UniversalReflectionLine AddLine(string group)
    {
        if (!_groups.TryGetValue(group, out var place))
            _groups[group] = place = CheatsGroupView.Add(_list.Content!.Object, group);
        return UniversalReflectionLine.Add(place.Container);
    }

    [Template(WindowNames.UIDebugCheatsWindowView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIDebugCheatsWindowView>();
        var body = view.Frame("Developers' panel", 1240, 880, Glaze.Night).Body;
        view._list = Kit.Scroll(body, Space.Normal).Place(0, 0, 1176, 730);
    }
}
