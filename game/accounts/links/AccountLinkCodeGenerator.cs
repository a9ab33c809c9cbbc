using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes codes with which another device takes over this one's account.</summary>
public interface IAccountLinkCodeGenerator
{
    event EventHandler<AccountLinkGeneratedEventArgs> Generated;

    /// <summary>The server can't be reached, or makes none.</summary>
    event Action? Failed;

    void Generate();
}

/// <param name="ExpirationTime">By the server's clock, in UTC.</param>
public sealed record AccountLinkGeneratedEventArgs(string LinkKey, DateTime ExpirationTime);

/// <summary>Asks until there is a code, but not for ever.</summary>
public sealed class AccountLinkCodeGenerator(IContext context) : Entity(context), IAccountLinkCodeGenerator
{
    const int Length = 16,
        Attempts = 3;

    public event EventHandler<AccountLinkGeneratedEventArgs>? Generated;

    public event Action? Failed;

    public void Generate() => Generate(Attempts);

    void Generate(int attempts) =>
        BackendLinkCode.RequestLinkKey(
            Length,
            code => Generated?.Invoke(this, new AccountLinkGeneratedEventArgs(code.Key, code.Expiry)),
            async () =>
            {
                if (attempts == 1)
                {
                    Failed.Raise(World);
                    return;
                }
                await Task.Delay(Config.CloudScriptRetryDelay, World.Time);
                Generate(attempts - 1);
            }
        );
}
