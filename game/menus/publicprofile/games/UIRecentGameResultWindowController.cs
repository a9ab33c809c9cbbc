namespace Mercavia;

/// <summary>How a match in somebody's profile ended, as it was seen then.</summary>
public sealed record RecentGameResult(ResultWindowData Data) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndRecentGameResult;
}

/// <summary>Shows it once more. That counts nothing, and the profile stays open behind it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndRecentGameResult)]
public sealed class UIRecentGameResultWindowController(IContext context) : RequestWindow<RecentGameResult>(context)
{
    protected override void Open(IUIBinder binder, RecentGameResult request) =>
        CreateView<UIResultWindow>(
                binder,
                request.Data.IsTeamMode ? WindowNames.UIResultTeamWindow : WindowNames.UIResultWindow,
                GUILayer.ModalDialog,
                WindowId
            )
            .Show(this, request.Data, new ResultActions(this.ShowPlayer));

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndResultFinish, () => Close(WindowResult.Quit), WindowId);
}
