namespace Mercavia;

/// <summary>
/// Brings the game up to date after the backend has given the player something: tickets, balances, items. It gives nothing itself.
/// <code>new ProcessRewardsCommand(Context, prizes).OnDone(ShowNextTask).Execute();</code>
/// </summary>
/// <param name="rewards">Amounts by item or currency.</param>
public sealed class ProcessRewardsCommand(IContext context, IReadOnlyDictionary<string, ulong> rewards) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        var steps = new SequenceCommand();
        if (rewards.ContainsKey(VirtualCurrenciesDefinition.TournamentTickets))
            steps.Add(new RunCloudScriptCommand(Context, CloudScripts.ExchangeTicketForCurrency.MakeSeveralAttempts()));
        if (rewards.Keys.Any(id => VirtualCurrency.GetByAlias(id).IsNotEmpty))
            steps.Add(new RequestUpdatedCurrenciesCommand(Context));
        if (GameService.GetSocialType() == SocialType.Steam && Context.HasSkinItems(rewards))
            steps.Add(new RunCloudScriptCommand(Context, CloudScripts.GrantAllRemembered.MakeSeveralAttempts()));
        steps.Add(new InitializeUserInventoryCommand(Context));
        steps.Done += (_, _) => Complete();
        steps.Execute();
    }

    sealed class RequestUpdatedCurrenciesCommand(IContext context) : Command(context)
    {
        protected override void OnExecute(object?[] args) => CurrencyDataProvider.OnCurrencyDataUpdated(Complete).RequestUpdatedData();
    }
}
