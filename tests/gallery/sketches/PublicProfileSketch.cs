/*
 * Draws a window in which a player picks what others see of him. AddPerson fills the left with his
 * pawn, name, number and a list for friend requests, while Open builds two columns through AddList
 * and puts cards into them through AddCard. A card carries its choice as a drop-down at the bottom
 * and gives back the stage above it, where Open places art or a progress bar. The drop-down on the
 * left is opened by a short sequence instead of by a click.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>What a player lets others see of him, as it is to look.</summary>
static class PublicProfileSketch
{
    /// <summary>Who he is on the left, with his number hidden; on the right each line that others see is itself the choice.</summary>
    [Showcase("profile-settings", At = [1])]
    static void Open(SceneObject root)
    {
        var own = PlayerColor.Blue.Glaze();
        var body = Sketch.OpenWindow(root, "Public profile", 1480, 920, own);
        BoardPictures.AddTo(root.World);
        ItemPictures.AddTo(root.World);
        AddPerson(body, own);

        (Picture Art, string Name)[] proud =
        [
            (Emoji.Trophy, "Matches won: 318"),
            (Picture.At("SteamItems/BuildingsSkin/Skin01/BuildingsSkin01/Preview"), "Hotels built: 1 204"),
            (Hoards.Chips(5), "Chips: 184 500"),
        ];
        // The columns are 440 wide and start at 520 and 976, which leaves 16 between them.
        var list = AddList(body, 520, "Achievements");
        foreach (var (i, (art, name)) in proud.Index())
        {
            // Three cards of 222 step by 232, so the last ends at 60 + 464 + 222 = 746; the two
            // cards of 338 in the other column end at 746 too.
            var stage = AddCard(list, 60 + i * 232, 222, 132, name);
            float size = i == 0 ? 122 : 184;
            // The middle picture is moved by 8 and −14, the others only by −6 in height.
            Kit.Art(stage, art, size).At(.5f, .5f, i == 1 ? 8 : 0, i == 1 ? -14 : -6).Shadow = null;
        }

        // The variable is used again: from here on cards go into the second column.
        list = AddList(body, 976, "Statistics");
        foreach (var (i, (share, name)) in new[] { (.46f, "Share of wins: 46 %"), (.31f, "Wins with all resorts: 31 %") }.Index())
        {
            var stage = AddCard(list, 60 + i * 348, 338, 248, name);
            Kit.Art(stage, i == 0 ? Emoji.PartyPopper : Emoji.BeachWithUmbrella, 176).At(.5f, 0, 0, 0);
            // The stage is 248 high and the art takes the upper 176, so the bar fits beneath it.
            Kit.Progress(stage, Glaze.Leaf, share).At(.5f, 1, 0, -22, 340, 34);
        }
    }

    static void AddPerson(SceneObject body, Glaze own)
    {
        var stage = Kit.Surface(body, new TileLook(own, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .12f))
            .Place(0, 0, 496, 772)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, -60, 560, 560);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 196, 400, 200);
        Sketch.AddPawn(stage, 248, 286, 4.2f, "panda", PlayerColor.Blue);
        Kit.Title(stage, "Marina").On(own).Place(28, 394, 240, 54);
        var friends = Kit.Surface(stage, new PlateLook(own.Edge.Faint(.62f), 100)).At(1, 0, -24, 394, 172, 56).Object;
        Kit.Icon(friends, Symbol.UsersThreeFill, 34, SKColors.White).At(0, .5f, 18, 0);
        // The wider margin on the left keeps the number clear of the icon.
        Kit.Text(friends, TextStyle.Name, "14/50").Toned(SKColors.White).Aligned(Alignment.Center).Fill(54, 0, 14, 0);

        var number = Kit.Surface(stage, new PlateLook(Paper.White, Radius.Button)).Place(20, 462, 456, 96).Object;
        Kit.Label(number, "Player number").Place(22, 12, 260, 28);
        Kit.Text(number, TextStyle.Name, "●●●● ●●●●").Toned(Ink.Soft).Place(22, 44, 260, 40);
        // The two buttons are 68 wide and 80 apart, which leaves 12 between them.
        Kit.IconButton(number, Glaze.Shell, Symbol.EyeFill, 68).At(1, .5f, -94, -1);
        Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 68).At(1, .5f, -14, -1);

        var requests = Kit.DropDown(stage, "Open to new friends", "No friend requests, please").Place(20, 570, 456, 62);
        // After .3 the list is shown, and .1 later the selection is cleared. The order matters:
        // the clearing has to follow Show in order to act on the opened list.
        requests.World.Tweens.Sequence(requests).Rest(.3f).Call(requests.Show).Rest(.1f).Call(() => requests.World.Selection.Select(null));
    }

    static SceneObject AddList(SceneObject body, float x, string name)
    {
        var list = Kit.Hollow(body, Radius.Panel).Place(x, 0, 440, 772).Object;
        Kit.Heading(list, name).Place(24, 10, 390, 46);
        return list;
    }

    /// <summary>What others see, with the choice of it below; gives the room for its art.</summary>
    static SceneObject AddCard(SceneObject list, float y, float height, float art, string chosen)
    {
        // The height has to be 90 more than the art: 10 above it, 8 between, 62 for the drop-down
        // and 10 below. Both uses keep to this, 132 with 222 and 248 with 338; with less, the
        // drop-down would cover the stage.
        var card = Kit.Surface(list, new PlateLook(Paper.White, Radius.Button, Shadow: new Shadow(3, 4, .16f)))
            .Place(16, y, 408, height)
            .Object;
        Kit.DropDown(card, chosen).At(.5f, 1, 0, -10, 388, 62);
        var stage = Kit.Surface(card, new TileLook(Glaze.Sea, Radius.Field, Edge.Small, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(10, 10, 388, art)
            .Object;
        // The light is half as large again as the stage is high, 198 for 132, so it grows with the
        // art given.
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.85f))).At(.5f, .5f, 0, -6, art * 1.5f, art * 1.5f);
        return stage;
    }
}
