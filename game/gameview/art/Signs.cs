using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Small boards that float over roofs. Their middle is at 0; numbers are written on them as things of their own.</summary>
sealed class Signs(World world, SKCanvas canvas)
{
    /// <summary>Of a sign, and the room in it for a number.</summary>
    public const float Height = 38,
        Number = 42;

    const float Icon = 30,
        SmallIcon = 25,
        IconStep = 16,
        NameStep = 16,
        NameMargin = 11;

    public const int SmallestName = 3,
        LargestName = 13;

    static readonly (CellMultiplier Reason, Picture Picture)[] Reasons =
    [
        (CellMultiplier.Monopoly, Emoji.Crown),
        (CellMultiplier.Festivale, Emoji.PartyPopper),
        (CellMultiplier.Tournament, Emoji.Trophy),
    ];

    /// <summary>
    /// How wide a sign for some reasons is; they are bits by their number. Several lie one before the other: the sign over the next roof, which can be
    /// as high, has to be read, too.
    /// </summary>
    public static float WidthOf(int reasons) =>
        14
        + Number
        + (System.Numerics.BitOperations.PopCount((uint)reasons) is > 1 and var count ? SmallIcon + (count - 1) * IconStep : Icon);

    /// <summary>What multiplies the rent.</summary>
    public void Multiplier(int reasons)
    {
        var area = Centered(WidthOf(reasons), Height);
        canvas.Tile(area, Glaze.Shell, 16, Edge.Small, gloss: false);
        float size = System.Numerics.BitOperations.IsPow2(reasons) ? Icon : SmallIcon,
            x = area.Left + 7 + size / 2;
        foreach (var (reason, picture) in Reasons)
            if ((reasons & (1 << (int)reason)) != 0)
            {
                Picture(picture, x, -3, size);
                x += IconStep;
            }
    }

    /// <summary>How many steps wide a sign for a name is.</summary>
    public static int NameSizeFor(float text) =>
        Math.Clamp((int)MathF.Ceiling((text + 2 * NameMargin) / NameStep), SmallestName, LargestName);

    public static float WidthOfName(int size) => size * NameStep;

    /// <summary>Like the wall that can't be seen: in its owner's colour.</summary>
    public void Name(int size, PlayerColor owner) =>
        canvas.Tile(
            Centered(WidthOfName(size), 34),
            owner == PlayerColor.Undefined ? Glaze.Shell : owner.Glaze(),
            14,
            Edge.Small,
            gloss: false
        );

    /// <summary>The lights are out, for as many turns as will be written.</summary>
    public void Blackout()
    {
        var area = Centered(74, Height);
        canvas.Tile(area, Glaze.Night, 16, Edge.Small, gloss: false);
        Picture(Emoji.LightBulb, area.Left + 22, -3, Icon);
    }

    /// <summary>The sum of the dice that leads here.</summary>
    public void DiceNumber() => canvas.Tile(Centered(58, 58), Glaze.Shell, 18, Edge.Small);

    /// <summary>A button that tells what pressing does on a cell.</summary>
    public void Hint(CellInpuHintsGroupType group)
    {
        canvas.Tile(Centered(50, 50), group == CellInpuHintsGroupType.CellInfoWindow ? Glaze.Sea : Glaze.Leaf, 25, Edge.Small);
        var icon = group switch
        {
            CellInpuHintsGroupType.CellInfoWindow => Symbol.MagnifyingGlassBold,
            CellInpuHintsGroupType.Editor => Symbol.PlusBold,
            _ => Symbol.CheckBold,
        };
        if (icon.Load(world) is { } sprite)
            sprite.Draw(canvas, SKRect.Create(-13, -15, 26, 26), ColorEffect.Tint(SKColors.White));
    }

    /// <summary>The button that does it.</summary>
    public static void Button(SKCanvas canvas, PadShape shape) => new PadSignLook(Glaze.Night, shape).Draw(canvas, Centered(40, 40));

    static SKRect Centered(float width, float height) => new(-width / 2, -height / 2, width / 2, height / 2);

    void Picture(Picture picture, float x, float y, float size)
    {
        if (picture.Load(world) is { } sprite)
            canvas.Picture(sprite, x, y, size);
    }
}
