/*
 * Builds the window as a glow with a card before it, and the card as a back and a face in the same
 * place. The face is laid out without a player; SetPlayer and SetPlayerName fill it, and Show
 * turns the card.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIFirstPlayerSelect
{
    [Template(WindowNames.UIFirstPlayerSelect)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIFirstPlayerSelect>();
        var place = root.AddRect("Place");
        // Below the clock.
        place.Rect.At(.5f, .5f, 0, 16, 340, 430);
        Kit.Surface(place, new GlowLook(Glaze.Sun.Light.Faint(.8f))).At(.5f, .5f, 0, 0, 760, 760).TakesHits = false;
        // The card is an object of its own inside the place, so Show can turn it while the glow
        // stays still.
        var card = view._card = place.AddRect("Card");
        card.Rect.Fill();
        view._back = Kit.Surface(card, new CardLook(Glaze.Night, null)).Fill().Object;
        Kit.Art(view._back, Emoji.GameDie, 170).At(.5f, .5f, 0, -4);

        var face = view._face = card.AddRect("Face");
        face.Rect.Fill();
        view._tile = Kit.Surface(face, null!).Fill();
        view._avatar = Kit.Avatar(face, Glaze.Slate, default, 200).At(.5f, 0, 0, 40);
        view._sign = Kit.Icon(face, default, 44).At(.5f, 0, 0, 256);
        view._name = Kit.Text(face, TextStyle.Title).Aligned(Alignment.Center).At(.5f, 0, 0, 302, 300, 52);
        view._name.Tags = false;
        view._words = Kit.Text(face, TextStyle.Strong)
            .Translate((LocaleKey)"firstcard_txt_begins")
            .Aligned(Alignment.Center)
            .At(.5f, 0, 0, 356, 300, 34);
        // Only the back shows at first; Show swaps the two during the turn.
        face.Active = false;
        view.Enter(place.Add<OpacityGroup>());
    }
}
