namespace Mercavia;

/// <summary>The rules of the game in a few words.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndRules)]
public sealed class UIRulesController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    public override void Initialize(IUIBinder binder, params object?[] args) =>
        CreateView<UIRules>(binder, WindowNames.UIRulesWindow, GUILayer.ModalDialog, WindowId);
}
