/*
 * Lays an item's name and words on a dark plate, with a shop button at the right when the item
 * leads there. Add builds the parts, so it has to come before Show. Show can then run for one item
 * after another, and each time it fits the texts to whether the button is there.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The same on a dark plate below the item, where the places for what the player wears need the room.</summary>
public sealed class CollectionPlate : CollectionCaption
{
    const float Width = 660,
        Height = 104,
        Margin = 40;

    Text _name = null!,
        _words = null!;
    TileButton _shop = null!;

    public override void Show(IAggregatedItemInfo item, Phrase label, Phrase words)
    {
        bool leadsOn = LeadsToShop(item);
        _name.Translate(item.KeyHeader, [.. item.ArgsHeader]);
        _words.Say(words);
        _shop.Object.Active = leadsOn;
        // With the button the texts are 660 - 40 - 270 = 350 wide and end at 390, clear of it.
        // Without it they are centred over 580, with 40 free on both sides.
        var (width, alignment) = leadsOn ? (Width - Margin - 270, Alignment.Left) : (Width - 2 * Margin, Alignment.Center);
        _name.Aligned(alignment).Place(Margin, 8, width, 38);
        _words.Aligned(alignment).Place(Margin, 44, width, 52);
    }

    public static CollectionPlate Add(SceneObject parent)
    {
        var plate = Kit.Plate(parent, .78f).Sized(Width, Height).Object.Add<CollectionPlate>();
        plate._name = Kit.Text(plate.Object, TextStyle.Name).Toned(SKColors.White);
        plate._words = Kit.Text(plate.Object, TextStyle.Body with { Size = 20 }).Toned(SKColors.White);
        plate._shop = plate.AddShop().At(1, .5f, -20, 0);
        return plate;
    }
}
