using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A slider whose steps count in something else, such as thousands of chips.</summary>
public abstract class BaseSliderWithText : Slider
{
    /// <summary>What one step is worth.</summary>
    public float Multiplier { get; set; } = 1;

    /// <summary>The value takes the place of "{0}".</summary>
    public string TextFormat { get; set; } = "{0}";

    public float CurrentValue
    {
        get => Value * Multiplier;
        set => Value = value / Multiplier;
    }

    public float MinValue => Min * Multiplier;

    public float MaxValue => Max * Multiplier;

    /// <summary>Writes what a number of steps is worth: 3000 as "3K".</summary>
    public string FormatText(float steps)
    {
        float value = steps * Multiplier;
        var (size, sign) =
            value >= 1_000_000 ? (1_000_000, "M")
            : value >= 1000 ? (1000, "K")
            : (1, "");
        return string.Format(CultureInfo.InvariantCulture, TextFormat, (value / size).ToString(CultureInfo.InvariantCulture) + sign);
    }
}

/// <summary>Writes its ends and its value into texts beside it.</summary>
public sealed class SliderWithText : BaseSliderWithText
{
    public Text? MinValueText { get; set; }

    public Text? MaxValueText { get; set; }

    public Text? CurrentValueText { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        UpdateTextValues();
    }

    protected override void OnValueChanged() => UpdateTextValues();

    /// <summary>Writes them anew, as after another measure.</summary>
    public void UpdateTextValues()
    {
        MinValueText.SetText(FormatText(Min));
        MaxValueText.SetText(FormatText(Max));
        CurrentValueText.SetText(FormatText(Value));
    }
}
