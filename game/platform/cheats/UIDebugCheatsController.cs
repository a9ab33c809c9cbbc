/*
 * Finds the marked static methods of its assembly by reflection, once, sorted by path, and shows a
 * line for each. Initialize makes the view and fills it; pinning or unpinning changes the list of
 * paths and then rebuilds all lines. Running a line invokes its method with this controller as the
 * first argument.
 */
using System.Reflection;
using Mercavia.Cheats.Model;

namespace Mercavia.Cheats;

/// <summary>The developers' panel: all methods with a <see cref="CheatAttribute"/>. It opens only where <see cref="Config.Cheats"/> says so.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndDebugCheats)]
public sealed class UIDebugCheatsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const string Pinned = "Pinned";

    static readonly (string Path, MethodInfo Method)[] Cheats =
    [
        .. from type in typeof(CheatAttribute).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        let cheat = method.GetCustomAttribute<CheatAttribute>()
        where cheat != null
        orderby cheat.Path
        select (cheat.Path, method),
    ];

    readonly List<string> _pinned = [];
    UIDebugCheatsWindowView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        if (!Config.Cheats)
            return;
        _view = CreateView<UIDebugCheatsWindowView>(binder, WindowNames.UIDebugCheatsWindowView, GUILayer.ModalDialog, WindowId);
        ShowCheats();
    }

    void ShowCheats()
    {
        _view.Clear();
        // Filters the sorted commands, so pinned ones stand in order of path, not of pinning. They
        // also keep their line in their own group.
        foreach (var (path, method) in Cheats.Where(cheat => _pinned.Contains(cheat.Path)))
            Add(Pinned, path, method).AsPinnable(false).OnClose(() => Pin(path, false));
        // "Sounds/Play" goes into the group "Sounds" under the title "Play".
        foreach (var (path, method) in Cheats)
            Add(path.Split('/')[0], path, method).OnPin(() => Pin(path, true));
    }

    UniversalReflectionLine Add(string group, string path, MethodInfo method)
    {
        var line = _view.AddLine(group);
        line.SetTitle(path.Split('/')[^1]);
        // The first parameter is the entity, which the panel supplies itself, so it gets no
        // control.
        line.Initialize(path, method.GetParameters().Skip(1));
        return line.OnExecute(values => method.Invoke(null, [this, .. values]));
    }

    void Pin(string path, bool isPinned)
    {
        // Removing first keeps a path from being listed twice.
        _pinned.Remove(path);
        if (isPinned)
            _pinned.Add(path);
        ShowCheats();
    }
}
