/*
 * Builds the whole screen in one call to Build: backdrop, dialog, a line of text for each picture,
 * a row of links and the button that runs accept. The dialog's own text is switched off, and the
 * lines take its place. Nothing is kept afterwards; the clicks work through the closures handed to
 * the buttons.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says what the player agrees to. The pages behind the links open only for those who can add.</summary>
sealed class TermsScreen(Config config, Action accept)
{
    /// <summary>One for each line of the terms.</summary>
    static readonly Picture[] Pictures = [Emoji.Handshake, Emoji.MoneyBag, Emoji.Locked];

    public void Build(SceneObject root)
    {
        Kit.Sea(root);
        CloudLook.Frame(root);
        WordMark.Make(root).At(.5f, 0, 0, 112).Rect.Pivot = new(.5f);

        var dialog = Kit.Dialog(root, Emoji.Scroll, "", "").At(.5f, .3f, 0, 0, 800, 0);
        dialog.Rect.Pivot = new(.5f, 1);
        dialog.Title.Translate(Locales.GameUI.AcceptTermsAndPolicyHeader);
        dialog.Words.Object.Active = false;
        // Lines and links go right behind the hidden text. If that has index 2, the three lines
        // get 3, 4 and 5 and the links 6, ahead of what followed the text.
        int place = dialog.Words.Object.SiblingIndex + 1;
        for (int i = 0; i < Pictures.Length; i++)
            AddLine(dialog.Object, i).SiblingIndex = place + i;
        AddLinks(root, dialog.Object).SiblingIndex = place + Pictures.Length;
        dialog.Answer(Glaze.Sun, Locales.GameUI.AcceptTermsAndPolicyButton).Clicked.Add(accept);
    }

    static SceneObject AddLine(SceneObject paper, int number)
    {
        var line = paper.AddRect("Line");
        var row = line.Add<RowLayout>();
        (row.Spacing, row.Padding, row.Alignment, row.Reversed) = (
            Space.Gutter,
            new Padding(20, 8, 20, 8),
            Alignment.Left,
            paper.World.Fonts.RightToLeft
        );
        Kit.Art(line, Pictures[number], 72);
        // The terms are a single translation, split at its line breaks, and each row picks the one
        // with its number. If there are only two, the third row keeps its picture and gets an
        // empty text; a fourth would not be shown.
        var words = Kit.Body(line)
            .Aligned(Alignment.Left)
            .Translate(
                Localization.GetRxLocaleWithCallback(
                    (key, _) => Localization.GetTranslation(key).Split('\n').ElementAtOrDefault(number) ?? "",
                    "accept_terms_and_policy_body"
                )
            );
        // Asks for no width of its own, only for what the picture leaves over.
        var wish = words.Object.Add<LayoutElement>();
        (wish.PreferredWidth, wish.FlexibleWidth) = (0, 1);
        return line;
    }

    /// <summary>
    /// Addresses are read while the screen is built; a page without one gets no button, and with no
    /// button at all the row is hidden.
    /// </summary>
    SceneObject AddLinks(SceneObject root, SceneObject paper)
    {
        var links = paper.AddRect("Links");
        var row = links.Add<RowLayout>();
        (row.Spacing, row.StretchesWidth, row.Padding) = (Space.Gutter, true, new Padding(0, 14, 0, 0));
        (LocaleKey Text, string? Address)[] pages =
        [
            ("options_btn_terms_of_use", config.TermsOfUseUrl),
            ("options_btn_privacy_policy", config.PrivacyPolicyUrl),
        ];
        foreach (var (text, address) in pages)
            if (!string.IsNullOrEmpty(address))
                Kit.Button(links, Glaze.Shell, "")
                    .Sized(0, 60)
                    .Translate(text)
                    .Clicked.Add(() => new ATPParentalControlView(root, () => Opener.Open(address)).Ask());
        links.Active = links.Children.Count > 0;
        return links;
    }
}
