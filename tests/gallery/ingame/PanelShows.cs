/*
 * Shows player panels side by side in many states: four in the corners of the whole scene and four
 * more inside a rectangle of their own. Add builds a panel for a corner of the parent it is given,
 * fills in color, figure, name and money, and returns it, so that the showcase can then add
 * progress, keys and marks.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

static class PanelShows
{
    static PlayerView Add(SceneObject root, PlayerViewPositionType corner, PlayerColor color, string figure, string name, uint money)
    {
        var panel = PlayerView.Build(root, corner);
        panel.SetColor(color);
        panel.Avatar.Figure = Picture.Named(figure);
        panel.SetPlayerName(name);
        panel.SetMoney(money);
        return panel;
    }

    [Showcase("ingame-panels", At = [.1, .5, .8])]
    static void Panels(SceneObject root)
    {
        Kit.Sea(root);
        Add(root, PlayerViewPositionType.BottomRight, PlayerColor.Blue, "panda", "Marina", 2_450_000).SetProgress(.68f);
        Add(root, PlayerViewPositionType.BottomLeft, PlayerColor.Green, "frog", "Captain Kiko", 1_180_500).Keys.AddAdditionalElement();
        var bear = Add(root, PlayerViewPositionType.TopLeft, PlayerColor.Red, "bear", "Old Tobias", 864_000);
        bear.ActivateBotIndicator(true);
        Add(root, PlayerViewPositionType.TopRight, PlayerColor.Yellow, "tiger-face", "Sunniva", 3_020_000)
            .ShowSmile(root.World.Assets.Load<Sprite>("pictures/fluent-emoji/crown")!);
        // A separate parent lets the same four corners be used again without covering the first
        // panels.
        var rows = root.AddRect("States");
        rows.Rect.Place(460, 200, 1000, 700);
        // The largest value a uint can hold, beside a very long name: the widest content the money
        // field can be given.
        var hasty = Add(
            rows,
            PlayerViewPositionType.TopLeft,
            PlayerColor.Blue2,
            "penguin",
            "Professor Bartholomew van der Something",
            4_294_967_295
        );
        hasty.SetProgress(.3f);
        for (int i = 0; i < 5; i++)
            hasty.Keys.AddAdditionalElement();
        hasty.ShowDiceSumText("12");
        // A name written from right to left, with no money left and the mark of a bankrupt.
        var out1 = Add(rows, PlayerViewPositionType.TopRight, PlayerColor.Red2, "unicorn", "محمد بن عبد الله", 0);
        out1.ActivateBankruptIndicator(true);
        var rich = Add(rows, PlayerViewPositionType.BottomLeft, PlayerColor.Red, "rabbit-face", "山田 太郎", 100_000);
        rich.ActivateBotIndicator(true);
        for (int i = 0; i < 4; i++)
            rich.Keys.AddAdditionalElement();
        // Replaces the 100 000 set in Add, so that the panel has a rise of 880 000 to show.
        rich.SetMoney(980_000);
        Add(rows, PlayerViewPositionType.BottomRight, PlayerColor.Yellow, "frog", "Bot_1003", 100_000).SetProgress(1);
    }
}
