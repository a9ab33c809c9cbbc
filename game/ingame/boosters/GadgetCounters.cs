using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>How many boosters a player can still use in the match, and the gold that he has for more.</summary>
static class GadgetCounters
{
    /// <summary>Builds both counters on a plate of their own, for a night tray; side by side they need no tray.</summary>
    public static IReadOnlyList<IGadgetWidget> Build(SceneObject parent, bool isLine = false)
    {
        var plate = isLine ? Kit.Plate(parent, .78f) : Kit.Surface(parent, new PlateLook(SKColors.White.Faint(.13f), Radius.Button));
        LineLayout line = isLine ? plate.Object.Add<RowLayout>() : plate.Object.Add<ColumnLayout>();
        (line.Alignment, line.Spacing, line.Padding) = (Alignment.Center, 10, isLine ? new Padding(18, 0) : new Padding(11, 14, 11, 14));
        if (isLine)
            plate.Object.Add<SizeFitter>().FitsWidth = true;

        // As wide as the language needs.
        var left = Kit.Text(plate.Object, TextStyle.Label with { Color = SKColors.White, Weight = Weight.Extra }).Aligned(Alignment.Center);

        var purse = plate.Object.AddRect("Gold");
        purse.Rect.Size = new Vector2(76, 26);
        Kit.Surface(purse, new ArtLook(Coins.Gold)).At(0, .5f, 0, 0, 24, 24);
        var gold = Kit.Text(purse, TextStyle.Label with { Color = SKColors.White, Weight = Weight.Extra }).Fill(30, 0, 0, 0);
        return [GadgetWidget.On(left.Object, GadgetWidgetType.TotalUsage, left), GadgetWidget.On(purse, GadgetWidgetType.Gold, gold)];
    }
}
