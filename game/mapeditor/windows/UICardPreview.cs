/*
 * Builds and fills the view of a single card, enlarged and slightly turned over a veil, with a
 * glow behind it and a close button at its corner. Three templates share one Build and differ only
 * in the colour of the glow.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A card in the light of its deck. The list beside it stays in sight.</summary>
public sealed class UICardPreview : UIWindowCommonView
{
    /// <summary>
    /// X and Y are the middle of the card, not its corner: Build takes off half the enlarged size.
    /// A card 200 wide would become 410 wide and begin at 690 - 205 = 485.
    /// </summary>
    const float Scale = 2.05f,
        X = 690,
        Y = 490;

    Card _card = null!;

    public void Show(CardData card, IRxLocale? description)
    {
        _card.Show(CardStory.GlazeOf(card.CardType), Picture.Named(card.ViewData.CardIcon));
        _card.Title.Translate(card.ViewData.CardNameLocaleKey);
        _card.Words.Translate(description);
    }

    [Template(WindowNames.UICardPreview)]
    static void BuildClassic(SceneObject root) => Build(root, Glaze.Sun);

    [Template(WindowNames.UICardPreviewFantasy)]
    static void BuildFantasy(SceneObject root) => Build(root, Glaze.Iris);

    [Template(WindowNames.UICardPreviewWonderland)]
    static void BuildWonderland(SceneObject root) => Build(root, Glaze.Coral);

    /// <param name="light">Shines behind the card: each deck has its own.</param>
    static void Build(SceneObject root, Glaze light)
    {
        var view = root.Add<UICardPreview>();
        var veil = view.Veil();
        var place = root.AddRect("Place");
        place.Rect.Place(X - Card.Width * Scale / 2, Y - Card.Height * Scale / 2, Card.Width * Scale, Card.Height * Scale);
        // The glow reaches past the card, so it lets presses through to what lies under it.
        Kit.Surface(place, new GlowLook(light.Light.Faint(.9f))).At(.5f, .5f, 0, 0, 920, 920).TakesHits = false;
        // Only the card is scaled and turned; the close button hangs on the place around it and
        // stays upright.
        view._card = Kit.Card(place).At(.5f, .5f);
        (view._card.Rect.LocalRotation, view._card.Rect.LocalScale) = (3, new System.Numerics.Vector3(Scale, Scale, 1));
        view.CloseButton = Kit.IconButton(place, Glaze.Coral, Symbol.XBold, 68).At(1, 0, 24, -24);
        view.Enter(place.Add<OpacityGroup>(), veil);
    }
}
