using Mercavia.Services;

namespace Mercavia;

/// <summary>Signs in with a text that only the owner of the account knows, such as the link code that another device shows.</summary>
public sealed class CustomPlayfabAuth(IContext context, IPlayFabAuth playFabAuth, string customId)
    : PlayFabAuthDecorator(context, playFabAuth)
{
    protected override async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount)
    {
        // Or a lost ticket would lead back to the device's own account, unnoticed.
        client.Renew = null;
        return (await client.Send(new SignInWithCustomId(customId, doCreateAccount))).Value;
    }
}
