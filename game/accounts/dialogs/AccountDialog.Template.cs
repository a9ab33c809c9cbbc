/*
 * Builds the account windows, one static method for each window name, all through the shared
 * Build. They differ in picture, texts and glow and add no answers; those come later through
 * AccountDialog.Answer.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class AccountDialog
{
    [Template(WindowNames.UILinkOptionsWindow)]
    static void BuildLinkOptions(SceneObject root) =>
        Build(root, Emoji.Luggage, Locales.GameUI.LinkingstepsHeaderLinkAccount, Locales.GameUI.LinkingstepsTxtDescription);

    [Template(WindowNames.UILinkFinishedWindow)]
    static void BuildLinkFinished(SceneObject root) =>
        Build(
            root,
            Emoji.PartyPopper,
            Locales.GameUI.LinkingstepsSubheaderDescriptionSuccess,
            Locales.GameUI.LinkingstepsTxtDescriptionSuccess
        );

    [Template(WindowNames.UIThisIDAlreadyExistsWindow)]
    static void BuildAlreadyExists(SceneObject root) =>
        Build(
            root,
            Emoji.WavingHand,
            Locales.GameUI.WindowThisIDAlreadyExistTxtHeader,
            Locales.GameUI.WindowThisIDAlreadyExistTxtDescription
        );

    [Template(WindowNames.UIDeleteAccount)]
    static void BuildDelete(SceneObject root) =>
        Build(root, Emoji.Wastebasket, Locales.GameUI.DeleteAccountTxtHeader, Locales.GameUI.DeleteAccountTxtDescription, Glaze.Coral);

    /// <summary>
    /// Without a glow the dialog keeps the one it has; of these windows only the deletion passes
    /// its own.
    /// </summary>
    static void Build(SceneObject root, Picture art, Phrase title, Phrase words, Glaze? glow = null)
    {
        var view = root.Add<AccountDialog>();
        // Has to be set before anyone calls Note or Answer, which both work on this dialog.
        view._dialog = view.Ask(art, title, words);
        if (glow != null)
            view._dialog.Glow = glow;
    }
}
