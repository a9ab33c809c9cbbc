using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Shows the player what he was given, in the one window that does so, whatever form it came in. Each method tells whether there was anything
/// to show; what follows, runs when he has taken it.
/// </summary>
public sealed class RewardsDisplayer(IContext context) : Entity(context)
{
    /// <summary>Some items are called so at the backend only.</summary>
    const string BackendPrefix = "Item_";

    /// <summary>
    /// What every claim ends with: shows the prizes that the backend has just given, and lets purse and inventory know them.
    /// <code>.OnSuccess(prizes => RewardsDisplayer.HandOver(prizes, ShowNextTask))</code>
    /// </summary>
    public bool HandOver(IReadOnlyDictionary<string, ulong> rewards, Action? then = null)
    {
        // The window comes first: what flies to the purse lets it wait for the new sums.
        bool isShown = ShowRewardWindow(rewards, then);
        new ProcessRewardsCommand(Context, rewards).Execute();
        return isShown;
    }

    /// <inheritdoc cref="HandOver(IReadOnlyDictionary{string, ulong}, Action?)"/>
    public bool HandOver(IEnumerable<Reward> rewards, Action? then = null) =>
        HandOver(Add(rewards.Select(reward => (reward.Type, (ulong)reward.Value))), then);

    /// <param name="rewards">Amounts by item or currency.</param>
    /// <param name="showItemsIndividually">Several of a kind stand beside one another.</param>
    public bool ShowRewardWindow(IReadOnlyDictionary<string, ulong> rewards, Action? then = null, bool showItemsIndividually = false)
    {
        // Whoever hears that nothing is open goes on by himself.
        var next = StartupManager is { GamePlayManager: not null } ? null : then;
        bool isShown = rewards.Count > 0 && LateArrivals.Show(this, new ChestContent(rewards, next, showItemsIndividually)) != null;
        UIRoot.HideSpinner(SpinnerFlag.Purchase);
        return isShown;
    }

    /// <summary>What was bought: the contents of packs, and everything else itself.</summary>
    public bool ShowRewardWindow(IPurchasableItem product, Action? then = null, bool showItemsIndividually = false) =>
        ShowRewardWindow([product.Id], then, showItemsIndividually);

    /// <param name="ids">Of products and items; some may be there more than once.</param>
    public bool ShowRewardWindow(IEnumerable<string> ids, Action? then = null, bool showItemsIndividually = false) =>
        ShowRewardWindow(Add(ids.SelectMany(GetRewards)), then, showItemsIndividually);

    IEnumerable<(string Id, ulong Amount)> GetRewards(string id) =>
        BackendStore.Products.FirstOrDefault(product => product.Id == id) is { Contents: { Count: > 0 } contents }
            ? contents.Select(good => (SkinIndicatorFactory.GetDefinition(good.Key)?.ItemId ?? good.Key, good.Value))
            : [(id.Replace(BackendPrefix, ""), 1)];

    static Dictionary<string, ulong> Add(IEnumerable<(string Id, ulong Amount)> rewards)
    {
        var sums = new Dictionary<string, ulong>();
        foreach (var (id, amount) in rewards)
            if (amount > 0)
                sums[id] = sums.GetValueOrDefault(id) + amount;
        return sums;
    }
}
