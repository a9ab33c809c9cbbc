/*
 * Draws the card of the item shown large: picture on the left, three texts on the right, and at
 * times a button to the shop. Add creates the parts once; Show recolours, refills and moves them
 * for each item. OpenShop has to be set before Show, which decides there whether the button is
 * seen.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Says what the item is that is shown large. What the player wears lies on gold; what he hasn't got has a lock, and says where it comes from,
/// with the way there.
/// </summary>
public sealed class CollectionCard : CollectionCaption
{
    const float Width = 660,
        Height = 216,
        TextLeft = 240,
        TextWidth = 396,
        ArtSize = 200;

    Surface _ground = null!,
        _picture = null!;
    Art _lock = null!;
    Text _label = null!,
        _name = null!,
        _words = null!;
    TileButton _shop = null!;

    public override void Show(IAggregatedItemInfo item, Phrase label, Phrase words)
    {
        var thing = Context.Instance.Get<SkinIndicatorFactory>()!.Describe(item.Definition);
        bool leadsOn = LeadsToShop(item);
        var glaze = item.Status == ItemStatus.Selected ? Glaze.Sun : Glaze.Shell;
        _ground.ChangeTo(new TileLook(glaze, Radius.Panel, Edge.Large));
        var picture = thing.Picture.Load(World)!;
        // A view is 16:9, anything else square: at a Zoom of 1 that is 200 by 112.5 or 200 by 200.
        float width = ArtSize * thing.Zoom,
            height = thing.IsView ? width * 9 / 16 : width;
        _picture.Look = thing.IsView ? new FramedLook(picture) : new ArtLook(picture, null);
        // Centred in the 240 left of the texts and in the height above the lower edge. A Zoom over
        // 1.2 makes the picture wider than that strip, and its left becomes negative.
        _picture.Place((TextLeft - width) / 2, (Height - Edge.Large - height) / 2, width, height);
        _lock.Object.Active = !item.IsAvailable;
        _label.Toned(glaze.Text).Say(label);
        _name.On(glaze).Translate(item.KeyHeader, [.. item.ArgsHeader]);
        _words.Toned(glaze.Text).Say(words);
        _shop.Object.Active = leadsOn;
        // The way to the shop takes the room below.
        float top = leadsOn ? 8 : 30;
        // With the button, the texts run from 8 to 8 + 78 + 54 = 140 and end just above it;
        // without it, from 30 to 162.
        _label.Place(TextLeft, top, TextWidth, 28);
        _name.Place(TextLeft - 2, top + 26, TextWidth, 50);
        _words.Place(TextLeft, top + 78, TextWidth, 54);
    }

    public static CollectionCard Add(SceneObject parent)
    {
        var card = parent.AddRect("Card").Add<CollectionCard>().Sized(Width, Height);
        card._ground = Kit.Surface(card.Object, new TileLook(Glaze.Sun, Radius.Panel, Edge.Large)).Fill();
        Kit.Surface(card.Object, new GlowLook(SKColors.White.Faint(.8f))).Place(-10, -22, 250, 250).TakesHits = false;
        // Has neither look nor place until the first Show.
        card._picture = card.Object.AddRect("Picture").Add<Surface>();
        card._lock = Kit.Art(card.Object, Emoji.Locked, 64).Place(16, 128);
        card._label = Kit.Label(card.Object);
        card._name = Kit.Title(card.Object);
        card._words = Kit.Text(card.Object, TextStyle.Body with { Size = 20 }).Aligned(Alignment.UpperLeft);
        // AddShop makes it 54 high, so it ends at 196 of the card's 216.
        card._shop = card.AddShop().Place(TextLeft, 142);
        return card;
    }
}
