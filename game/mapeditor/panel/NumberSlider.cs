using Mercavia.Engine;

namespace Mercavia;

/// <summary>A number with its name, 512 wide.</summary>
public sealed class NumberSlider : Component
{
    LabelSliderWithValue _slider = null!;

    public NumberSlider() => Changed = new Signal<int>(this);

    /// <summary>Tells how many steps there are.</summary>
    public Signal<int> Changed { get; }

    /// <param name="steps">What it stands at.</param>
    /// <param name="write">Says what so many steps mean.</param>
    public void Show(Phrase name, int min, int max, float steps, Func<int, string> write)
    {
        _slider.Text!.Say(name);
        _slider.Describe = value => write((int)value);
        (_slider.Min, _slider.Max) = (min, max);
        _slider.SetSilently(steps);
        // It may lie beyond what can be chosen.
        _slider.SetValueText(write((int)MathF.Round(steps)));
    }

    public static NumberSlider Add(SceneObject parent)
    {
        var line = parent.AddRect("Number").Add<NumberSlider>().Sized(512, 54);
        var name = Kit.Text(line.Object, TextStyle.Strong).Beside().Place(4, 0, 192, 54);
        var slider = line._slider = Kit.Slider<LabelSliderWithValue>(line.Object).Place(232, 4, 158, 46);
        slider.WholeNumbers = true;
        slider.Text = name;
        slider.ValueText = Kit.Text(line.Object, TextStyle.Name with { Weight = Weight.Black })
            .Aligned(Alignment.Right)
            .Place(408, 0, 100, 54);
        slider.ValueText.KeepsSide = true;
        slider.Changed.Add(steps => line.Changed.Raise((int)steps));
        return line;
    }
}
