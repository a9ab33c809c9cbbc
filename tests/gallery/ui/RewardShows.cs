/*
 * Stages the windows that show a player what he has won. Most scenes only build a list of rewards
 * and leave the rest to Open, which lays the sea, opens the people's stage and shows the reward
 * window on it. Take and Won put a ChestContent on the stage themselves, because one needs the
 * menu's purse behind it and the other needs a note.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Things that a player gets.</summary>
static class RewardShows
{
    /// <summary>
    /// The pairs become a dictionary, so an Id given twice in one call throws.
    /// </summary>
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

    /// <summary>It leaps for joy.</summary>
    [Showcase("reward-pawn", At = [1, 1.45, 1.8])]
    static void Pawn(SceneObject root) => Open(root, ("character_02_05", 1));

    /// <summary>What is taken flies home, where the sums have waited for it.</summary>
    [Showcase("reward-take", At = [1, 1.2, 1.5, 1.8, 2.1, 2.6])]
    static void Take(SceneObject root)
    {
        // The menu comes first because it adds the Purse that is looked up below.
        SampleMenu.Begin(root, "Mailbox");
        var stage = PeopleShows.Open(root);
        var prizes = new Dictionary<string, ulong>
        {
            ["character_02_05"] = 1,
            ["chips"] = 25_000,
            ["gold"] = 60,
        };
        stage.Windows.Show(new ChestContent(prizes));
        var purse = root.GetInChildren<Purse>()!;
        // The sums already include the prize: the menu wrote 184 500 and 340, and 25 000 chips and
        // 60 gold make 209 500 and 400.
        purse.Show(UITopPanel.Chips, "209 500");
        purse.Show(UITopPanel.Gold, "400");
        stage.After(1, () =>
            stage
                .Context.Get<IUIRoot>()!
                .GuiLayerHolder.Transform.Object.GetAllInChildren<TileButton>()
                .Single(button => button.Object.Name == "notifications_btn_take")
                .Click()
        );
    }

    [Showcase("reward-chips", At = [1])]
    static void Chips(SceneObject root) => Open(root, ("chips", 1000));

    /// <summary>After a match.</summary>
    [Showcase("reward-won", At = [1])]
    static void Won(SceneObject root)
    {
        Kit.Sea(root);
        PeopleShows
            .Open(root)
            .Windows.Show(
                new ChestContent(new Dictionary<string, ulong> { ["chips"] = 100_000 })
                {
                    // The two sums in the note add up to the 100 000 chips in the chest.
                    Note = Localization.GetRxLocale("result_txt_prize", "75 000", "25 000"),
                }
            );
    }
}
