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
        var dialog = Kit.Dialog(root, "package", "", "");
        view.Enter(dialog, veil);
        dialog.Title.Translate(Locales.GameUI.CheckversionTxtVersionObsolete);
        var news = Kit.Text(dialog.Object, TextStyle.Strong with { Color = Glaze.Leaf.Base }, "").Aligned(Alignment.Center);
        news.Translate(Locales.GameUI.CheckversionTxtUpdateAvailable);
        news.Object.SiblingIndex = dialog.Words.Object.SiblingIndex;
        view.Description = dialog.Words;
        view.DiscordButton = dialog.Answer(Glaze.Shell, "").Translate(Locales.GameUI.BtnDiscord);
        view.UpdateButton = dialog.Answer(Glaze.Sun, "").Translate(Locales.GameUI.BtnUpdate);
        view.CloseButton = dialog.Close;
    }
}
