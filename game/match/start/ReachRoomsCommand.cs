/*
 * Drops a connection to another region and waits until it's gone, then connects and waits for the
 * wanted region, a reported failure or the time limit, whichever comes first.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Connects to where players meet, unless this client is there. Ends when that's done or has failed.</summary>
/// <param name="region">Empty for any.</param>
sealed class ReachRoomsCommand(IContext context, string region = "") : Command(context)
{
    const double Limit = 20;

    bool IsThere => RealtimeMultiplayerBackend.IsConnected && (region == "" || RealtimeMultiplayerBackend.CurrentRegionCode == region);

    protected override void OnExecute(object?[] args) => CoroutineManager.StartCoroutine(Run());

    IEnumerator Run()
    {
        // Taken before the disconnection, whose time counts too: if that lasts 5 seconds, 15 are
        // left for connecting.
        double due = World.Clock.Time + Limit;
        if (!IsThere && RealtimeMultiplayerBackend.IsConnected)
        {
            RealtimeMultiplayerBackend.Disconnect();
            yield return Wait.While(() => RealtimeMultiplayerBackend.IsConnected);
        }
        if (!IsThere)
        {
            bool hasFailed = false;
            void Fail() => hasFailed = true;
            // Subscribed before connecting, so that a failure raised during that very call is
            // heard.
            RealtimeMultiplayerBackend.FailedToConnectToBackend += Fail;
            RealtimeMultiplayerBackend.Connect(region);
            yield return Wait.Until(() => IsThere || hasFailed || World.Clock.Time > due);
            RealtimeMultiplayerBackend.FailedToConnectToBackend -= Fail;
        }
        // Reached after a failure or timeout as well, so completion alone doesn't prove a
        // connection.
        Complete();
    }
}
