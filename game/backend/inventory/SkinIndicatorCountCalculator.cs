using System.Globalization;

namespace Mercavia;

/// <summary>Writes how much of an item there is: time for those that last for a while, a number for the others.</summary>
public interface ISkinIndicatorCountCalculator
{
    string Calculate(string id, int originalCount);

    /// <summary>Whether it's time that the player gets.</summary>
    bool IsPremiumItem(string id);
}

/// <inheritdoc cref="ISkinIndicatorCountCalculator"/>
public sealed class SkinIndicatorCountCalculator : ISkinIndicatorCountCalculator
{
    readonly Dictionary<string, TimeSpan> _premiumItemsCountMultipliers = new()
    {
        ["premium_one_hour"] = TimeSpan.FromHours(1),
        ["premium_sprout_one_hour"] = TimeSpan.FromHours(1),
        ["premium_one_day"] = TimeSpan.FromDays(1),
        ["premium_sprout_one_day"] = TimeSpan.FromDays(1),
    };

    public string Calculate(string id, int originalCount)
    {
        if (!_premiumItemsCountMultipliers.TryGetValue(id, out var duration))
            return originalCount.ToString(CultureInfo.InvariantCulture);
        using var text = (duration * originalCount).ToDynamicPremium();
        return text.CurrentValue;
    }

    public bool IsPremiumItem(string id) => _premiumItemsCountMultipliers.ContainsKey(id);
}
