namespace Mercavia.Engine;

/// <summary>A price on a white pill, for what says something else itself: it hangs on the lower edge of a button. It is as wide as its price.</summary>
public sealed class PricePill : Component
{
    public PriceLine Price { get; private set; } = null!;

    internal void Build(float height)
    {
        Object.Add<Surface>().Look = new PlateLook(Paper.White, 100, Shadow: new Shadow(3, 3, .35f));
        Get<Surface>()!.TakesHits = false;
        var row = Object.Add<RowLayout>();
        (row.Alignment, row.StretchesHeight, row.Padding) = (Alignment.Center, true, new Padding(height * .36f, 0));
        Object.Add<SizeFitter>().FitsWidth = true;
        Price = Kit.Price(Object, "");
        Price.Letters = height * .4f + 6;
    }
}
