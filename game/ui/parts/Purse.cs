using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What the player has of each currency, on one plate with one way to more. It is as wide as its sums.</summary>
public sealed class Purse : Component
{
    readonly Dictionary<string, Text> _sums = [];

    /// <summary>Leads to where the purse is filled.</summary>
    public TileButton Plus { get; private set; } = null!;

    /// <param name="coins">Name and picture of each currency.</param>
    public static Purse Add(SceneObject parent, params ReadOnlySpan<(string Name, Picture Coin)> coins)
    {
        var purse = Plates.Add(parent).Object.Add<Purse>();
        var row = purse.Object.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Left, Space.Small, new Padding(0, 0, 4, 0));
        purse.Object.Add<SizeFitter>().FitsWidth = true;
        foreach (var (name, coin) in coins)
        {
            Kit.Art(purse.Object, coin, 64).Shadow = null;
            purse._sums[name] = Kit.Text(purse.Object, TextStyle.Name).Toned(SKColors.White);
        }
        purse.Plus = Kit.IconButton(purse.Object, Glaze.Leaf, Symbol.PlusBold, 46);
        (purse.Plus.Skin.Radius, purse.Plus.Skin.Edge, purse.Plus.Skin.Gloss, purse.Plus.Skin.Shadow) = (23, 3, false, false);
        return purse;
    }

    /// <summary>The text of a currency, to write, count or bind.</summary>
    public Text this[string name] => _sums[name];
}

/// <summary>Dark plates with a pale rim, for what is read on water.</summary>
public static class Plates
{
    public static Surface Add(SceneObject parent) =>
        Kit.Surface(parent, new PlateLook(Ink.Dark.Faint(.62f), 100, SKColors.White.Faint(.28f), 2, Shadow.Pill));

    /// <summary>A name below what it belongs to.</summary>
    public static Text AddName(SceneObject parent, Phrase name, float width)
    {
        var plate = Kit.Plate(parent, .78f).Sized(width, 52);
        return Kit.Text(plate.Object, TextStyle.Strong, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(18, 0, 18, 0);
    }
}
