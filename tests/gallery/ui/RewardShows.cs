using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Things that a player gets.</summary>
static class RewardShows
{
    static void Open(SceneObject root, params (string Id, ulong Amount)[] rewards)
    {
        Kit.Sea(root);
        PeopleShows
            .Open(root)
            .Windows.ShowUserRewardWindow(
                rewards.ToDictionary(reward => reward.Id, reward => reward.Amount),
                ContentWindowMode.Lootbox,
                hasSteamRewards: false
            );
    }

    [Showcase("reward", At = [1])]
    static void Several(SceneObject root) =>
        Open(root, ("chips", 25000), ("character_02_05", 1), ("cinema_ticket", 3), ("gold", 60), ("booster_double", 2));

    [Showcase("reward-chips", At = [1])]
    static void Chips(SceneObject root) => Open(root, ("chips", 1000));
}
