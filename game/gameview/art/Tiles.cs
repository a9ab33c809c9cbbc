/*
 * Paints one board cell as a flat tile seen at a slant. Draw first builds the wall with Slab,
 * which leaves the top open, then paints the top in the plane of the ground, layer over layer:
 * glaze, beach or ornament, rims, name strip, chevrons. In that plane x runs along the near edge
 * from 0 to the width; y is 0 at that edge and negative further in.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Draws the tile of a cell: its glazed top and the near wall, which wears the owner's colour. Names, sums and whatever stands on it
/// are things of their own.
/// </summary>
sealed class Tiles(SKCanvas canvas, BoardSkin skin, bool mirrored)
{
    /// <summary>How tall the clear strip for the name is, and how far it lies from the near edge.</summary>
    public const float StripHeight = 24.5f,
        StripMargin = 8.5f;

    public void Draw(CellType type, CellSuit suit, PlayerColor owner)
    {
        bool corner = IsCorner(type);
        float width = CellShape.WidthOf(corner);
        var f = CellShape.Frame(width, mirrored);
        var top = skin.Lighted(type.IsBuilding() ? SuitLook.Of(suit).Top : ColorOf(type));
        // Null stands for no owner: the wall then falls back to stone or a darker top, and the
        // coloured inner line is left out.
        var glaze = owner == PlayerColor.Undefined ? null : owner.Glaze();
        canvas.Slab(
            f,
            CellShape.Top(width),
            -CellShape.Thickness,
            0,
            CellShape.Radius,
            glaze?.Base ?? (type.IsBuilding() ? skin.Stone : top.Dim(.18f))
        );
        canvas.On(f.Ground(), () =>
        {
            var face = CellShape.Top(width);
            canvas.Box(face, CellShape.Radius, Brush.Down(face.Top, face.Bottom, [top, top.Lit(.14f), top]));
            if (type.IsNotUpgradableBuildingCell())
                Beach(face);
            else
                canvas.Pattern(face, CellShape.Radius, skin.Ornament, corner ? .75f : .5f, type.IsBuilding() ? .24f : .13f);
            // The white line, 2.4 wide and centred 1.6 in, covers .4 to 2.8 from the edge. The
            // owner's line is centred 5 in and 4.4 wide, so it begins at 2.8, just where the white
            // one ends.
            var rim = face.Grown(-1.6f);
            canvas.Line(rim, CellShape.Radius - 1.6f, SKColors.White.Faint(.75f), 2.4f);
            if (glaze != null)
                canvas.Line(rim.Grown(-3.4f), CellShape.Radius - 4, glaze.Base, 4.4f);
            if (type.IsBuilding())
                canvas.Box(
                    new SKRect(StripMargin, -StripMargin - StripHeight, width - StripMargin, -StripMargin),
                    5,
                    SKColors.White.Faint(skin.Jewel > 0 ? .72f : .55f)
                );
            if (type == CellType.Start)
                Chevrons();
        });
    }

    /// <summary>
    /// Draw takes the tile's width from this list; a corner type missing here would be drawn as
    /// wide as an ordinary cell.
    /// </summary>
    public static bool IsCorner(CellType type) =>
        type
            is CellType.Start
                or CellType.Island
                or CellType.RogueTrap
                or CellType.Court
                or CellType.Tournament
                or CellType.TeaParty
                or CellType.Travel
                or CellType.TravelNextTurn
                or CellType.TravelWonderland;

    /// <summary>What a cell that nobody can own is glazed with.</summary>
    static SKColor ColorOf(CellType type) =>
        SKColor.Parse(
            type switch
            {
                CellType.Start => "#FFC23D",
                CellType.Island or CellType.RogueTrap or CellType.TeaParty => "#54CBD6",
                CellType.Tournament or CellType.Court => "#D3483F",
                CellType.Travel or CellType.TravelNextTurn or CellType.TravelWonderland => "#4A9BEA",
                CellType.Chance => "#5B4FC4",
                _ => "#8E97AE",
            }
        );

    /// <summary>They point the way round.</summary>
    void Chevrons()
    {
        for (int i = 0; i < 3; i++)
        {
            // The tips lie at x 24, 48 and 72 and point to lower x; the lines fade from 1 to .72
            // and .44.
            float x = 24 + i * 24;
            using var line = Brush.Stroke(SKColors.White.Faint(1 - i * .28f), 11);
            canvas.Shape(line, path =>
            {
                path.MoveTo(x + 16, -74);
                path.LineTo(x, -48);
                path.LineTo(x + 16, -22);
            });
        }
    }

    /// <summary>Sand in front, a shallow bay behind.</summary>
    void Beach(SKRect face) => canvas.Inside(face, CellShape.Radius, () =>
        {
            float shore = face.Top + face.Height * .58f;
            void Wave(float lower, SKColor color)
            {
                using var fill = Brush.Fill(color);
                float y = shore + lower;
                canvas.Shape(fill, path =>
                {
                    path.MoveTo(face.Left, face.Top);
                    path.LineTo(face.Right, face.Top);
                    path.LineTo(face.Right, y - 10);
                    path.CubicTo(face.MidX + 20, y + 14, face.MidX - 12, y - 20, face.Left, y + 6);
                    path.Close();
                });
            }
            // Each wave fills from the far edge to its shoreline and covers the one before, so the
            // nearest shoreline comes first. Foam reaches to 9 and light water to 3, which leaves
            // a band of foam 6 wide; the glaze below stays bare as sand.
            Wave(9, SKColors.White.Faint(.85f));
            Wave(3, skin.Field.BasinLight);
            Wave(-12, skin.Field.BasinLight.Mix(skin.Field.BasinDark, .5f));
        });
}
