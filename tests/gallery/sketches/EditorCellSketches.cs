/*
 * Shows two settings panels of the board editor, one for a deck of cards and one for a wonder
 * cell. Chance and Wonder both borrow the stage from EditorSketches: Open makes the board,
 * ComeNear moves the camera to a cell, AddName and AddKinds add the name field and the row of
 * kinds. Each then fills a panel at the right edge from its own table, Cards or Wonders, with one
 * entry picked out by a constant. Chance also has AddPreview lay the picked card large beside the
 * list.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Cells of a board of one's own that have more to set than prices, as they are to look.</summary>
static class EditorCellSketches
{
    /// <summary>
    /// On is the state of the card's switch. The order matters, since Shown in Chance picks an
    /// entry by index.
    /// </summary>
    static readonly (string Name, Picture Art, Glaze Kind, bool On)[] Cards =
    [
        ("Half price, please", Emoji.Ticket, Glaze.Iris, true),
        ("Forced sale", Emoji.Label, Glaze.Leaf, false),
        ("Boarding call", Emoji.Airplane, Glaze.Leaf, true),
        ("Sabotage", Emoji.Hammer, Glaze.Leaf, true),
        ("Happy birthday!", Emoji.BirthdayCake, Glaze.Leaf, true),
        ("We host the Games", Emoji.Trophy, Glaze.Leaf, true),
        ("Back to the start", Emoji.ChequeredFlag, Glaze.Leaf, false),
        ("Earthquake", Emoji.Collision, Glaze.Leaf, true),
    ];

    /// <summary>Every card has its switch; the one that is looked at lies large beside the list, next to the cell that deals it.</summary>
    [Showcase("editor-cards", At = [1.8])]
    static void Chance(SceneObject root)
    {
        // Cell is a place on the board, Shown a row in Cards. Row 4 is the birthday card, whose
        // name, colour and picture AddPreview repeats by hand, so the two have to change together.
        const int Cell = 3,
            Shown = 4;
        var board = EditorSketches.Open(root);
        // The camera is moved further than in Wonder, which puts the cell 15.5 % of the screen's
        // width more to the left and makes room for the large card.
        EditorSketches.ComeNear(board, Cell, left: .155f, down: .04f);
        board.Light(root, Sketch.Shade, Cell);
        EditorSketches.AddName(root, 480);
        // Kinds are counted through across the themes: 3 is the fourth Classic one, Chance.
        EditorSketches.AddKinds(root, 3);
        // The preview goes in before the panel, as its glow reaches to x 1500 and the panel begins
        // at 1332.
        AddPreview(root);

        var panel = Kit.Panel(root).Place(1332, 28, 560, 1024).Object;
        Kit.Title(panel, "Chance cards").Place(28, 12, 400, 52);
        Kit.Label(panel, "27 in the deck").Place(30, 62, 400, 30);
        Kit.IconButton(panel, Glaze.Shell, Symbol.CaretRightBold, 64).At(1, 0, -24, 23);
        Kit.Tabs(panel, "Classic", "Fantasy", "Wonderland").Place(24, 106, 512, 68);
        var list = Kit.Hollow(panel, Radius.Button).Place(24, 190, 512, 672).Object;
        foreach (var (i, (name, art, kind, on)) in Cards.Index())
        {
            bool shown = i == Shown;
            // Eight rows at steps of 82 end at 660, within the list's 672. The width of 478 leaves
            // the strip from 496 to 504 for the scroll bar.
            var row = Kit.Surface(list, new PlateLook(shown ? Glaze.Sea.Base : SKColors.White)).Place(10, 10 + i * 82, 478, 76).Object;
            var little = Kit.Surface(row, new TileLook(kind, 12, Edge.Small, Gloss: false, Shadow: false)).Place(12, 7, 56, 62).Object;
            Kit.Art(little, art, 42).At(.5f, .5f, 0, -2);
            var words = Kit.Text(row, TextStyle.Strong with { Size = 22 }, name)
                .Toned(shown ? SKColors.White : Ink.Dark)
                .Place(82, 0, 218, 76);
            // This comes after the tone was chosen, so being switched off outweighs being shown.
            // The group fades the little card as a whole, picture included, while the switch and
            // the eye keep their full strength.
            if (!on)
            {
                words.Toned(Ink.Soft);
                little.Add<OpacityGroup>().Opacity = .5f;
            }
            var look = Kit.IconButton(row, Glaze.Shell, Symbol.EyeFill, 54).Place(308, 10);
            look.Skin.Edge = Edge.Small;
            Kit.Toggle(row, on).At(1, .5f, -14, 0);
        }
        Kit.Surface(list, new PlateLook(Ink.Idle, 5)).Place(496, 14, 8, 260);
        Kit.Button(panel, Glaze.Sun, "Save", Symbol.CheckBold).Place(24, 884, 512, 104);
    }

    static void AddPreview(SceneObject root)
    {
        const float Size = 2.05f;
        // X and Y are the middle of the preview; glow, card and close button are placed from it.
        const float X = 1040,
            Y = 490;
        Kit.Surface(root, new GlowLook(Glaze.Sun.Light.Faint(.9f))).Place(X - 460, Y - 460, 920, 920);
        var card = Kit.Card(root, "Happy birthday!", "It's your birthday. Every player gives you 50K.");
        card.Show(Glaze.Leaf, Emoji.BirthdayCake);
        // Card.Width and Card.Height are sizes before scaling, so half of the scaled size is taken
        // off to centre the card: a width of 200 would take off 205. The extra 10 each way nudge
        // it to go with the tilt of 3 degrees.
        card.Place(X - Card.Width * Size / 2 + 10, Y - Card.Height * Size / 2 - 10);
        (card.Rect.LocalRotation, card.Rect.LocalScale) = (3, new Vector3(Size, Size, 1));
        Kit.IconButton(root, Glaze.Coral, Symbol.XBold, 68).Place(X + 156, Y - 308);
    }

    /// <summary>
    /// The tiles below the stage follow this order, and Chosen in Wonder is an index into it.
    /// </summary>
    static readonly (string Name, Picture Art)[] Wonders =
    [
        ("Oracle", Emoji.CrystalBall),
        ("Owlery", Emoji.Owl),
        ("Mine", Emoji.GemStone),
        ("Spire", Emoji.Comet),
    ];

    /// <summary>One price instead of five, and a gift to choose: it stands large on its plinth, with its words below.</summary>
    [Showcase("editor-cell", At = [1.8])]
    static void Wonder(SceneObject root)
    {
        const int Cell = 4,
            Chosen = 0;
        var board = EditorSketches.Open(root, CellSkin.Fantasy);
        EditorSketches.ComeNear(board, Cell);
        EditorSketches.AddName(root, 480, "HALF PAST DRAGON");
        // Classic takes 0 to 3 and Fantasy 4 to 6, so 6 is the Obelisk, which fits the Fantasy
        // board opened above.
        EditorSketches.AddKinds(root, 6);

        var panel = Kit.Panel(root).Place(1332, 28, 560, 1024).Object;
        Kit.Field(panel, icon: Symbol.PencilSimpleFill).Place(24, 24, 424, 62).Content = "The Oracle";
        Kit.IconButton(panel, Glaze.Shell, Symbol.CaretRightBold, 64).At(1, 0, -24, 23);
        // Tabs count from 0, so 2 opens Bonus, the page whose settings are drawn below.
        Kit.Tabs(panel, "Price", "Rent", "Bonus").Place(24, 106, 512, 68).Selected = 2;

        var grade = Glaze.Iris;
        var stage = Kit.Surface(panel, new TileLook(grade, Radius.Button, Edge.Small, Gloss: false, Shadow: false, Ornament: .16f))
            .Place(24, 194, 512, 250)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, -10, 330, 330);
        Kit.Surface(stage, new PierLook()).At(.5f, 0, 0, 116, 264, 132);
        // The picture follows Chosen, but the name in the field and the words below are fixed text
        // for the Oracle.
        Kit.Art(stage, Wonders[Chosen].Art, 208).At(.5f, 0, 0, -22);
        // The first wonder is chosen, so there is nothing to go back to and the left arrow is
        // disabled. This does not follow Chosen by itself.
        Kit.IconButton(stage, Glaze.Shell, Symbol.CaretLeftBold, 64).Place(16, 92).Interactable = false;
        Kit.IconButton(stage, Glaze.Shell, Symbol.CaretRightBold, 64).At(1, 0, -16, 92);
        Kit.Text(
                panel,
                TextStyle.Small with
                {
                    Size = 22,
                    Color = Ink.Text,
                    Wraps = true,
                },
                "The Oracle sees money coming: you get more each time you pass START."
            )
            .Aligned(Alignment.Center)
            .Place(34, 452, 492, 70);

        foreach (var (i, (name, art)) in Wonders.Index())
        {
            // Four tiles of 122 at steps of 130 end at 536, flush with the stage above.
            var tile = Kit.Tile(panel, Glaze.Shell).Place(24 + i * 130, 534, 122, 132);
            (tile.ChosenGlaze, tile.Chosen) = (Glaze.Sea, i == Chosen);
            Kit.Art(tile.Face, art, 72).At(.5f, 0, 0, 10);
            // The name takes its tone from the glaze that lies under it, so this choice has to
            // match ChosenGlaze.
            Kit.Text(tile.Face, TextStyle.Strong with { Size = 20 }, name)
                .On(i == Chosen ? Glaze.Sea : Glaze.Shell)
                .Aligned(Alignment.Center)
                .Place(4, 86, 114, 32);
        }
        Kit.Text(panel, TextStyle.Strong, "Extra rent").Place(28, 690, 160, 54);
        // The slider runs from 0 to 2 and stands at a half; the label beside it gives the same
        // value as +50 %.
        Kit.Slider(panel, 0, 2, .5f).Place(186, 694, 240, 46);
        Kit.Text(panel, TextStyle.Name with { Weight = Weight.Black }, "+50 %").Aligned(Alignment.Right).Place(430, 690, 102, 54);
        Kit.Sum(panel, Symbol.CoinsFill, Glaze.Sea.Base, "Each further wonder adds", "200 000").Place(24, 772, 512, 88);
        Kit.Button(panel, Glaze.Sun, "Save", Symbol.CheckBold).Place(24, 884, 512, 104);
    }
}
