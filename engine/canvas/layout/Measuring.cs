namespace Mercavia.Engine;

/// <summary>Finds out what size a rectangle is to get: the one that it was given, else that of its contents, unless it says otherwise.</summary>
static class Measuring
{
    public static Extent Of(RectTransform rect, Axis axis)
    {
        bool fits = rect.Fitter?.Fits(axis) == true;
        var extent = !fits && rect.OwnSize(axis) is { } own ? new Extent(own, own) : Contents(rect, axis);
        if (rect.Element is { } element)
        {
            var (min, preferred, flexible) = element.Wish(axis);
            float wanted = preferred ?? Math.Max(extent.Preferred, min ?? 0);
            extent = new Extent(min ?? Math.Min(extent.Min, wanted), wanted, flexible ?? extent.Flexible);
        }
        if (fits)
            extent = extent with { Preferred = Math.Min(extent.Preferred, rect.Fitter!.Max(axis)) };
        float least = Sound(extent.Min);
        return new Extent(least, Math.Max(least, Sound(extent.Preferred)), Sound(extent.Flexible));
    }

    static Extent Contents(RectTransform rect, Axis axis)
    {
        var whole = new Extent();
        foreach (var component in rect.Object.Components)
            if (component is IMeasured measured && component.ActiveAndEnabled && measured.Measure(axis) is { } part)
                whole = new Extent(
                    Math.Max(whole.Min, part.Min),
                    Math.Max(whole.Preferred, part.Preferred),
                    Math.Max(whole.Flexible, part.Flexible)
                );
        return whole;
    }

    /// <summary>A length that can be drawn: a division by 0 somewhere must not spread through a window.</summary>
    public static float Sound(float length) => Math.Max(Finite(length), 0);

    public static float Finite(float number) => float.IsFinite(number) ? number : 0;
}
