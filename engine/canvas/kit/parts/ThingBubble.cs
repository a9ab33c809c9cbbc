/*
 * Builds the tooltip in one call: it measures the words first, sizes the bubble by them, then
 * places the tile on the left and the lines beside it. Nothing is kept between calls.
 */
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The tooltip of a thing: its picture, what it is called, how rare it is and where it comes from.</summary>
static class ThingBubble
{
    const float Picture = 96,
        Margin = 16,
        Dot = 10,
        Widest = 360;

    static readonly TextStyle Name = TextStyle.Strong with { Color = SKColors.White },
        Line = TextStyle.Label with { Color = SKColors.White.Faint(.8f) };

    public static Surface Make(SceneObject ground, Thing thing, ThingStory story)
    {
        var fonts = ground.World.Fonts;
        float Need(TextStyle style, string words) => fonts.Measure(words, style.Size, style.Weight) + 2;
        // The widest line decides, the grade's together with its dots, but no more than Widest.
        // Three dots add 45 and the gap before them.
        float dots = thing.Dots > 0 ? Space.Small + thing.Dots * Dot * 1.5f : 0,
            width = Math.Min(Widest, Math.Max(Math.Max(Need(Name, story.Name), Need(Line, story.Source)), Need(Line, story.Grade) + dots)),
            left = Picture + 2 * Margin;
        var bubble = Kit.Surface(ground, new BubbleLook(left, false)).Sized(left + width + Margin, Picture + 2 * Margin);
        (bubble.Object.Name, bubble.TakesHits) = ("Tooltip", false);
        // A copy without dots, count and story, which leaves the caller's thing as it was.
        var tile = Kit.Item(bubble.Object, thing with { Dots = 0, Count = "", Story = null });
        tile.Place(Margin, Margin, Picture, Picture).Skin.Shadow = false;
        (TextStyle Style, string Words)[] lines = [(Name, story.Name), (Line, story.Grade), (Line, story.Source)];
        // Empty lines go before top is reckoned, so the others close up and stay centred on the
        // picture: three begin at 16, two at 32, one at 48.
        lines = [.. lines.Where(line => line.Words.Length > 0)];
        float top = Margin + (Picture - lines.Length * 32) / 2;
        foreach (var (i, (style, words)) in lines.Index())
        {
            Kit.Text(bubble.Object, style, words).Beside().Place(left, top + i * 32, width, 32);
            if (words == story.Grade)
                for (int dot = 0; dot < thing.Dots; dot++)
                    Kit.Surface(bubble.Object, new PlateLook(thing.Glaze.Light, Dot / 2))
                        .Place(left + Need(Line, words) + Space.Small + dot * Dot * 1.5f, top + i * 32 + 16 - Dot / 2, Dot, Dot)
                        .TakesHits = false;
        }
        return bubble;
    }
}
