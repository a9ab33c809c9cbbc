using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The night tray in the basin of the board on which a player's choices stand, each a tile with art standing out of it.</summary>
public static class TurnTray
{
    /// <summary>From the middle of the screen to the lower edge of all trays.</summary>
    public const float Foot = 104;

    public static SceneObject Add(SceneObject root, float height, float width = 664) =>
        Kit.Tray(root).At(.5f, .5f, 0, Foot - height / 2, width, height).Object;

    /// <summary>A tile that means one decision. Its art belongs on its face.</summary>
    public static TileButton AddChoice(SceneObject tray, Glaze glaze, Phrase name, float letters = 24)
    {
        var tile = Kit.Tile(tray, glaze);
        (tile.Skin.Radius, tile.Skin.Edge) = (Radius.Button, glaze == Glaze.Sun ? Edge.Large : Edge.Button);
        var text = Kit.Text(tile.Face, TextStyle.Strong with { Size = letters, Weight = Weight.Black }, name).Aligned(Alignment.Center);
        text.Object.Name = CaptionName;
        (text.Rect.AnchorMin, text.Rect.AnchorMax, text.Rect.Pivot) = (new(0, 0), new(1, 0), new(.5f, 0));
        (text.Rect.SizeDelta, text.Rect.AnchoredPosition) = (new(-20, letters * 1.3f), new(0, letters * .42f));
        tile.Skin.Dress(worn => text.On(worn));
        return tile;
    }

    const string CaptionName = "Caption";

    /// <summary>The name on a choice.</summary>
    public static Text Caption(this TileButton choice) => choice.Face.Child(CaptionName)!.Get<Text>()!;

    /// <summary>Says over the tray what it is about.</summary>
    public static (Art Art, Text Title, Text Line) AddTitle(SceneObject tray, Picture art, Phrase title = default, Phrase line = default)
    {
        // A little to the right: the art stands out on the left, where rents are to be read.
        var plate = Kit.Surface(tray, new PlateLook(Ink.Dark, Radius.Panel, Shadow: Shadow.Pill)).At(.5f, 0, 26, -114, 420, 88).Object;
        return (
            Kit.Art(plate, art, 120).At(0, .5f, -24, -14),
            Kit.Text(plate, TextStyle.Heading, title).Toned(SKColors.White).Place(104, 8, 296, 42),
            Kit.Text(plate, TextStyle.Small, line).Toned(SKColors.White.Faint(.85f)).Place(104, 49, 296, 28)
        );
    }

    /// <summary>A small card that is all picture, leaning a little.</summary>
    public static Surface AddCard(SceneObject parent, Glaze glaze, Picture picture)
    {
        var card = Kit.Surface(parent, new CardLook(glaze, picture.Load(parent.World)));
        card.Transform.LocalScale = new(.74f, .74f, 1);
        card.Rect.LocalRotation = -7;
        return card;
    }
}
