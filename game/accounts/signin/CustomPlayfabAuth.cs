using Mercavia.Services;

namespace Mercavia;

/// <summary>Signs in with a text that only the owner of the account knows, such as the link code that another device shows.</summary>
/// <param name="client">One of its own, as the player stays signed in to his account.</param>
public sealed class CustomPlayfabAuth(IContext context, IPlayFabAuth playFabAuth, string customId, BackendClient client)
    : PlayFabAuthDecorator(context, playFabAuth)
{
    /// <summary>Why it couldn't sign in; null before it has tried.</summary>
    public BackendError? Error { get; private set; }

    protected override BackendClient Client => client;

    protected override async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount)
    {
        var account = await Send(client, new SignInWithCustomId(customId, doCreateAccount));
        Error = account.Error;
        return account.Value;
    }
}
