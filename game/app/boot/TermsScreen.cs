using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says what the player agrees to. The pages behind the links open only for those who can add.</summary>
sealed class TermsScreen(Config config, Action accept)
{
    const float Width = 900, Height = 560, Margin = 48, Inner = Width - 2 * Margin;

    public void Build(SceneObject root)
    {
        Kit.Sea(root);
        var paper = Kit.Panel(root).At(.5f, .5f, 0, 0, Width, Height).Object;
        Kit.Title(paper, "").Translate("accept_terms_and_policy_header").Aligned(Alignment.Center).Place(Margin, 44, Inner, 60);
        Kit.Body(paper, "").Translate("accept_terms_and_policy_body").Aligned(Alignment.Center).Place(Margin, 116, Inner, 160);

        (LocaleKey Text, string? Address)[] pages = [("options_btn_terms_of_use", config.TermsOfUseUrl), ("options_btn_privacy_policy", config.PrivacyPolicyUrl)];
        pages = [.. pages.Where(page => !string.IsNullOrEmpty(page.Address))];
        float width = (Inner - Space.Gutter) / 2, left = (Width - pages.Length * width - (pages.Length - 1) * Space.Gutter) / 2;
        foreach (var (text, address) in pages)
        {
            var link = Kit.Button(paper, Glaze.Shell, "").Place(left, 300, width, 72).Translate(text);
            link.Clicked.Add(() => new ATPParentalControlView(root, () => Opener.Open(address!)).Ask());
            left += width + Space.Gutter;
        }
        Kit.Button(paper, Glaze.Sun, "").Place((Width - 420) / 2, Height - Margin - 92, 420, 92).Translate("accept_terms_and_policy_button").Clicked.Add(accept);
    }
}
