using Mercavia.Services;

namespace Mercavia;

/// <summary>Takes what a league's quest brings that is done, and shows it.</summary>
public sealed class TakeLeagueQuestRewards(string leagueID, IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        // After midnight the next quest comes with the answer.
        var prizes = LeaguesService.Tasks.Tasks.GetValueOrDefault(leagueID)?.Reward.Items ?? [];
        UIRoot.ShowSpinner(SpinnerFlag.TakeItem);
        LeaguesService.Tasks.GiveReward(leagueID, isGiven =>
        {
            UIRoot.HideSpinner(SpinnerFlag.TakeItem);
            if (isGiven)
                RewardsDisplayer.HandOver(prizes.Select(prize => new Reward(prize.ItemID, prize.Amount)));
            else
                LobbyUIManager.SomethingWentWrong();
            Complete();
        });
    }
}
