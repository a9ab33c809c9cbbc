namespace Mercavia;

/// <summary>Opens the page of a store where something that the player lacks is sold.</summary>
public interface IRedirectLink
{
    void Redirect(uint steamStoreAppId);
}

/// <summary>There is no store outside the game.</summary>
public sealed class FakeRedirect : IRedirectLink
{
    public void Redirect(uint steamStoreAppId) { }
}

/// <summary>Chooses the store.</summary>
public sealed class RedirectLinkFactory(IContext context) : Entity(context), IFactory<IRedirectLink>
{
    public IRedirectLink Create() => new FakeRedirect();
}
