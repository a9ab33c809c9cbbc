namespace Mercavia;

/// <summary>Builds the services that wait for the sign-in, so that none comes too late for it.</summary>
sealed class CheckIfServicesAreInitedCommand(IContext context, IEnumerable<Func<object?>> lookups) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        foreach (var lookup in lookups)
            lookup();
        Complete();
    }
}
