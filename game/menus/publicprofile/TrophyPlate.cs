using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The achievement that a player is proudest of, hung up in the corner of his stage. Without one there is no plate.</summary>
public sealed class TrophyPlate : Component
{
    const float Height = 60,
        ArtSize = 92,
        ArtRoom = 84;

    Art _art = null!;
    Text _name = null!;

    public static TrophyPlate Add(SceneObject parent)
    {
        var plate = Kit.Plate(parent).Sized(300, Height).Object.Add<TrophyPlate>();
        var row = plate.Object.Add<RowLayout>();
        (row.Alignment, row.Padding) = (Alignment.Left, new Padding(ArtRoom, 0, Space.Gutter, 0));
        plate.Object.Add<SizeFitter>().FitsWidth = true;
        plate._name = Kit.Text(plate.Object, TextStyle.Strong).Toned(SKColors.White).Beside();
        plate._art = Kit.Art(plate.Object, Emoji.Trophy, ArtSize);
        plate._art.Object.GetOrAdd<LayoutElement>().Ignored = true;
        plate._art.At(0, .5f, -8, 0);
        plate.Object.Active = false;
        return plate;
    }

    public void Show(Picture picture, LocaleKey name)
    {
        Object.Active = !name.IsEmpty;
        _art.Picture = picture;
        _name.Translate(name);
    }
}
