/*
 * Passes requests for the catalogue on to BackendStore and tells everybody the outcome through one
 * event. It keeps no products itself, only whether the last finished request succeeded.
 */
namespace Mercavia;

/// <summary>What the backend sells, as last heard.</summary>
public interface ICatalogService
{
    event EventHandler<Reason> RecieveCatalogItems;

    IReadOnlyList<IProduct> Products { get; }

    /// <summary>The last request succeeded.</summary>
    bool CatalogValid { get; }

    void RequestCatalogItems();
}

/// <inheritdoc cref="ICatalogService"/>
public sealed class CatalogService(IContext context) : Entity(context), ICatalogService
{
    public event EventHandler<Reason>? RecieveCatalogItems;

    public IReadOnlyList<IProduct> Products => BackendStore.Products;

    public bool CatalogValid { get; private set; }

    public void RequestCatalogItems()
    {
        Log.Info($"{nameof(CatalogService)}.{nameof(RequestCatalogItems)}. BackendStore: {BackendStore}");
        BackendStore.Refresh(() => Finish(true), () => Finish(false));
    }

    void Finish(bool success)
    {
        // Set before the event, so that handlers already read the new state. A later failure turns
        // it back to false.
        CatalogValid = success;
        RecieveCatalogItems?.Invoke(this, success ? Reason.Success : Reason.Fail);
    }
}
