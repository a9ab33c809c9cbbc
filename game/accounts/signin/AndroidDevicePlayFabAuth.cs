/*
 * Signs in by the device's id, with the machine's name and system beside it. Whether a missing
 * account is created is the caller's choice, and a null Value is handed on.
 */
using System.Runtime.InteropServices;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Signs in with the device alone.</summary>
public sealed class AndroidDevicePlayFabAuth(IContext context, IPlayFabAuth playFabAuth) : PlayFabAuthDecorator(context, playFabAuth)
{
    protected override async Task<SignedIn?> SignIn(BackendClient client, bool doCreateAccount) =>
        (
            await Send(
                client,
                new SignInWithAndroidDevice(Device.Id, Environment.MachineName, RuntimeInformation.OSDescription, doCreateAccount)
            )
        ).Value;
}
