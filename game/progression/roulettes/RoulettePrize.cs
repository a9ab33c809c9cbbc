/*
 * Puts one prize on the wheel: a picture at the given angle and, if the thing has a count, a
 * caption at the field's lower edge.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A prize on its field of the wheel, with its amount.</summary>
static class RoulettePrize
{
    const float Width = 150,
        Height = 132;

    /// <param name="angle">Clockwise from the pointer.</param>
    public static RectTransform Add(SceneObject wheel, Thing thing, float angle, float radius)
    {
        // The angle is in radians. Zero gives (0, -reach), straight above the middle; a quarter
        // turn gives (reach, 0), to its right.
        var (sin, cos) = MathF.SinCos(angle);
        float reach = radius * WheelLook.Prizes;
        var field = wheel.AddRect("Prize");
        field.Rect.At(.5f, .5f, sin * reach, -cos * reach, Width, Height, new(.5f));
        bool isCounted = thing.Count.Length > 0;
        // Zoom is capped, so a counted picture is at most 108 * 1.2 = 129.6 and stays below
        // Height.
        float size = (isCounted ? 108 : 128) * Math.Min(thing.Zoom, 1.2f);
        var art = Kit.Art(field, default, size).At(.5f, .5f, 0, isCounted ? -14 : 0);
        art.LatePicture = thing.Picture;
        if (isCounted)
            Kit.Heading(field, thing.ShortCount.IsEmpty ? thing.Count : thing.ShortCount)
                .OnWater()
                .Aligned(Alignment.Center)
                .At(.5f, 1, 0, 10, Width, 42);
        return field.Rect;
    }
}
