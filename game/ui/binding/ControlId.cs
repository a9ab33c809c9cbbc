using System.Globalization;

namespace Mercavia;

/// <summary>Tells controls of one kind apart: the number of a window, or the name of an item.</summary>
public readonly struct ControlId
{
    readonly string? _text;

    ControlId(string text) => _text = text;

    public static implicit operator ControlId(int number) => new(number.ToString(CultureInfo.InvariantCulture));

    public static implicit operator ControlId(string text) => new(text);

    public override string ToString() => _text ?? "0";
}
