namespace Mercavia;

/// <param name="Map">Its rules change with each touch.</param>
public sealed record MapRules(UserMapData Map, bool CanChange = true) : IWindowRequest<LogicAtomWindowLobby>
{
    /// <summary>Where the rules may change while they are read; null for whoever changes them here.</summary>
    public RoomSettings? Room { get; init; }

    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndMapQuickSettings;
}

/// <summary>Shows the rules of a board, and writes each change into them at once.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndMapQuickSettings)]
public sealed class UIMapQuickSettingsController(IContext context) : RequestWindow<MapRules>(context)
{
    protected override void Open(IUIBinder binder, MapRules request)
    {
        var view = CreateView<UIMapQuickSettingsView>(binder, WindowNames.UIMapQuickSettingsView, GUILayer.ModalDialog, WindowId);
        void Show(UserMapData map) => view.ShowRules(map, binder, WindowId, request.CanChange);
        Show(request.Map);
        if (request.Room is not { } room)
            return;
        void Follow() => Show(UserMapData.Of(World, room.GameModeSettings));
        room.RoomPropertiesChanged += Follow;
        AtClose(() => room.RoomPropertiesChanged -= Follow);
    }
}
