using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says what the player agrees to. The pages behind the links open only for those who can add.</summary>
sealed class TermsScreen(Config config, Action accept)
{
    const float Width = 900, Height = 560, Margin = 48;

    public void Build(SceneObject root)
    {
        var water = root.AddRect("Water").Add<Surface>();
        water.Rect.Fill();
        water.Look = new PlateLook(Lagoon.Shallow, 0, Lower: Lagoon.Deep);
        var paper = root.AddRect("Paper").Add<Surface>();
        paper.Rect.Size = new(Width, Height);
        paper.Look = new PaperLook();
        StartDialog.Write(paper.Object, "accept_terms_and_policy_header", 42, Weight.Black, Ink.Dark).Rect.Place(Margin, 44, Width - 2 * Margin, 60);
        StartDialog.Write(paper.Object, "accept_terms_and_policy_body", 26, Weight.Medium, Ink.Text).Rect.Place(Margin, 124, Width - 2 * Margin, 150);

        (LocaleKey Text, string? Address)[] pages = [("options_btn_terms_of_use", config.TermsOfUseUrl), ("options_btn_privacy_policy", config.PrivacyPolicyUrl)];
        pages = [.. pages.Where(page => !string.IsNullOrEmpty(page.Address))];
        float width = (Width - 2 * Margin - Space.Gutter) / 2, left = (Width - pages.Length * width - (pages.Length - 1) * Space.Gutter) / 2;
        foreach (var (text, address) in pages)
        {
            var link = StartDialog.Press(paper.Object, text, Glaze.Shell, () => new ParentalGate(root, () => Opener.Open(address!)).Ask());
            link.Rect.Place(left, 300, width, 72);
            left += width + Space.Gutter;
        }
        StartDialog.Press(paper.Object, "accept_terms_and_policy_button", Glaze.Sun, accept).Rect.Place((Width - 420) / 2, Height - Margin - 92, 420, 92);
    }
}
