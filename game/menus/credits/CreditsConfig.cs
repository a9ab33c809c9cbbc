using Mercavia.Engine;

namespace Mercavia;

public enum CreditsEntryFontType
{
    Verdana = 0,
    Archive = 1,
}

public enum FontStyle
{
    Normal = 0,
    Bold = 1,
    Italic = 2,
    BoldAndItalic = 3,
}

/// <summary>A line of the credits.</summary>
public interface ICreditsEntry
{
    /// <summary>Empty for a line without a text.</summary>
    LocaleKey LocaleKey { get; }

    /// <summary>What the text is wrapped in, with {0} in its place; empty for nothing.</summary>
    string Tags { get; }

    int FontSize { get; }

    int PreferedHeight { get; }

    CreditsEntryFontType Font { get; }

    FontStyle FontStyle { get; }
}

/// <summary>Who made the game, line by line.</summary>
public sealed class CreditsConfig : Asset
{
    readonly List<CreditsEntry> _creditsEntry = [];

    /// <summary>Letters of the plain lines.</summary>
    public Weight FontVerdana { get; private set; } = Weight.Medium;

    /// <summary>Letters of the headings.</summary>
    public Weight FontArchive { get; private set; } = Weight.Black;

    public IReadOnlyList<ICreditsEntry> GetCredits() => _creditsEntry;

    public Weight GetFont(CreditsEntryFontType font) => font == CreditsEntryFontType.Archive ? FontArchive : FontVerdana;

    sealed class CreditsEntry : ICreditsEntry
    {
        public LocaleKey LocaleKey { get; private set; }

        public string Tags { get; private set; } = "{0}";

        public int FontSize { get; private set; } = 20;

        public int PreferedHeight { get; private set; } = 40;

        public CreditsEntryFontType Font { get; private set; }

        public FontStyle FontStyle { get; private set; }
    }
}
