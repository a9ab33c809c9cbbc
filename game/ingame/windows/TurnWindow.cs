namespace Mercavia;

/// <summary>Base of the windows in which a player decides. Their selectors read the answer from how they close.</summary>
public abstract class TurnWindow(IContext context) : Window<LogicAtomWindowGameplay>(context), ITurnWindow
{
    /// <summary>Each opening has its own listeners.</summary>
    event Action<WindowResult>? ITurnWindow.Closed
    {
        add => OnAfterClosed(value!);
        remove { }
    }
}
