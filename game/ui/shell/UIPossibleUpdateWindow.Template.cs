/*
 * Builds the dialog with empty words and fills the view's properties, so that the controller can
 * translate the texts and bind the buttons.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIPossibleUpdateWindow
{
    [Template(WindowNames.UIPossibleUpdate)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIPossibleUpdateWindow>();
        view.AnswersBack = true;
        var veil = Kit.Veil(root);
        var dialog = Kit.Dialog(root, Emoji.Package, "", "");
        // Without this the view has no Entrance, and would come and go at once.
        view.Enter(dialog, veil);
        view.Title = dialog.Title;
        view.Tape = Kit.Text(dialog.Object, TextStyle.Strong with { Color = Glaze.Leaf.Base }).Aligned(Alignment.Center);
        // Puts the tape at the place of the description.
        view.Tape.Object.SiblingIndex = dialog.Words.Object.SiblingIndex;
        view.Description = dialog.Words;
        view.DiscordButton = dialog.Answer(Glaze.Shell, "");
        view.UpdateButton = dialog.Answer(Glaze.Sun, "");
        view.CloseButton = dialog.Close;
    }
}
