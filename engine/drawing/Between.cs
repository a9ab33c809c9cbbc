namespace Mercavia.Engine;

/// <summary>Any number from one to another, as chance will have it.</summary>
public readonly record struct Between(float Least, float Most)
{
    public static implicit operator Between(float value) => new(value, value);

    public static implicit operator Between((float Least, float Most) range) => new(range.Least, range.Most);

    public float Draw(Random random) => At(random.NextSingle());

    /// <summary>The number at a share of the way, from 0 to 1.</summary>
    public float At(float share) => Least + (Most - Least) * share;
}
