using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Counts a slider's steps in something else, such as thousands of chips, and writes the value beside it: 3000 as "3K".</summary>
public sealed class SliderWithText : Component
{
    Slider _slider = null!;

    /// <summary>What one step is worth.</summary>
    public float Multiplier
    {
        get;
        set
        {
            field = value;
            Write();
        }
    } = 1;

    /// <summary>The value takes the place of "{0}".</summary>
    public string Format
    {
        get;
        set
        {
            field = value;
            Write();
        }
    } = "{0}";

    public Text? MinText { get; set; }

    public Text? MaxText { get; set; }

    public Text? CurrentText { get; set; }

    public float CurrentValue
    {
        get => _slider.Value * Multiplier;
        set => _slider.Value = value / Multiplier;
    }

    public float MinValue => _slider.Min * Multiplier;

    public float MaxValue => _slider.Max * Multiplier;

    protected override void OnCreate()
    {
        _slider = Get<Slider>()!;
        _slider.Changed.Keep(_ => Write());
    }

    protected override void OnEnable() => Write();

    void Write()
    {
        if (!ActiveAndEnabled)
            return;
        MinText?.Content = FormatText(MinValue);
        MaxText?.Content = FormatText(MaxValue);
        CurrentText?.Content = FormatText(CurrentValue);
    }

    public string FormatText(float value)
    {
        var (size, sign) = value >= 1_000_000 ? (1_000_000, "M") : value >= 1000 ? (1000, "K") : (1, "");
        return string.Format(CultureInfo.InvariantCulture, Format, (value / size).ToString(CultureInfo.InvariantCulture) + sign);
    }
}
