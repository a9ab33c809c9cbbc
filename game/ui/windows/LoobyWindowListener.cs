namespace Mercavia;

/// <summary>Lets the windows of the menus be heard.</summary>
public sealed class LoobyWindowListener(IContext context, IUIManager<LogicAtomWindowLobby> uiManager)
    : WindowListener<LogicAtomWindowLobby>(context, uiManager);
