using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The counters of the shop, with those that are still to come.</summary>
static class ShopSketch
{
    public static void AddCounters(SceneObject root, int chosen)
    {
        var tabs = Kit.Tabs(root).Place(28, 136, 1300, 80);
        tabs.Add("Chips", Coins.Chip);
        tabs.Add("Gold", Coins.Gold);
        tabs.Add("Boosters", Emoji.HighVoltage);
        tabs.Add("Cinema", Emoji.Popcorn);
        tabs.Selected = chosen;
    }
}
