using System.Globalization;

namespace Mercavia;

/// <summary>Somebody who has given offence.</summary>
public sealed record ReportedPlayer(string? Id, string? Name) : IWindowRequest<LogicAtomWindowLobby>
{
    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndReportPlayer;
}

/// <summary>Tells those who run the game about a player. It closes with Yes once the report is on its way.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndReportPlayer)]
public sealed class UIReportPlayerController(IContext context) : RequestWindow<ReportedPlayer>(context)
{
    const string TIMESTAMP_FORMAT = "dd/MM/yyyy - HH:mm:ss";

    UIReportPlayerView _view = null!;
    ReportedPlayer _reported = null!;

    protected override void Open(IUIBinder binder, ReportedPlayer request)
    {
        _view = CreateView<UIReportPlayerView>(binder, WindowNames.UIReportPlayerView, GUILayer.ModalDialog, WindowId);
        _reported = request;
        _view.SetPlayerName(request.Name);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndReportPlayerSubmitBtn, OnSubmitReport);
    }

    void OnSubmitReport()
    {
        var report = new UserReportUserMessage(
            UserInfo.MasterId,
            _view.SelectedOffenseType.ToString(),
            _reported.Name,
            _reported.Id,
            UserInfo.Name,
            TimeProvider.GetTime().ToString(TIMESTAMP_FORMAT, CultureInfo.InvariantCulture),
            _view.AdditionalInfo
        );
        ReportSystem.ReportPlayer(ReportEventID.UserReport, report, ReportService.Playfab, ReportService.Discord);
        Close(WindowResult.Yes);
    }
}
