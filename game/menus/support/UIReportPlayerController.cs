using System.Globalization;

namespace Mercavia;

/// <summary>
/// Tells those who run the game about a player. It opens with his id and his name, and closes with Yes once the report is on its way.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndReportPlayer)]
public sealed class UIReportPlayerController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const string TIMESTAMP_FORMAT = "dd/MM/yyyy - HH:mm:ss";

    UIReportPlayerView _view = null!;
    string? _reportedPlayerId,
        _reportedPlayerName;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIReportPlayerView>(binder, WindowNames.UIReportPlayerView, GUILayer.ModalDialog, WindowId);
        (_reportedPlayerId, _reportedPlayerName) = (args.ElementAtOrDefault(0) as string, args.ElementAtOrDefault(1) as string);
        _view.SetPlayerName(_reportedPlayerName);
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
            _reportedPlayerName,
            _reportedPlayerId,
            UserInfo.Name,
            TimeProvider.GetTime().ToString(TIMESTAMP_FORMAT, CultureInfo.InvariantCulture),
            _view.AdditionalInfo
        );
        ReportSystem.ReportPlayer(ReportEventID.UserReport, report, ReportService.Playfab, ReportService.Discord);
        Close(WindowResult.Yes);
    }
}
