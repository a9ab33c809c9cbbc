/*
 * Runs the window where a code is typed. Its buttons raise events that OnBindAction ties to
 * clearing, pasting and Redeem, which passes the typed code to PromocodesManager. The answer may
 * come after the window has closed, so what touches the view then is wrapped in WhileOpen first.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Takes a code for a gift.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndEnterPromocode)]
public sealed class UIEnterPromocodeController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UIEnterPromocodeView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args) =>
        _view = CreateView<UIEnterPromocodeView>(binder, WindowNames.UIEnterPromocode, GUILayer.ModalDialog, WindowId);

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndEnterPromocodeAccept, Redeem, WindowId);
        binder.BindAction(EventSource.WndEnterPromocodeClear, () => _view.ResetState(), WindowId);
        // A clipboard without text empties the field.
        binder.BindAction(EventSource.WndEnterPromocodePaste, () => _view.SetPromocode(World.Clipboard.Text ?? ""), WindowId);
    }

    void Redeem()
    {
        // Shown before the request, since the answer may come at once. The error callback hides
        // it, while the success callback passes the rewards and the reset to HandOver.
        UIRoot.ShowSpinner(SpinnerFlag.Purchase);
        var reset = WhileOpen(_view.ResetState);
        // The second function complains in a dialog of its own, so a refusal needs no view to be
        // heard.
        var refuse = WhileOpen<IRxLocale>(_view.ShowError, words =>
            LobbyUIManager.Complain(Emoji.WrappedGift, Locales.GameUI.PromocodesWndHeaderTxt, words)
        );
        PromocodesManager.RedeemPromocode(
            _view.PromocodeInput,
            rewards => RewardsDisplayer.HandOver(rewards, reset),
            error =>
            {
                UIRoot.HideSpinner(SpinnerFlag.Purchase);
                // Errors without words of their own, such as Other, get the general text.
                refuse(
                    error switch
                    {
                        PromocodeError.CodeNotFound => Locales.GameUI.PromocodesErrorDescriptionWrongPromocodeTxt,
                        PromocodeError.AlreadyRedeemed => Locales.GameUI.PromocodesErrorDescriptionAlreadyUsedTxt,
                        PromocodeError.InvalidParameters => Locales.GameUI.PromocodesErrorDescriptionInvalidParametersTxt,
                        PromocodeError.Expired => Locales.GameUI.PromocodesErrorDescriptionPromocodeExpiredTxt,
                        PromocodeError.TooManyTries => Locales.GameUI.PromocodesErrorDescriptionTooManyTxt,
                        _ => Locales.GameUI.PromocodesErrorDescriptionOtherTxt,
                    }
                );
            }
        );
    }
}
