namespace Mercavia.Services;

/// <summary>The game's currencies: short codes for balances and prices, and the long names under which rewards call them.</summary>
static class Currencies
{
    public const string Chips = "ch";
    public const string Gold = "gg";
    public const string Stardust = "SD";
    public const string TournamentTickets = "TT";
    public const string MovieTickets = "MT";

    static readonly Dictionary<string, string> Codes = Content.Get<Dictionary<string, string>>("Currencies");

    /// <summary>The code of a currency by its code or long name; null when there is none.</summary>
    public static string? Find(string name) => Codes.GetValueOrDefault(name) ?? (Codes.ContainsValue(name) ? name : null);
}
