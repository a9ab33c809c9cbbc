using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>A menu in which parts are shown that need no game round them.</summary>
static class SampleMenu
{
    /// <summary>Water, and what stands along the top of every menu: who plays, where he is, what he has.</summary>
    public static void Begin(SceneObject root, string title)
    {
        root.World.Drawing.SetLayers(DrawingLayers.All);
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        Kit.Sea(root);
        Kit.IconButton(root, Glaze.Shell, Symbol.HouseFill, 76).Place(Space.Screen, 24);
        const float Left = Space.Screen + 96;
        var name = Plates.Add(root).Place(Left + 44, 37, 236, 54).Object;
        Kit.Text(name, TextStyle.Name, "Marina").Toned(SkiaSharp.SKColors.White).Fill(62, 0, 20, 0);
        Kit.Avatar(root, PlayerColor.Blue.Glaze(), Emoji.Panda, 88).Place(Left, 20);
        Kit.Title(root, title).OnWater().Aligned(Alignment.Center).At(.5f, 0, 0, 34, 640, 60);

        var purse = Purse.Add(root, (UITopPanel.Chips, Coins.Chip), (UITopPanel.Gold, Coins.Gold)).At(1, 0, -212, 37, 0, 54);
        purse.Show(UITopPanel.Chips, "184 500");
        purse.Show(UITopPanel.Gold, "340");
        Kit.IconButton(root, Glaze.Night, Symbol.ListChecksBold, 74).At(1, 0, -118, 26).Badge.Content = "1";
        Kit.IconButton(root, Glaze.Night, Symbol.GearSixFill, 74).At(1, 0, -28, 26);
    }
}
