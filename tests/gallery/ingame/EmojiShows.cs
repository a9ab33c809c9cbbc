using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What players say and throw while others think.</summary>
static class EmojiShows
{
    /// <summary>The panel is open, somebody laughs, and everybody else gets something thrown at him.</summary>
    [Showcase("ingame-emoji", At = [.35, .8, 1.3, 1.75])]
    static void Open(SceneObject root)
    {
        var hud = HudShows.Open(root);
        ItemPictures.AddTo(root.World);
        hud.Basket.SetCount(4);
        hud.Panels[3].ShowSmile(Emoji.FaceWithTearsOfJoy.Load(root.World)!);
        var panel = root.World.Templates.Get(WindowNames.UIHudSmilesPanel)!.Instantiate<UIGameSmilesPanel>(root);
        panel.SetSmilesButtonPosition(hud.SmilesPosition);
        panel.Show();
        Throw(hud, "373", 0, 1);
        Throw(hud, "emoji_01_10", 1, 2);
        Throw(hud, "emoji_41_01", 3, 0);
    }

    static void Throw(UIGameHUD hud, string item, int from, int to)
    {
        var emoji = hud.World.Assets.Load<Smile3DCollection>("Smile3DCollection")!.GetDefinition(item)!;
        var (sender, target) = (hud.Panels[from], hud.Panels[to]);
        new SmileShotController(emoji, hud).Play(
            new(sender.ThrowSmilePoint, target.ThrowSmilePoint, null, sender.PlayerViewPositionType, target.PlayerViewPositionType)
        );
    }

    /// <summary>No throws left: the next basket costs something.</summary>
    [Showcase("ingame-basket")]
    static void Empty(SceneObject root)
    {
        var hud = HudShows.Open(root);
        hud.Basket.SetPrice(1);
        hud.Basket.EnableBuyState();
    }
}
