/*
 * Brings up the promo code window alone on a Stage, once untouched and once filled in with a code
 * and its expiry error.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Codes for gifts.</summary>
static class CodeShows
{
    [Showcase("shop-code", At = [1])]
    static void Enter(SceneObject root) => new Stage(root).Windows.ShowWindow(LogicAtomWindowLobby.WndEnterPromocode);

    [Showcase("shop-code-wrong", At = [1])]
    static void Wrong(SceneObject root)
    {
        // The window must be open first, for the view is then looked up in the modal layer.
        Enter(root);
        var view = Context
            .Instance.Get<IUIRoot>()!
            .GuiLayerHolder.GetLayer(GUILayer.ModalDialog)!
            .Transform.Object.GetInChildren<UIEnterPromocodeView>()!;
        view.SetPromocode("HARBOUR-LIGHTS");
        view.ShowError(Locales.GameUI.PromocodesErrorDescriptionPromocodeExpiredTxt);
    }
}
