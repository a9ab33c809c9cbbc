namespace Mercavia;

/// <summary>A currency of the game.</summary>
/// <param name="ID">The short code of balances and prices.</param>
/// <param name="Alias">The long name under which rewards call it.</param>
public readonly record struct VirtualCurrency(string ID, string Alias)
{
    public static readonly VirtualCurrency Empty = new("", "");
    public static readonly VirtualCurrency RealMoney = new("RM", "realmoney");
    public static readonly VirtualCurrency Chips = new("ch", "chips");
    public static readonly VirtualCurrency Gold = new("gg", "gold");
    public static readonly VirtualCurrency Hearts = new("HC", "hearts");
    public static readonly VirtualCurrency MovieTicket = new("MT", "movieticket");
    public static readonly VirtualCurrency NintendoVirtual = new("NC", "nintendovirtual");
    public static readonly VirtualCurrency Stardust = new("SD", "stardust");
    public static readonly VirtualCurrency TournamentTickets = new("TT", "tournamenttickets");

    public static IReadOnlyList<VirtualCurrency> All { get; } =
    [RealMoney, Chips, Gold, Hearts, MovieTicket, NintendoVirtual, Stardust, TournamentTickets];

    public bool IsEmpty => string.IsNullOrEmpty(ID);

    public bool IsNotEmpty => !IsEmpty;

    /// <summary>An empty one when there is none.</summary>
    public static VirtualCurrency GetByID(string? id) => All.FirstOrDefault(currency => currency.ID == id);

    /// <inheritdoc cref="GetByID"/>
    public static VirtualCurrency GetByAlias(string? alias) => All.FirstOrDefault(currency => currency.Alias == alias);

    public override string ToString() => ID;
}
