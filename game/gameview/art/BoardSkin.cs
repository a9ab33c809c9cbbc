using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Materials of the cells of one of the boards. Suits, players and the interface are the same on all.</summary>
/// <param name="Pale">How much the tiles step back, so that the board sits in its light.</param>
/// <param name="Jewel">How much deeper and richer they glow, as by night.</param>
sealed record BoardSkin(CellSkin Theme, Ornament Ornament, SKColor Stone, float Pale = 0, float Jewel = 0)
{
    static readonly BoardSkin[] All =
    [
        new(CellSkin.Classic, Ornament.Tiles, SKColor.Parse("#FFF3DC")),
        new(CellSkin.Fantasy, Ornaments.Stars, SKColor.Parse("#D8D0F2"), Jewel: .5f),
        new(CellSkin.Wonderland, Ornaments.Cloth, SKColors.White, .10f),
    ];

    /// <summary>The water that the board was made for.</summary>
    public Field Field => Field.Of(Theme);

    public static BoardSkin Of(CellSkin theme) => All.ElementAtOrDefault((int)theme) ?? All[0];

    /// <summary>A tile's colour as this board's light shows it.</summary>
    public SKColor Lighted(SKColor tile)
    {
        if (Jewel == 0)
            return tile.Lit(Pale);
        tile.ToHsl(out float hue, out float saturation, out float light);
        return SKColor.FromHsl(hue, saturation + (100 - saturation) * Jewel * .3f, light * (1 - Jewel * .22f));
    }
}
