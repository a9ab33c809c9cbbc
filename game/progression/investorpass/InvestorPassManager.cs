using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Follows the month's investor pass, and takes its prizes. The backend counts the cups, and gives.</summary>
public interface IInvestorPassManager
{
    /// <summary>The season is another one, or the player has come further in it.</summary>
    event Action? DataUpdated;

    /// <summary>Null until the backend has told of it, and between two seasons.</summary>
    InvestorPassSeason? Current { get; }

    /// <summary>The end of the season, in UTC.</summary>
    DateTime EndDate { get; }

    /// <summary>Asks the backend anew.</summary>
    void Init();

    /// <summary>Takes a tier's bundle, and shows it.</summary>
    /// <param name="index">The tier, from 0.</param>
    /// <param name="then">Hears whether the backend has given it.</param>
    void Claim(InvestorPassTrack track, int index, Action<bool>? then = null);
}

/// <inheritdoc cref="IInvestorPassManager"/>
public sealed class InvestorPassManager : Entity, IInvestorPassManager
{
    /// <summary>Only the answer to the last question counts: those before may know less.</summary>
    int _questions;

    public InvestorPassManager(IContext context)
        : base(context)
    {
        GameService.ExecuteAfterEachLogin(Restart);
        GameStateNotifier.NotifyEvent += (_, state) =>
        {
            // A match is over, and may have brought cups.
            if (state is GameState.Exit or GameState.Kicked or GameState.MainMenu)
                Init();
        };
        GameDays.Began += period =>
        {
            if (period == Period.Month)
                Restart();
        };
    }

    public event Action? DataUpdated;

    public InvestorPassSeason? Current { get; private set; }

    public DateTime EndDate { get; private set; }

    public void Init()
    {
        int question = ++_questions;
        GameService.ExecuteCloudScript(
            CloudScripts
                .GetCurrentBattlePassEvent.MakeSeveralAttempts()
                .OnSuccess(season =>
                {
                    if (question != _questions)
                        return;
                    EndDate = TimeProvider.GetTime().AddSeconds(season.EndTimer);
                    Take(season);
                })
                .OnFailure(error => Log.Error("The investor pass doesn't come: " + error))
        );
    }

    public void Claim(InvestorPassTrack track, int index, Action<bool>? then)
    {
        // The month may end before the answer comes.
        var bundle = Current!.GetBundle(track, index);
        GameService.ExecuteCloudScript(
            CloudScripts
                .ClaimBattlePassReward.WithPayload(new((int)track, index))
                .MakeSeveralAttempts()
                .OnSuccess(_ =>
                {
                    Init();
                    then?.Invoke(true);
                    RewardsDisplayer.HandOver(bundle);
                })
                .OnFailure(error =>
                {
                    Log.Error("The investor pass gives nothing: " + error);
                    // It may have been taken elsewhere, or belong to a month that is over.
                    Init();
                    then?.Invoke(false);
                    LobbyUIManager.SomethingWentWrong();
                })
        );
    }

    void Restart()
    {
        Take(null);
        Init();
    }

    void Take(InvestorPassSeason? season)
    {
        Current = season;
        foreach (var track in Enum.GetValues<InvestorPassTrack>())
            WaitingThings.Set(
                LogicAtomWindowLobby.InvestorPass,
                track,
                season?.Tiers.Index().Count(tier => season.GetStage(track, tier.Index) == PrizeStage.Ready) ?? 0
            );
        DataUpdated.Raise(World);
    }
}
