namespace Mercavia;

/// <param name="Map">Its rules change with each touch.</param>
public sealed record MapRules(UserMapData Map, bool CanChange = true) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndMapQuickSettings;
}

/// <summary>Shows the rules of a board, and writes each change into them at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapQuickSettings)]
public sealed class UIMapQuickSettingsController(IContext context) : RequestWindow<MapRules>(context)
{
    protected override void Open(IUIBinder binder, MapRules request) =>
        CreateView<UIMapQuickSettingsView>(binder, WindowNames.UIMapQuickSettingsView, GUILayer.ModalDialog, WindowId)
            .ShowRules(request.Map, binder, WindowId, request.CanChange);
}
