/*
 * Builds the window for a code and fills the fields that the rest of UIEnterPromocodeView works
 * with.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIEnterPromocodeView
{
    [Template(WindowNames.UIEnterPromocode)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIEnterPromocodeView>();
        var dialog = view.Ask(Emoji.WrappedGift, Locales.GameUI.PromocodesWndHeaderTxt, Locales.GameUI.PromocodesWndDescription2Txt);
        view._promocodeInput = Kit.Field(dialog.Object, "ABC-123");
        // The code ends before the buttons.
        view._promocodeInput.Label!.Object.Parent!.Rect.Fill(22, 4, 122, 4);
        // Places count from the dialog's words: if these are at 3, the field goes to 4 and the
        // error below it to 5.
        view._promocodeInput.Object.SiblingIndex = dialog.Words.Object.SiblingIndex + 1;
        view._errorMessage = Kit.Body(dialog.Object).Aligned(Alignment.Upper).Toned(Glaze.Coral.Edge);
        view._errorMessage.Object.SiblingIndex = dialog.Words.Object.SiblingIndex + 2;
        // The offsets of the two buttons differ by 54, which leaves 8 between them at a size of
        // 46.
        view._pastePromocodeBtn = Kit.IconButton(view._promocodeInput.Object, Glaze.Sea, Emoji.Clipboard, 46).At(1, .5f, -64, 0);
        view._clearPromocodeBtn = Kit.IconButton(view._promocodeInput.Object, Glaze.Coral, Symbol.TrashFill, 46).At(1, .5f, -10, 0);
        view._acceptPromocodeBtn = dialog.Answer(Glaze.Sun, Locales.GameUI.PromocodeButtonAcceptTxt);
    }
}
