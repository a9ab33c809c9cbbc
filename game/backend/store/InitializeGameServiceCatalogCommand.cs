/*
 * Requests the catalogue and completes at the first success that the service reports, whoever
 * asked for it. After each failure it waits for the configured delay and asks again, without a
 * limit.
 */
namespace Mercavia;

/// <summary>Waits until it's known what the backend sells.</summary>
sealed class InitializeGameServiceCatalogCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        // Subscribed before the request, so an immediate answer isn't missed.
        CatalogService.RecieveCatalogItems += Take;
        CatalogService.RequestCatalogItems();
    }

    void Take(object? sender, Reason reason)
    {
        if (reason != Reason.Success)
        {
            Log.Error(
                $"{ConsoleHeaders.Commands} => {nameof(InitializeGameServiceCatalogCommand)}.{nameof(Execute)}.OnRecieveCatalogItems: {reason}"
            );
            CoroutineManager.WaitFor(Config.CloudScriptRetryDelay, CatalogService.RequestCatalogItems);
            return;
        }
        // Otherwise every later refresh would complete the command again.
        CatalogService.RecieveCatalogItems -= Take;
        Complete();
    }
}
