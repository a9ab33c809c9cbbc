using System.Collections;
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Notes in the player's data, again and again, that he is here.</summary>
sealed class OnlineStateUtility(IContext context, TimeSpan interval) : Entity(context)
{
    const string LastOnlineTimestamp = "LastOnlineTimestamp";

    Routine? _routine;

    /// <summary>Without a pause between two notes there are none.</summary>
    public void StartTimer()
    {
        if (interval > TimeSpan.Zero)
            _routine = CoroutineManager.StartCoroutine(Run());
    }

    public void Stop() => _routine?.Stop();

    IEnumerator Run()
    {
        while (true)
        {
            GameService.GetServerTime(now =>
                GameService.UpdatePlayerData(
                    new Dictionary<string, string?>
                    {
                        [LastOnlineTimestamp] = now.ToString("yyyy-MM-ddTHH:mm:ss.FFFZ", CultureInfo.InvariantCulture),
                    }
                )
            );
            yield return Wait.RealSeconds(interval.TotalSeconds);
        }
    }
}
