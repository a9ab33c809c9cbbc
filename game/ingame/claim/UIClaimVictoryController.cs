using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Offers the cup to a player who has nobody left to play against: some time later, so that who has only lost the line can come back. The
/// match ends when everybody's board agrees.
/// </summary>
public sealed class UIClaimVictoryController : Entity
{
    readonly PlayersHolder _players;
    readonly GameplayMessaging _messages;
    readonly UIClaimVictoryView _view;
    Routine? _countdown;
    VictoryStatus _status;
    DialogHandle? _question;

    public UIClaimVictoryController(IContext context, PlayersHolder players, GameplayMessaging messages, UIClaimVictoryView view)
        : base(context)
    {
        (_players, _messages, _view) = (players, messages, view);
        foreach (var player in players.Players)
        {
            player.PlayerStateChanged += Update;
            player.BankruptStateChanged += Update;
        }
        Update();
    }

    enum VictoryStatus
    {
        Hidden = 0,
        Countdown = 1,
        Ready = 2,
    }

    /// <summary>Asks a player whether he wants to win now, when nobody is left to win from.</summary>
    public static DialogData CupOffer =>
        new DialogData(Emoji.Trophy, Locales.GameCommon.ResultTxtHeaderWin)
            .WithDescription(Locales.GameCommon.FinishDlgGameBots)
            .WithButton(Locales.GameCommon.FinishDlgGameBotsBtnWin, ButtonCommands.Confirm)
            .WithButton(Locales.GameCommon.FinishDlgGameBotsBtnContinue, ButtonCommands.Close);

    /// <summary>Who could still play against him.</summary>
    List<Player> Rivals => [.. _players.Players.Where(player => player.Team != _players.SelfPlayer?.Team && !player.IsBankrupt)];

    /// <summary>All of them are away. When there are none, the match is over.</summary>
    bool IsAlone =>
        _players.SelfPlayer is { IsBankrupt: false }
        && Rivals is { Count: > 0 } rivals
        && rivals.TrueForAll(static rival => !rival.IsConnected);

    public void OnClaimButtonClicked()
    {
        if (_status == VictoryStatus.Countdown)
            _question = LobbyUIManager.Tell(
                Emoji.AlarmClock,
                Locales.GameUI.LinkingstepsSubheaderDescriptionWarning,
                Locales.GameCommon.FeedbackTxtButtonwinDisable
            );
        else if (_status == VictoryStatus.Ready)
            _question = LobbyUIManager.Tell(CupOffer, answer =>
            {
                if (answer == WindowResult.Yes)
                    TakeCup();
            });
    }

    /// <summary>He has waited long enough, and doesn't play on: nobody who comes back later takes the cup from him.</summary>
    public void TakeForSleeper()
    {
        if (_status == VictoryStatus.Ready)
            TakeCup();
    }

    void TakeCup() => _messages.SendEvent(MessageCode.ForceGameEnd, null, EventReceivers.All);

    public void Release()
    {
        foreach (var player in _players.Players)
        {
            player.PlayerStateChanged -= Update;
            player.BankruptStateChanged -= Update;
        }
        Hide();
    }

    void Update()
    {
        if (!IsAlone)
            Hide();
        else if (_status == VictoryStatus.Hidden)
        {
            SetStatus(VictoryStatus.Countdown);
            _countdown = _view.StartRoutine(CountDown());
        }
    }

    IEnumerator CountDown()
    {
        // The board notes with this frame since when they are missing.
        yield return null;
        long since = Rivals.Where(rival => rival.PlayerState != PlayerState.Left).Max(_players.SelfPlayer!.FindWaitFor) ?? _messages.Time;
        for (float left = VictoryWatch.Patience - (_messages.Time - since) / 1000f; left > 0; left -= World.Clock.Delta)
        {
            _view.SetTimerText(TimeSpan.FromSeconds(Math.Ceiling(left)));
            yield return null;
        }
        SetStatus(VictoryStatus.Ready);
    }

    void Hide()
    {
        _countdown?.Stop();
        if (_status == VictoryStatus.Hidden)
            return;
        SetStatus(VictoryStatus.Hidden);
        // Somebody is back, or the match is over.
        _question?.Dispose();
    }

    void SetStatus(VictoryStatus status)
    {
        Log.Info($"ClaimVictory cup status is set to: {status}");
        _status = status;
        if (_view.Alive())
            _view.Show(status != VictoryStatus.Hidden, isReady: status == VictoryStatus.Ready);
    }
}
