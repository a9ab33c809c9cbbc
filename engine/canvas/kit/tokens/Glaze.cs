using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The shades that one solid, pressable thing needs, from its lit top to its edge, and the colour of letters on it.</summary>
public sealed record Glaze(SKColor Light, SKColor Base, SKColor Edge, SKColor Text)
{
    /// <summary>The main action, a choice, the focus. One sun button a screen.</summary>
    public static Glaze Sun { get; } = Parse("#FFE066", "#FFB21A", "#C26A00", "#5A2C00");

    /// <summary>Second actions and what is selected.</summary>
    public static Glaze Sea { get; } = Parse("#5CC8F2", "#1E8FD6", "#0D5A96", "#FFFFFF");

    /// <summary>Plus, done, on.</summary>
    public static Glaze Leaf { get; } = Parse("#74DB86", "#229C50", "#12633A", "#FFFFFF");

    /// <summary>Close, danger, badges.</summary>
    public static Glaze Coral { get; } = Parse("#FF8E7C", "#EE4B4B", "#A3212E", "#FFFFFF");

    /// <summary>Honours and what is kept.</summary>
    public static Glaze Iris { get; } = Parse("#B79BFF", "#7A54E0", "#482A9B", "#FFFFFF");

    /// <summary>Quiet buttons.</summary>
    public static Glaze Shell { get; } = Parse("#FFFFFF", "#FFF0D2", "#CFAE74", "#27395F");

    /// <summary>Tools that stand on water.</summary>
    public static Glaze Night { get; } = Parse("#35507F", "#1F3358", "#0E1A33", "#FFFFFF");

    /// <summary>What can't be used now.</summary>
    public static Glaze Slate { get; } = Parse("#E3E1DA", "#CFCBC0", "#A9A497", "#858072");

    /// <summary>Letters on it are dark.</summary>
    public bool DarkText => Text.Green < 150;

    /// <summary>The copy under letters that stand on it.</summary>
    public TextRelief Relief =>
        this == Slate ? new(SKColors.White.Faint(.5f), 1.6f)
        : DarkText ? new(SKColors.White.Faint(.35f), 1.6f)
        : new(Edge.Faint(.75f), 2.2f);

    public static Glaze Parse(string light, string main, string edge, string text) =>
        new(SKColor.Parse(light), SKColor.Parse(main), SKColor.Parse(edge), SKColor.Parse(text));
}
