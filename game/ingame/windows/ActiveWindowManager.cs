namespace Mercavia;

/// <summary>Opens the windows of a match that come one after another, and sends away an information window that still stands in their place.</summary>
public sealed class ActiveWindowManager(IUIManager<LogicAtomWindowGameplay> manager)
{
    LogicAtomWindowGameplay _current;

    static bool IsInformation(LogicAtomWindowGameplay id) =>
        id
            is LogicAtomWindowGameplay.WndInfoCity
                or LogicAtomWindowGameplay.WndInfoHud
                or LogicAtomWindowGameplay.WndInfoResort
                or LogicAtomWindowGameplay.WndInfoAliceRoom
                or LogicAtomWindowGameplay.WndSpecialCellInfo;

    public IWindow<LogicAtomWindowGameplay>? ShowWindow(LogicAtomWindowGameplay id, params object?[] arguments)
    {
        if (IsInformation(_current))
            manager.CloseWindow(_current, WindowResult.Back);
        _current = id;
        return manager.ShowWindow(id, arguments);
    }
}
