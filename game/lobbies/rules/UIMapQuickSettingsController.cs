namespace Mercavia;

/// <summary>Shows the rules of a board, and writes each change into them at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapQuickSettings)]
public sealed class UIMapQuickSettingsController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <param name="args">The <see cref="UserMapData"/>, and whether its rules can be changed: true when nothing is said.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<UIMapQuickSettingsView>(binder, WindowNames.UIMapQuickSettingsView, GUILayer.ModalDialog, WindowId);
        view.ShowRules((UserMapData)args[0]!, binder, WindowId, canChange: args.ElementAtOrDefault(1) is not false);
    }
}
