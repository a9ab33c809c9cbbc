namespace Mercavia;

/// <summary>Chance that comes out alike on every client that sets the same seed and draws in the same order.</summary>
public interface IRandomizer
{
    void SetSeed(int seed);

    /// <summary>Both ends included.</summary>
    float GetValue(float min, float max);

    /// <summary>Without <paramref name="max"/>, unless both are equal.</summary>
    int GetValue(int min, int max);

    /// <summary>From 0 to 1, both included.</summary>
    float GetValue();
}
