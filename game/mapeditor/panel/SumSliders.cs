/*
 * Splits one sum over three sliders, of which each stands for its own digits. _value holds the
 * whole sum, with what lies below a thousand, which no slider shows; Show sets it from outside,
 * and Move changes it by the difference that one slider made and then raises Changed.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Sets a sum by its digits. Only those that are moved change, so a price isn't rounded by looking at it.</summary>
public sealed class SumSliders : Component
{
    public const float Height = 3 * Line;

    const float Line = 64;

    static readonly (string Name, int Unit, int Most)[] Digits =
    [
        ("× 1 000 000", 1_000_000, 9),
        ("× 100 000", 100_000, 9),
        ("× 1 000", 1_000, 99),
    ];

    readonly List<LabelSliderWithValue> _lines = [];
    int _value;

    public SumSliders() => Changed = new Signal<int>(this);

    public Signal<int> Changed { get; }

    public void Show(int value)
    {
        _value = value;
        foreach (var (i, slider) in _lines.Index())
        {
            slider.SetSilently(DigitAt(i));
            slider.SetValueText(Formatter.FormatInt(DigitAt(i)));
        }
    }

    /// <summary>
    /// Cuts off what the line above shows, then divides: 2 345 678 gives 2, 3 and 45.
    /// </summary>
    int DigitAt(int line) => (line == 0 ? _value : _value % Digits[line - 1].Unit) / Digits[line].Unit;

    void Move(int line)
    {
        // Moving the last line from 45 to 50 turns 2 345 678 into 2 350 678. DigitAt still sees
        // the old sum here. Show then puts the sliders back in line if the limits have cut the new
        // one.
        Show(Math.Clamp(_value + ((int)_lines[line].Value - DigitAt(line)) * Digits[line].Unit, 0, RulesText.MaxMoney));
        Changed.Raise(_value);
    }

    public static SumSliders Add(SceneObject parent)
    {
        var sum = parent.AddRect("Sum").Add<SumSliders>().Sized(512, Height);
        foreach (var (i, (name, _, most)) in Digits.Index())
        {
            float y = i * Line;
            var title = Kit.Text(sum.Object, TextStyle.Strong, name).Beside().Place(4, y, 160, 54);
            var slider = Kit.Slider<LabelSliderWithValue>(sum.Object, 0, most).Place(206, y + 4, 236, 46);
            slider.WholeNumbers = true;
            slider.Text = title;
            slider.ValueText = Kit.Text(sum.Object, TextStyle.Name with { Weight = Weight.Black })
                .Aligned(Alignment.Right)
                .Place(452, y, 56, 54);
            slider.ValueText.KeepsSide = true;
            slider.Changed.Add(_ => sum.Move(i));
            sum._lines.Add(slider);
        }
        return sum;
    }
}
