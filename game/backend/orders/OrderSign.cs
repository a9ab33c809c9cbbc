using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells the player that he waits for an answer, as soon as it's late. When it takes long, he may play on without it.</summary>
sealed class OrderSign(IContext context) : Entity(context)
{
    /// <summary>Seconds for which nobody needs to be told that he waits.</summary>
    const double Delay = 1.5;

    /// <summary>Seconds until the player is asked whether he wants to wait on.</summary>
    const double Patience = 10;

    /// <summary>What windows show while they wait for an order.</summary>
    static readonly SpinnerFlag[] Covers =
    [
        SpinnerFlag.Order,
        SpinnerFlag.Purchase,
        SpinnerFlag.TakeItem,
        SpinnerFlag.ConnectScreen,
        SpinnerFlag.Travel,
        SpinnerFlag.Linking,
        SpinnerFlag.Log,
    ];

    /// <summary>Who waited for an answer when the game ended before it came.</summary>
    readonly StringVariable _unheard = new("UNHEARD_ORDER", "");

    Routine? _routine;
    DialogHandle? _question;

    public void Show() => _routine ??= CoroutineManager.StartCoroutine(Run());

    public void Hide()
    {
        _routine?.Stop();
        _routine = null;
        if (_unheard.Value.Length == 0)
            return;
        _unheard.Value = "";
        _question?.Dispose();
        UIRoot.HideSpinner(SpinnerFlag.Order);
    }

    /// <summary>After a start: what the player was waiting for when the game ended has come, or cost him nothing.</summary>
    public void TellOfUnheard()
    {
        if (_unheard.Value != UserInfo.MasterId)
            return;
        _unheard.Value = "";
        LobbyUIManager.Tell(Emoji.SatelliteAntenna, Locales.GameUI.OrderTxtUnheardHeader, Locales.GameUI.OrderTxtUnheard);
    }

    /// <summary>Lets the player do other things.</summary>
    public void Uncover()
    {
        foreach (var flag in Covers)
            UIRoot.HideSpinner(flag);
    }

    IEnumerator Run()
    {
        yield return Pause(Delay);
        _unheard.Value = UserInfo.MasterId;
        bool isWaiting = true;
        while (isWaiting)
        {
            UIRoot.ShowSpinner(SpinnerFlag.Order);
            yield return Pause(Patience);
            // Under a cover keys don't reach the dialog.
            Uncover();
            WindowResult? answer = null;
            _question = LobbyUIManager.Tell(
                new DialogData(Emoji.SatelliteAntenna, Locales.GameUI.OrderTxtHeader)
                    .OfTrouble()
                    .WithDescription(Locales.GameUI.OrderTxtDescription)
                    .WithButton(Locales.GameUI.OrderBtnWait, ButtonCommands.Confirm)
                    .WithButton(Locales.GameUI.OrderBtnPlay, ButtonCommands.Close),
                result => answer = result
            );
            yield return Wait.Until(() => answer != null);
            isWaiting = answer == WindowResult.Yes;
        }
        _routine = null;
    }

    Wait Pause(double seconds)
    {
        double due = World.Clock.RealTime + seconds;
        return Wait.Until(() => World.Clock.RealTime > due);
    }
}
