using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Letters and dark surfaces; never black.</summary>
public static class Ink
{
    /// <summary>Names, sums, titles.</summary>
    public static readonly SKColor Dark = SKColor.Parse("#14213D");

    /// <summary>Running text.</summary>
    public static readonly SKColor Text = SKColor.Parse("#27395F");

    /// <summary>What matters second: labels, explanations, hints.</summary>
    public static readonly SKColor Soft = SKColor.Parse("#52658C");

    /// <summary>Signs that do nothing now.</summary>
    public static readonly SKColor Idle = SKColor.Parse("#9AA7BF");
}

/// <summary>Everything that is read lies on paper.</summary>
public static class Paper
{
    public static readonly SKColor White = SKColor.Parse("#FFFDF8");
    public static readonly SKColor Warm = SKColor.Parse("#FFF6E4");
    public static readonly SKColor Hollow = SKColor.Parse("#F8E9CB");
    public static readonly SKColor Line = SKColor.Parse("#EAD4A8");
    public static readonly SKColor Edge = SKColor.Parse("#C9A468");
}

/// <summary>The water behind everything, from the shallows down.</summary>
public static class Lagoon
{
    public static readonly SKColor Foam = SKColor.Parse("#8BE6DF");
    public static readonly SKColor Shallow = SKColor.Parse("#2FBFC6");
    public static readonly SKColor Open = SKColor.Parse("#0E7F9F");
    public static readonly SKColor Deep = SKColor.Parse("#0B4C78");
    public static readonly SKColor Night = SKColor.Parse("#0A2C52");
}
