namespace Mercavia;

/// <summary>Lets the windows of a match be heard.</summary>
public sealed class GameplayWindowListener(IContext context, IUIManager<LogicAtomWindowGameplay> uiManager)
    : WindowListener<LogicAtomWindowGameplay>(context, uiManager)
{
    protected override bool IsWindow(LogicAtomWindowGameplay type) =>
        type
            is not (
                LogicAtomWindowGameplay.Undefined
                or LogicAtomWindowGameplay.WndGameHud
                or LogicAtomWindowGameplay.WndDiceSum
                or LogicAtomWindowGameplay.WndGamePlayInventory
                or LogicAtomWindowGameplay.TextFeedback
                or LogicAtomWindowGameplay.WndInfoHud
            );
}
