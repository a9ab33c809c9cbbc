using Mercavia.Engine;

namespace Mercavia;

/// <summary>The offer, with what the player agrees to.</summary>
public sealed class UISignInWithApple : UIAnimatedWindowView
{
    public TileButton SignInWithApple { get; private set; } = null!;

    public TileButton ContinueAsGuest { get; private set; } = null!;

    public TileButton TermOfUse { get; private set; } = null!;

    public TileButton PrivacyPolicy { get; private set; } = null!;

    [Template(WindowNames.UISignInWithAppleIdWindow)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UISignInWithApple>();
        view.AnswersBack = true;
        var veil = Kit.Veil(root);
        var dialog = Kit.Dialog(
            root,
            Emoji.Locked,
            Locales.GameUI.WindowSignIsWithAppleTxtHeader,
            Locales.GameUI.WindowSignIsWithAppleTxtDescription
        );
        view.Enter(dialog, veil);
        var small = Kit.Text(dialog.Object, TextStyle.Small with { Wraps = true }, Locales.GameUI.WindowSignIsWithAppleTxtDisclaimer);
        small.Aligned(Alignment.Upper).Object.SiblingIndex = dialog.Words.Object.SiblingIndex + 1;
        var papers = dialog.Object.AddRect("Papers");
        papers.SiblingIndex = small.Object.SiblingIndex + 1;
        var row = papers.Add<RowLayout>();
        (row.Spacing, row.StretchesWidth) = (Space.Gutter, true);
        papers.Add<EvenCaptions>();
        view.TermOfUse = Kit.Button(papers, Glaze.Sea, Locales.GameUI.WindowSignIsWithAppleBtnTermsOfUse).Sized(0, 60);
        view.PrivacyPolicy = Kit.Button(papers, Glaze.Sea, Locales.GameUI.WindowSignIsWithAppleBtnPrivacyPolicy).Sized(0, 60);
        view.ContinueAsGuest = dialog.Answer(Glaze.Shell, Locales.GameUI.WindowSignIsWithAppleBtnContinue);
        view.SignInWithApple = dialog.Answer(Glaze.Sun, Locales.GameUI.GuiBtnContinue);
    }
}
