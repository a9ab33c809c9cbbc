using Mercavia.Services;

namespace Mercavia;

/// <summary>Knows what the month's gold pass brings, and how far the player is with it. The backend counts.</summary>
public interface IGoldPassManager
{
    /// <summary>The backend has told something of it.</summary>
    event Action? Changed;

    /// <summary>Null until both are known.</summary>
    (GoldPassContent Content, GoldPassProgress Progress)? Pass { get; }

    void RequestCurrentPass();

    void RequestPlayerProgress();
}

/// <inheritdoc cref="IGoldPassManager"/>
public sealed class GoldPassManager : Entity, IGoldPassManager
{
    GoldPassContent? _content;
    GoldPassProgress? _progress;
    int _gold;

    public GoldPassManager(IContext context)
        : base(context)
    {
        GameService.ExecuteAfterEachLogin(() =>
        {
            // It may have been another player's.
            (_content, _progress) = (null, null);
            RequestCurrentPass();
        });
        GameDays.Began += period =>
        {
            if (period == Period.Month)
                RequestCurrentPass();
        };
        CurrencyDataProvider.CurrencyDataUpdated += (_, _) =>
        {
            int gold = CurrencyDataProvider.GetCurrencyValue(VirtualCurrency.Gold.ID);
            if (gold < _gold)
                RequestPlayerProgress();
            _gold = gold;
        };
    }

    enum Waiting
    {
        Prizes,
    }

    public event Action? Changed;

    public (GoldPassContent Content, GoldPassProgress Progress)? Pass =>
        _content != null && _progress != null ? (_content, _progress) : null;

    /// <summary>With it the progress begins anew.</summary>
    public void RequestCurrentPass()
    {
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetCurrentGoldPassContent.MakeSeveralAttempts()
                .OnSuccess(content =>
                {
                    _content = content;
                    Tell();
                })
                .OnFailure(error => Log.Error("Failed to get current gold pass content: " + error))
        );
        RequestPlayerProgress();
    }

    public void RequestPlayerProgress() =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetPlayerCurrentGoldPassProgress.MakeSeveralAttempts()
                .OnSuccess(progress =>
                {
                    _progress = progress;
                    Tell();
                })
                .OnFailure(error => Log.Error("Failed to get player gold pass progress: " + error))
        );

    void Tell()
    {
        if (Pass is not var (content, progress))
            return;
        WaitingThings.Set(
            LogicAtomWindowLobby.WndGoldStore,
            Waiting.Prizes,
            content.RanksRequirements.Count(rank => progress.Progress >= rank.Value && !progress.Taken.Contains(rank.Key))
        );
        Changed?.Invoke();
    }
}
