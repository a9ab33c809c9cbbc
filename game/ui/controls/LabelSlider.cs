using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A slider with its name.</summary>
public class LabelSlider : Slider
{
    public Text? Text { get; set; }

    public string Label
    {
        get => Text?.Content ?? "";
        set => Text.SetText(value);
    }

    public void SetLabelColor(SKColor color) => Text.SetColor(color);
}

/// <summary>Also says in words what it is set to.</summary>
public sealed class LabelSliderWithValue : LabelSlider
{
    public Text? ValueText { get; set; }

    /// <summary>Finds the words for a value, also in another language. Without it, whoever listens to the slider sets them.</summary>
    public Func<float, string>? Describe
    {
        get;
        set
        {
            field = value;
            if (value != null)
                ValueText?.Say(new LiveWords(() => value(Value)));
        }
    }

    protected override void OnValueChanged()
    {
        if (Describe != null)
            SetValueText(Describe(Value));
    }

    public void SetValueText(string text) => ValueText.SetText(text);

    public void TranslateValue(IRxLocale locale) => ValueText.Translate(locale);

    public void SetValueColor(SKColor color) => ValueText.SetColor(color);
}
