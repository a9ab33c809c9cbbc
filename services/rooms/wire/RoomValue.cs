namespace Mercavia.Services;

/// <summary>
/// The values that events and room properties carry as they are: bool, byte, short, int, long, float, double, string, int[] and
/// byte[]. Everything else must be packed into bytes first.
/// </summary>
public static class RoomValue
{
    /// <summary>The value, or a copy of it when the caller could still change it.</summary>
    /// <exception cref="ArgumentException">The value is of another type.</exception>
    internal static object? Own(object? value) =>
        value switch
        {
            null or bool or byte or short or int or long or float or double or string => value,
            int[] numbers => numbers.Clone(),
            byte[] bytes => bytes.Clone(),
            _ => throw new ArgumentException($"A {value.GetType()} can't be sent."),
        };

    internal static Dictionary<string, object?> Own(IReadOnlyDictionary<string, object?> table) =>
        table.ToDictionary(entry => entry.Key, entry => Own(entry.Value));
}
