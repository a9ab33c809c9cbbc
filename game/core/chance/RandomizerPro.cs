namespace Mercavia;

/// <summary>A choice among weighted values, some of them on conditions. Weights are above 0.</summary>
/// <param name="random">Where chance comes from: a shared generator only if every client draws here too.</param>
public sealed class RandomizerPro<T>(IRandomizer random)
{
    readonly List<(T Value, float Weight, Func<bool>? Condition)> _items = new();

    public void AddRandomEntity(T value, float weight, Func<bool>? condition = null) => _items.Add((value, weight, condition));

    public void SetSeed(int seed) => random.SetSeed(seed);

    /// <summary>The default value when no condition holds; nothing is drawn then.</summary>
    public T? GetRandomValue()
    {
        float total = 0;
        var steps = new List<(float UpTo, T Value)>();
        foreach (var (value, weight, condition) in _items)
            if (condition == null || condition())
                steps.Add((total += weight, value));
        if (steps.Count == 0)
            return default;
        float drawn = random.GetValue(0, total);
        return steps.Find(step => step.UpTo >= drawn).Value;
    }
}
