namespace Mercavia;

/// <summary>Makes codes with which another device takes over this one's account.</summary>
public interface IAccountLinkCodeGenerator
{
    event EventHandler<AccountLinkGeneratedEventArgs> Generated;

    void Generate();
}

/// <param name="ExpirationTime">By the server's clock, in UTC.</param>
public sealed record AccountLinkGeneratedEventArgs(string LinkKey, DateTime ExpirationTime);

/// <summary>Asks until there is a code.</summary>
public sealed class AccountLinkCodeGenerator(IContext context) : Entity(context), IAccountLinkCodeGenerator
{
    const int Length = 16;

    public event EventHandler<AccountLinkGeneratedEventArgs>? Generated;

    public void Generate() =>
        BackendLinkCode.RequestLinkKey(
            Length,
            code => Generated?.Invoke(this, new AccountLinkGeneratedEventArgs(code.Key, code.Expiry)),
            async () =>
            {
                await Task.Delay(Config.CloudScriptRetryDelay, World.Time);
                Generate();
            }
        );
}
