/*
 * Builds the dialog for making a code, with parts for both of its states: the Generate button
 * without a code, and the code, its timer and Done with one. SetCodeActive switches between them,
 * and the words stay empty until it first runs.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UILinkGenerateWindow
{
    [Template(WindowNames.UILinkGenerateWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILinkGenerateWindow>();
        var dialog = view.Ask(Emoji.Key, Locales.GameUI.LinkingstepsSubheaderDescriptionGenerate, "");
        view._words = dialog.Words;
        view._widgetContainer = Kit.Hollow(dialog.Object).Sized(0, 132).Object;
        // Moves the container, added after the dialog's own parts, to the place right behind the
        // words.
        view._widgetContainer.SiblingIndex = dialog.Words.Object.SiblingIndex + 1;
        view._widget = Kit.Text(view._widgetContainer, TextStyle.Title).Aligned(Alignment.Center).Fill(16, 12, 16, 52);
        view.Timer = Kit.Text(view._widgetContainer, TextStyle.Strong).Aligned(Alignment.Center).Fill(16, 78, 16, 12);
        view.Generate = dialog.Answer(Glaze.Sun, Locales.GameUI.LinkingstepsBtnGenerateLinkCode);
        view.Done = dialog.Answer(Glaze.Leaf, Locales.GameUI.LinkingstepsBtnSuccessDone);
    }
}
