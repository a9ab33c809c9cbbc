using System.Globalization;

namespace Mercavia;

/// <summary>Somebody who has given offence.</summary>
/// <param name="Seat">How he was seen in the match that has just been played.</param>
public sealed record ReportedPlayer(string? Id, string? Name, Winner? Seat = null) : IWindowRequest<LogicAtomWindowLobby>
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

    protected override bool HasSomethingUnread => _view.IsBegun;

    protected override void Open(IUIBinder binder, ReportedPlayer request)
    {
        _view = CreateView<UIReportPlayerView>(binder, WindowNames.UIReportPlayerView, GUILayer.ModalDialog, WindowId);
        _reported = request;
        _view.SetPlayerName(request.Name);
        if (request.Seat is { } seat)
            this.ShowPlayer(_view.Avatar, seat);
        else
            this.ShowPerson(_view.Avatar, request.Id ?? "", null);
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
