/*
 * Builds the object tree of the modal dialog in three variants that differ only in their first
 * picture and main colour. Each template method hands both to Build, which fills the private
 * fields of the view. The view's setters use those fields without checking for null, so a part
 * left out here fails only once a dialog is filled. Title, words and answers come later, from
 * UIModalDialogController.Initialize.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIModalDialog
{
    [Template(WindowNames.UIModalDialog)]
    static void BuildSun(SceneObject root) => Build(root, Emoji.BellhopBell, Glaze.Sun);

    /// <summary>Before something that can't be undone.</summary>
    [Template(WindowNames.UIModalDialogRed)]
    static void BuildRed(SceneObject root) => Build(root, Emoji.Warning, Glaze.Coral);

    /// <summary>An invitation.</summary>
    [Template(WindowNames.UIModalDialogGreen)]
    static void BuildGreen(SceneObject root) => Build(root, Emoji.Parrot, Glaze.Leaf);

    static void Build(SceneObject root, Picture art, Glaze main)
    {
        root.Rect.Fill();
        // Maybe it asks whether to wait any longer.
        root.Add<Canvas>().Order = UIRoot.OrderAboveSpinner;
        // Many come while somebody presses something else.
        root.Add<Surprise>();
        // The colour does more than paint: SetButtons compares _main with Glaze.Coral to let the
        // keys begin at the refusal.
        var view = root.Add<UIModalDialog>();
        (view._main, view.AnswersBack) = (main, true);
        var veil = Kit.Veil(root);
        // The picture is a placeholder, since Initialize calls SetArt with that of the data.
        var dialog = view._dialog = Kit.Dialog(root, art, "", "");
        dialog.Glow = main;
        view.Enter(dialog, veil);

        // Takes the place of the plain words when they are higher than MostWords: at 500 units Say
        // hides them and shows this scrolling holder, at exactly 420 they stay.
        view._longMessageHolder = Kit.Hollow(dialog.Object).Sized(0, MostWords).Object;
        // Sibling order is the order on screen. With the words at 2, the holder goes to 3 and the
        // small print to 4, so swapping words and holder moves nothing else.
        view._longMessageHolder.SiblingIndex = dialog.Words.Object.SiblingIndex + 1;
        view._longMessage = Kit.Body(Kit.Scroll(view._longMessageHolder, 0).Fill(8, 4, 4, 4).Content!.Object).Aligned(Alignment.UpperLeft);
        view._disclamer = Kit.Text(dialog.Object, TextStyle.Small with { Wraps = true }).Aligned(Alignment.Upper);
        view._disclamer.Object.SiblingIndex = view._longMessageHolder.SiblingIndex + 1;

        view._support = dialog.Object.AddRect("Support");
        // Hidden until ShowSupport finds at least one of its two actions.
        view._support.Active = false;
        var row = view._support.Add<RowLayout>();
        (row.Spacing, row.StretchesWidth, row.Padding) = (Space.Gutter, true, new Padding(0, 4, 0, 0));
        view._support.Add<EvenCaptions>();
        view._discordButton = Kit.Button(view._support, Glaze.Sea, "", Symbol.ChatsCircleFill)
            .Sized(0, 60)
            .Translate(Locales.GameUI.BtnDiscord);
        view._sendLogsButton = Kit.Button(view._support, Glaze.Sea, "", Symbol.PaperPlaneTiltFill)
            .Sized(0, 60)
            .Translate(Locales.GameUI.SendLogBtnLog);
    }
}
