namespace Mercavia.Engine;

/// <summary>
/// Prizes side by side, the finest first, as many as there is room for. The others are counted at the end, and a tooltip names them.
/// </summary>
public abstract class PrizeLine : Component
{
    Thing[] _things = [];

    /// <summary>They stand in the middle, or begin on the left.</summary>
    public bool Centered
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    } = true;

    public float Spacing
    {
        get;
        set
        {
            field = value;
            Arrange();
        }
    } = Space.Small;

    /// <summary>All of them, also those that only the tooltip names.</summary>
    public IReadOnlyList<Thing> Things => _things;

    public void Show(params IEnumerable<Thing> things)
    {
        // Things of one rank keep their order.
        _things = [.. things.OrderByDescending(thing => thing.Rank)];
        Arrange();
    }

    internal void Build() => Rect.SizeChanged += Arrange;

    /// <summary>How much room a prize takes.</summary>
    protected abstract float WidthOf(Thing thing);

    /// <summary>How much room "+3" takes.</summary>
    protected abstract float WidthOfRest { get; }

    /// <summary>Shows a prize in its place among the others. What was made for another one is used again.</summary>
    protected abstract Component Put(int place, Thing thing);

    /// <summary>Shows how many more there are; null when there are none.</summary>
    protected abstract Component? PutRest(string? count);

    /// <summary>Hides what isn't needed now.</summary>
    protected abstract void HideFrom(int place);

    void Arrange()
    {
        float[] widths = [.. _things.Select(WidthOf)];
        int fit = widths.Length;
        float Needed() => widths.Take(fit).Sum() + Spacing * (fit - 1) + (fit < widths.Length ? WidthOfRest + Spacing : 0);
        // A single one is made smaller, as "+1" would say nothing.
        while (fit > 0 && widths.Length > 1 && Needed() > Rect.Width + .5f)
            fit--;
        float x = Centered ? Math.Max(0, (Rect.Width - Needed()) / 2) : 0;
        for (int i = 0; i < fit; i++)
        {
            Put(i, _things[i]).Place(x, 0, Math.Min(widths[i], Rect.Width), Rect.Height);
            x += widths[i] + Spacing;
        }
        HideFrom(fit);
        PutRest(fit < widths.Length ? $"+{widths.Length - fit}" : null)
            ?.Hinted(() => string.Join("\n", _things.Skip(fit).Select(Tell)))
            .Place(x, 0, WidthOfRest, Rect.Height);
    }

    static string Tell(Thing thing) => $"{thing.Story?.Invoke().Name ?? thing.Id} {thing.Count}".Trim();
}
