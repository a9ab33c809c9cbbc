using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What the player has of each currency, on one plate with one way to more. It is as wide as its sums.</summary>
public sealed class Purse : Component
{
    readonly Dictionary<string, Text> _sums = [];
    RowLayout _row = null!;

    /// <summary>Leads to where the purse is filled.</summary>
    public TileButton Plus { get; private set; } = null!;

    /// <param name="coins">Name and picture of each currency.</param>
    public static Purse Add(SceneObject parent, params ReadOnlySpan<(string Name, Picture Coin)> coins)
    {
        var purse = Plates.Add(parent).Object.Add<Purse>();
        purse._row = purse.Object.Add<RowLayout>();
        (purse._row.Alignment, purse._row.Spacing) = (Alignment.Left, Space.Small);
        purse.Object.Add<SizeFitter>().FitsWidth = true;
        foreach (var (name, coin) in coins)
        {
            Kit.Art(purse.Object, coin, 64).Shadow = null;
            purse._sums[name] = Kit.Text(purse.Object, TextStyle.Name).Toned(SKColors.White);
        }
        purse.Plus = Kit.IconButton(purse.Object, Glaze.Leaf, Symbol.PlusBold, 46);
        (purse.Plus.Skin.Radius, purse.Plus.Skin.Edge, purse.Plus.Skin.Gloss, purse.Plus.Skin.Shadow) = (23, 3, false, false);
        purse.ShowPlus(true);
        return purse;
    }

    public void ShowPlus(bool isShown)
    {
        Plus.Object.Active = isShown;
        _row.Padding = new Padding(0, 0, isShown ? 4 : 20, 0);
    }

    /// <summary>The text of a currency, to write, count or bind.</summary>
    public Text this[string name] => _sums[name];
}

/// <summary>Dark plates with a pale rim, for what is read on water.</summary>
public static class Plates
{
    public static Surface Add(SceneObject parent) => Kit.Surface(parent, Look(ControlState.Rest));

    /// <summary>As it looks where it can be pressed.</summary>
    public static Look Look(ControlState state) =>
        new PlateLook(
            Ink.Dark.Faint(
                state.HasFlag(ControlState.Pressed) ? .86f
                : state.HasFlag(ControlState.Hover) ? .76f
                : .62f
            ),
            100,
            SKColors.White.Faint(state.HasFlag(ControlState.Disabled) ? .1f : .28f),
            2,
            Shadow.Pill
        );

    /// <summary>A name below what it belongs to.</summary>
    public static Text AddName(SceneObject parent, Phrase name, float width)
    {
        var plate = Kit.Plate(parent, .78f).Sized(width, 52);
        return Kit.Text(plate.Object, TextStyle.Strong, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(18, 0, 18, 0);
    }
}
