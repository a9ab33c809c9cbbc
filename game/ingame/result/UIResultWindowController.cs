using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Closes a match: who has won, and what everybody had. When it has closed, the player leaves the match.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndResult)]
public sealed class UIResultWindowController(IContext context) : RequestWindow<LogicAtomWindowGameplay, ResultWindowData>(context)
{
    ResultWindowData _data = null!;

    Winner? Own => _data.Winners.FirstOrDefault(line => line.IsMine);

    protected override void Open(IUIBinder binder, ResultWindowData request)
    {
        _data = request;
        var view = CreateView<UIResultWindow>(
            binder,
            _data.IsTeamMode ? WindowNames.UIResultTeamWindow : WindowNames.UIResultWindow,
            GUILayer.ModalDialog,
            WindowId
        );
        view.Show(
            this,
            _data,
            new ResultActions(
                this.ShowPlayer,
                LobbyUIManager.HasWindow(LogicAtomWindowLobby.WndReportPlayer) && OwnServer == null ? Report : null
            )
        );
        UpdateStatistics();
    }

    void Report(Winner line, TileButton button) =>
        LobbyUIManager
            .Show(new ReportedPlayer(line.PlayfabId, line.NickName, line))
            ?.OnAfterClosed(result =>
            {
                // Once is enough.
                if (result == WindowResult.Yes && button.Alive())
                    button.Interactable = false;
            });

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndResultFinish, () => Close(WindowResult.Quit), WindowId);

    // The mode is gone with the room when that ended first: such a match had no bet.
    void UpdateStatistics()
    {
        if (_data.GameModeSettings is not { ModeWithBet: true })
            return;
        if (Own is { } own)
        {
            Log.Info($"Updating daily statistics by {own.Wealth}");
            GameService.ExecuteCloudScript(CloudScripts.UpdateDailyStatistic.WithPayload(new DailyResult(own.Wealth)));
        }
        else
            Log.Error("Can't find mine player and update player statistics");
    }

    protected override void OnAfterWindowClosed(WindowResult result)
    {
        // What was won is seen before the player leaves.
        if (Own is { Award_count: > 0 } own && LobbyUIManager.Show(Describe(own)) is { } reward)
            reward.OnAfterClosed(() => base.OnAfterWindowClosed(result));
        else
            base.OnAfterWindowClosed(result);
    }

    /// <summary>What comes into his purse: chips that were won bring the stake back.</summary>
    ChestContent Describe(Winner own)
    {
        int stake = own.Award_type == AwardType.Chips && _data.GameModeSettings is { BetValue: var bet } ? bet : 0;
        return new(new Dictionary<string, ulong> { [$"{own.Award_type}".ToLowerInvariant()] = (ulong)(own.Award_count + stake) })
        {
            Note =
                stake > 0
                    ? Localization.GetRxLocale("result_txt_prize", Formatter.FormatInt(own.Award_count), Formatter.FormatInt(stake))
                    : default(Phrase),
        };
    }
}
