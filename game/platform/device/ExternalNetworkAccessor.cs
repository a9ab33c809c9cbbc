/*
 * Tells whether a network can be reached. With addresses configured, the constructor starts a
 * coroutine that asks them in rounds and stores the outcome, which the property returns. Without
 * any, no coroutine runs and each read asks the system.
 */
using System.Collections;
using System.Net.NetworkInformation;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Asks the hosts that the configuration names, for a machine may have a network that leads nowhere. It names none by itself: then the
/// system's word holds.
/// </summary>
public sealed class ExternalNetworkAccessor : Entity, INativeNetworkAccessor
{
    /// <summary>Seconds.</summary>
    const double WaitBetweenPings = 20,
        WaitForAnswer = 2;

    readonly bool _asksSystem;
    /// <summary>
    /// True at first, so the network counts as reached until a whole round has failed.
    /// </summary>
    bool _isReached = true;

    public ExternalNetworkAccessor(IContext context)
        : base(context)
    {
        _asksSystem = Config.PingAddresses.Count == 0;
        if (!_asksSystem)
            CoroutineManager.StartCoroutine(Ping());
    }

    public bool IsNetworkAvaliable => _asksSystem ? NetworkInterface.GetIsNetworkAvailable() : _isReached;

    IEnumerator Ping()
    {
        while (true)
        {
            var failures = new List<string>();
            foreach (string address in Config.PingAddresses)
            {
                var request = World.Http.Get(address, TimeSpan.FromSeconds(WaitForAnswer));
                yield return request;
                var answer = request.Result;
                // One good answer is enough; the remaining hosts are not asked.
                if (answer.Ok)
                    break;
                failures.Add($"{address} - {answer.Status}, error: {answer.Error ?? "none"}");
            }
            // Equal only when every host failed: if the third of three answers, there are 2
            // failures, and 2 < 3.
            bool isReached = failures.Count < Config.PingAddresses.Count;
            // Logs only the change from reached to lost, not each failed round after it.
            if (_isReached && !isReached)
                Log.Error("ExternalNetworkAccessor failed to verify internet connection:\n" + string.Join('\n', failures));
            _isReached = isReached;
            // After a failed round it asks again in 2 seconds instead of 20, so a returning
            // network is noticed soon.
            yield return Wait.RealSeconds(isReached ? WaitBetweenPings : WaitForAnswer);
        }
    }
}
