/*
 * Lays out amounts in a line, each as a square picture with its count beside it, and a text for
 * what is left over. Put makes an entry the first time a place is used and afterwards refills it;
 * HideFrom only switches entries off, so they wait in _sums for the next filling. Places must
 * therefore be filled in rising order without gaps.
 */
using SkiaSharp;

namespace Mercavia.Engine;

/// <inheritdoc cref="PrizeLine"/>
public sealed class PrizeSums : PrizeLine
{
    readonly List<(HitArea Place, Art Art, Text Text)> _sums = [];
    Text? _rest;

    /// <summary>Of the amounts.</summary>
    public SKColor Tone
    {
        get;
        set
        {
            field = value;
            foreach (var (_, _, text) in _sums)
                text.Color = value;
            _rest?.Color = value;
        }
    } = Ink.Dark;

    float Letters => Math.Clamp(Rect.Height * .62f, TextStyle.Tiny.Size, TextStyle.Heading.Size);

    /// <summary>
    /// Has to match Put: a square as wide as the line is high, then the gap and the words, measured
    /// in the same letters. Without a count only the square remains.
    /// </summary>
    protected override float WidthOf(Thing thing) =>
        Rect.Height + (thing.Count.Length > 0 ? Space.Hair + World.Fonts.Measure(thing.Count, Letters, Weight.Extra) + 2 : 0);

    protected override float WidthOfRest => World.Fonts.Measure("+99", Letters, Weight.Extra) + 2;

    protected override Component Put(int place, Thing thing)
    {
        if (place == _sums.Count)
        {
            var sum = Object.AddRect("Sum").Add<HitArea>();
            var picture = Kit.Art(sum.Object, default);
            picture.Shadow = null;
            _sums.Add((sum, picture, Kit.Text(sum.Object, TextStyle.Name).Toned(Tone).Beside()));
        }
        var (area, art, text) = _sums[place];
        area.Object.Active = true;
        // Set anew at each filling, since a reused entry would otherwise still tell of its former
        // thing.
        area.Object.GetOrAdd<Hint>().Bubble = ground => thing.Story is { } story ? ThingBubble.Make(ground, thing, story()) : null;
        // Zoomed pictures stay centred and may reach out: at height 60 and zoom 1.2, size is 72
        // and over is −6.
        float size = Rect.Height * thing.Zoom,
            over = (Rect.Height - size) / 2;
        art.Place(over, over, size, size).LatePicture = thing.Picture;
        (text.Content, text.Size) = (thing.Count, Letters);
        text.Fill(Rect.Height + Space.Hair, 0, 0, 0);
        return area;
    }

    protected override void HideFrom(int place)
    {
        foreach (var (area, _, _) in _sums.Skip(place))
            area.Object.Active = false;
    }

    protected override Component? PutRest(string? count)
    {
        // Made only once there is something to say; later a null count just hides it.
        if (_rest == null && count != null)
            (_rest = Kit.Text(Object, TextStyle.Name).Toned(Tone)).TakesHits = true;
        _rest?.Object.Active = count != null;
        if (_rest == null || count == null)
            return null;
        (_rest.Content, _rest.Size) = (count, Letters);
        return _rest;
    }
}
