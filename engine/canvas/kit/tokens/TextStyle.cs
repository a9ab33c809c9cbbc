using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>Size, weight and colour of letters on paper: one of these for every text there is.</summary>
public sealed record TextStyle(float Size, Weight Weight, SKColor Color, bool Wraps = false)
{
    public static readonly TextStyle Hero = new(64, Weight.Black, Ink.Dark);
    public static readonly TextStyle Title = new(42, Weight.Black, Ink.Dark);

    /// <summary>Over a panel, and for sums.</summary>
    public static readonly TextStyle Heading = new(34, Weight.Black, Ink.Dark);

    /// <summary>Names of players and things.</summary>
    public static readonly TextStyle Name = new(28, Weight.Extra, Ink.Dark);
    public static readonly TextStyle Strong = new(24, Weight.Extra, Ink.Dark);

    /// <summary>Running text in as many lines as it needs.</summary>
    public static readonly TextStyle Body = new(24, Weight.Medium, Ink.Text, Wraps: true);

    /// <summary>What stands over a number or beside a control.</summary>
    public static readonly TextStyle Label = new(20, Weight.Bold, Ink.Soft);

    /// <summary>Explanations in one line.</summary>
    public static readonly TextStyle Small = new(20, Weight.Medium, Ink.Soft);

    /// <summary>The smallest there is: badges and levels.</summary>
    public static readonly TextStyle Tiny = new(18, Weight.Extra, SKColors.White);
}
