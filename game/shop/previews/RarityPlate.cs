/*
 * Shows a grade as a word with dots, and gives the glaze that windows and stages take for it. Add
 * builds the row with all its dots, and Show only switches them on or off. Show and GlazeOf both
 * go through KnownOf, so an undefined grade looks common in either.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Says how rare something is: the word, and as many dots.</summary>
public sealed class RarityPlate : Component
{
    const float Dot = 12;

    Text _word = null!;
    Surface[] _dots = [];

    public static RarityPlate Add(SceneObject parent)
    {
        var plate = Kit.Surface(parent, new PlateLook(Ink.Dark.Faint(.62f), 100)).Object.Add<RarityPlate>();
        plate.Rect.Size = new(0, 56);
        var row = plate.Object.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, 6, new Padding(Space.Gutter, 0));
        // The width of 0 set above is only a start; the fitter takes it from the row, as words
        // differ in length.
        plate.Object.Add<SizeFitter>().FitsWidth = true;
        plate._word = Kit.Text(plate.Object, TextStyle.Name).Toned(SKColors.White);
        // Words stand further from the dots than these from each other.
        plate.Object.AddRect("Gap").Rect.Size = new(2, 0);
        plate._dots =
        [
            .. Enumerable.Range(0, 5).Select(_ => Kit.Surface(plate.Object, new PlateLook(SKColors.White, Dot / 2)).Sized(Dot, Dot)),
        ];
        return plate;
    }

    public void Show(ItemRarity rarity)
    {
        rarity = KnownOf(rarity);
        _word.Say(ItemRarityUtils.GetRarityLocale(World.Log, rarity));
        // The grade's number is the count of dots: 3 leaves dots 0, 1 and 2 on.
        for (int i = 0; i < _dots.Length; i++)
            _dots[i].Object.Active = i < (int)rarity;
    }

    /// <summary>
    /// Grades count from 1 and the glazes from 0, so grade 1 takes the first.
    /// </summary>
    public static Glaze GlazeOf(ItemRarity rarity) => RarityLook.Glazes[(int)KnownOf(rarity) - 1];

    /// <summary>What nobody collects is common.</summary>
    static ItemRarity KnownOf(ItemRarity rarity) => rarity == ItemRarity.Undefined ? ItemRarity.Common : rarity;
}
