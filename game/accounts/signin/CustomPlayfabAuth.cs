using Mercavia.Services;

namespace Mercavia;

/// <summary>Signs in with a text that only the owner of the account knows, such as the link code that another device shows.</summary>
public sealed class CustomPlayfabAuth(IContext context, IPlayFabAuth playFabAuth, string customId)
    : PlayFabAuthDecorator(context, playFabAuth)
{
    protected override async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount) =>
        (await Send(client, new SignInWithCustomId(customId, doCreateAccount))).Value;
}
