namespace Mercavia;

/// <summary>Lets the windows of a match be heard.</summary>
public sealed class GameplayWindowListener(IContext context, IUIManager<LogicAtomWindowGameplay> uiManager)
    : WindowListener<LogicAtomWindowGameplay>(context, uiManager);
