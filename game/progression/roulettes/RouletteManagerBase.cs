/*
 * Keeps the last known content of one roulette, read from the backend by its key, and has the
 * wheel turned there. The content is asked for after each login, at the start of a day and after a
 * spin; DataUpdated follows when an answer has been taken over. The derived class decides through
 * CanSpin whether a turn may be sent, and the prizes go to Won and then to the caller. RequestData
 * and Spin both raise _asked, by which an outdated answer is known. The schedule is only passed on
 * and changes nothing here.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <inheritdoc cref="IRouletteManagerBase"/>
public abstract class RouletteManagerBase : Entity, IRouletteManagerBase
{
    readonly string _key;

    /// <summary>Number of the last question. No other answer counts, and none that was on its way while the wheel was turned.</summary>
    int _asked;

    protected RouletteManagerBase(IContext context, string key)
        : base(context)
    {
        _key = key;
        GameService.ExecuteAfterEachLogin(() =>
        {
            // It may have been another player's.
            Data = null;
            RequestData();
        });
        GameDays.Began += period =>
        {
            if (period == Period.Day)
                RequestData();
        };
    }

    public event Action? DataUpdated;

    public event Action<IReadOnlyList<Reward>>? Won;

    public bool IsInitialized => Data != null;

    public IReadOnlyList<RoulettePie> Rewards => Data?.Content ?? [];

    /// <summary>
    /// Without data this is the default date, so ask IsInitialized before relying on it.
    /// </summary>
    public DateTime EndDate => Data?.EndDate ?? default;

    public abstract bool CanSpin { get; }

    protected RouletteData? Data { get; private set; }

    /// <summary>The wheel wasn't turned since the backend told what that costs.</summary>
    protected bool IsFresh { get; private set; }

    public void RequestData(Action? onFailure = null)
    {
        // With requests 4 and 5 under way, the answer to 4 finds _asked at 5 and is dropped, even
        // if it comes last.
        int number = ++_asked;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetRouletteData.WithPayload(_key)
                .AlwaysRetry()
                .OnSuccess(data =>
                {
                    if (number != _asked)
                        return;
                    (Data, IsFresh) = (data, true);
                    // The derived class gets its turn before the listeners, so what they read from
                    // it is already up to date.
                    OnDataUpdated();
                    DataUpdated?.Invoke();
                })
                .OnFailure(error =>
                {
                    Log.Error("Failed to get current roulette content: " + error);
                    onFailure?.Invoke();
                })
        );
    }

    protected virtual void OnDataUpdated() { }

    public void GetRouletteReward(Action<IReadOnlyList<Reward>> onSuccess, Action onFailure) =>
        Spin(CloudScripts.GetRouletteReward, onSuccess, onFailure);

    protected void Spin(CloudScript<string, Reward[]> turn, Action<IReadOnlyList<Reward>> onSuccess, Action onFailure)
    {
        // A refused turn calls onFailure before this method returns, and nothing is sent.
        if (!CanSpin)
        {
            onFailure();
            return;
        }
        // Stays false until RequestData takes over an answer, so a derived class can hold back a
        // turn whose price isn't known yet.
        IsFresh = false;
        _asked++;
        GameService.ExecuteCloudScript(
            turn.WithPayload(_key)
                .AlwaysRetry()
                .OnSuccess(prizes =>
                {
                    // The turn may have changed the content and the price, so both are read anew,
                    // after a failure as well.
                    RequestData();
                    Won.Raise(World, prizes);
                    onSuccess(prizes);
                })
                .OnFailure(error =>
                {
                    Log.Error("Failed to get reward for roulette spin " + error);
                    // It may have been turned elsewhere.
                    RequestData();
                    onFailure();
                })
        );
    }

    public void RequestSchedule(Action<IReadOnlyList<RouletteDay>> onSuccess, Action onFailure) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetFullFortuneRouletteRewardsSchedule.WithPayload(_key)
                .MakeSeveralAttempts()
                .OnSuccess(onSuccess)
                .OnFailure(error =>
                {
                    Log.Error("Failed to get roulette schedule: " + error);
                    onFailure();
                })
        );
}
