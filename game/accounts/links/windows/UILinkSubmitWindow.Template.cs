/*
 * Builds the dialog for typing a code: the field, placed right behind the words, and the Submit
 * button, which the view enables only for a full code.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UILinkSubmitWindow
{
    [Template(WindowNames.UILinkSubmitWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILinkSubmitWindow>();
        var dialog = view.Ask(
            Emoji.MobilePhone,
            Locales.GameUI.LinkingstepsSubheaderDescriptionEnter,
            Locales.GameUI.LinkingstepsTxtDescriptionEnter
        );
        // The hint has the four groups of four that LinkCodeFormat produces, and should change
        // along with it.
        view._codeField = Kit.Field(dialog.Object, "XXXX-XXXX-XXXX-XXXX");
        view._codeField.Object.SiblingIndex = dialog.Words.Object.SiblingIndex + 1;
        view.Submit = dialog.Answer(Glaze.Sun, Locales.GameUI.LinkingstepsBtnLinkAccount);
    }
}
