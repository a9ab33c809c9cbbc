/*
 * Registers the managers of the prize wheels, each under its wheel's key, since the fortune and
 * tournament wheels share one interface. The properties of Entity fetch them by the same keys, so
 * a key passed in here must match the text there letter for letter.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeRouletteManager(string rouletteKey, bool isRemoteTicketCount)
    {
        // Any key other than "Fortune" leads to the tournament window.
        var window =
            rouletteKey == "Fortune" ? LogicAtomWindowLobby.WndMainMenuFortuneRoulette : LogicAtomWindowLobby.WndTournamentRoulette;
        // Only the ticket's name is in lower case: "Fortune" gives "fortune_roulette_ticket",
        // while the key itself stays as it is.
        Context.AddSingle<IFortuneRouletteManager>(
            () => new FortuneRouletteManager(Context, rouletteKey, window, $"{rouletteKey.ToLowerInvariant()}_roulette_ticket"),
            rouletteKey
        );
        NeedBeforeLogin(() => Context.Get<IFortuneRouletteManager>(rouletteKey));
    }

    partial void InitializeCapitalistRouletteManager(string rouletteKey) =>
        Context.AddSingle<ICapitalistRouletteManager>(() => new CapitalistRouletteManager(Context, rouletteKey), rouletteKey);
}

public partial class Entity
{
    public virtual IFortuneRouletteManager FortuneRouletteManager => Context.Get<IFortuneRouletteManager>("Fortune")!;

    public virtual IFortuneRouletteManager TournamentRouletteManager => Context.Get<IFortuneRouletteManager>("Tournament")!;

    public virtual ICapitalistRouletteManager CapitalistRouletteManager => Context.Get<ICapitalistRouletteManager>("Capitalist")!;
}
