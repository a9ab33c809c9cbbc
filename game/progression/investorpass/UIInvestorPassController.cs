/*
 * Opens the investor pass window and keeps it in step with InvestorPassManager. Initialize asks
 * the backend anew, but draws the season that is already known; the answer comes through
 * DataUpdated and runs Show again. A press in the view ends in Claim, which passes only a ready
 * tier on to the manager and answers the others with a message.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the month's tiers, and gives the player what he has reached. It sells nothing, and closes when the month is over.</summary>
[LobbyWindow(LogicAtomWindowLobby.InvestorPass)]
public sealed class UIInvestorPassController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIInvestorPassView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        // A match that he has left may have ended since.
        InvestorPassManager.Init();
        // Without a season no view is made and nothing is subscribed, so Show can't meet an empty
        // _view.
        if (InvestorPassManager.Current == null)
        {
            Tell(Locales.GameUI.BattlePassTxtFeedbackTryAgain);
            return;
        }
        _view = CreateView<UIInvestorPassView>(binder, WindowNames.UIInvestorPassView, GUILayer.ModalDialog, WindowId);
        _view.Pressed += Claim;
        InvestorPassManager.DataUpdated += Show;
        // The manager outlives the window, and would otherwise go on calling Show on a closed one.
        AtClose(() => InvestorPassManager.DataUpdated -= Show);
        Show();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.InvestorWndInfo, () => Tell(Locales.GameUI.BattlePassTxtInfo));
    }

    void Show()
    {
        // At the turn of the month the manager sets Current to null and raises DataUpdated, which
        // leads to Close here.
        if (InvestorPassManager.Current is { } season)
            _view.Show(season, InvestorPassManager.EndDate, TimeProvider, SkinIndicatorFactory);
        else
            Close();
    }

    void Claim(InvestorPassTrack track, int tier)
    {
        // The stage is worked out at the press, not taken from the drawn tile. Without a season it
        // is null, which fits no case, so nothing happens.
        switch (InvestorPassManager.Current?.GetStage(track, tier))
        {
            case PrizeStage.Locked:
                Tell(Locales.GameUI.BattlePassTxtNotEnoughCups);
                break;
            case PrizeStage.Taken:
                Tell(Locales.GameUI.BattlePassTxtOwned);
                break;
            case PrizeStage.Ready:
                UIRoot.ShowSpinner(SpinnerFlag.TakeItem);
                // The manager calls back after success and failure alike, so the spinner goes
                // either way. The result is ignored, as the manager itself shows the prize or the
                // error.
                InvestorPassManager.Claim(track, tier, _ => UIRoot.HideSpinner(SpinnerFlag.TakeItem));
                break;
        }
    }

    void Tell(IRxLocale words) => LobbyUIManager.Tell(Emoji.Trophy, Locales.GameUI.BattlePassTxtHeader, words);
}
