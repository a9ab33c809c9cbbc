/*
 * Registers the services of a match in the context, from which entities then fetch them.
 */
namespace Mercavia;

public sealed partial class Application
{
    /// <summary>
    /// The checker gets a function and not a number, so it can read the present balance of chips
    /// whenever it asks.
    /// </summary>
    partial void InitializeBetChecker() =>
        Context.AddSingle<BetChecker>(() => new BetChecker(Context, () => CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Chips.ID)));

    partial void InitializeBetManager() => Context.AddSingle(() => new BetManager(Context));

    partial void InitializeStartupManager()
    {
        Context.AddSingle(() => new StartupManager(Context));
        // Leads to the StartupManager itself, so whoever joins rooms shares its state.
        Context.AddSingle<IRoomJoiner>(() => StartupManager);
        Context.AddSingle<IMatchViews>(() => new GameViews());
        // Null outside a match.
        Context.Add<IUIManager<LogicAtomWindowGameplay>>(() => StartupManager.GamePlayManager?.UIManager!);
    }
}
