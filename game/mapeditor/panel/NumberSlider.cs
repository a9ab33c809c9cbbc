using Mercavia.Engine;

namespace Mercavia;

/// <summary>A number with its name, 512 wide.</summary>
public sealed class NumberSlider : Component
{
    Slider _slider = null!;
    Text _name = null!,
        _number = null!;
    Func<int, string> _write = static value => $"{value}";

    public NumberSlider() => Changed = new Signal<int>(this);

    /// <summary>Tells how many steps there are.</summary>
    public Signal<int> Changed { get; }

    /// <param name="steps">What it stands at.</param>
    /// <param name="write">Says what so many steps mean.</param>
    public void Show(Phrase name, int min, int max, float steps, Func<int, string> write)
    {
        _name.Say(name);
        _write = write;
        (_slider.Min, _slider.Max) = (min, max);
        _slider.SetSilently(steps);
        _number.Content = write((int)MathF.Round(steps));
    }

    public static NumberSlider Add(SceneObject parent)
    {
        var line = parent.AddRect("Number").Add<NumberSlider>().Sized(512, 54);
        line._name = Kit.Text(line.Object, TextStyle.Strong).Beside().Place(4, 0, 180, 54);
        line._slider = Kit.Slider(line.Object).Place(204, 4, 190, 46);
        line._slider.WholeNumbers = true;
        line._number = Kit.Text(line.Object, TextStyle.Name with { Weight = Weight.Black }).Aligned(Alignment.Right).Place(408, 0, 100, 54);
        line._number.KeepsSide = true;
        line._slider.Changed.Add(steps =>
        {
            line._number.Content = line._write((int)steps);
            line.Changed.Raise((int)steps);
        });
        return line;
    }
}
