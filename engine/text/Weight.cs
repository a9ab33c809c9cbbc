namespace Mercavia.Engine;

/// <summary>How heavy letters are.</summary>
public enum Weight
{
    Medium = 500,
    Bold = 700,
    Extra = 800,
    Black = 900,
}
