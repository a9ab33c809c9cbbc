namespace Mercavia.Engine;

/// <summary>An amount on water: its coin hangs out on the left, a plus stands on the right when there is more to be had.</summary>
public sealed class Pill : Component
{
    TileButton? _plus;

    public Text Amount { get; private set; } = null!;

    /// <summary>Made on first use.</summary>
    public TileButton Plus => _plus ??= MakePlus();

    internal void Build(Picture coin, Phrase amount)
    {
        Object.Add<Surface>().Look = new PlateLook(Ink.Dark.Faint(.62f), 100, SkiaSharp.SKColors.White.Faint(.28f), 2, Shadow.Pill);
        float height = Rect.Height;
        Amount = Kit.Text(Object, TextStyle.Name, amount)
            .Toned(SkiaSharp.SKColors.White)
            .Aligned(Alignment.Right)
            .Fill(height * 1.12f, 0, 18, 0);
        var picture = Kit.Art(Object, coin, height * 1.18f);
        picture.Shadow = null;
        picture.Rect.At(0, .5f, height * .44f, 0, height * 1.18f, height * 1.18f, new System.Numerics.Vector2(.5f));
    }

    TileButton MakePlus()
    {
        float size = Rect.Height - 8;
        var plus = Kit.IconButton(Object, Glaze.Leaf, Symbol.PlusBold, size).At(1, .5f, -4, 0);
        var skin = plus.Skin;
        (skin.Radius, skin.Edge, skin.Gloss, skin.Shadow) = (size / 2, 3, false, false);
        Amount.Fill(Rect.Height * 1.12f, 0, Rect.Height + 4, 0);
        return plus;
    }
}
