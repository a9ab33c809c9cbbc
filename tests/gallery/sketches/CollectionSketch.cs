/*
 * Builds a still picker for pawns: a grid of Pawns on the left, a stage with four party slots on
 * the right. Open lays the frame with Sketch.Begin, fills the grid by walking Pawns and Grades
 * side by side, then leaves the right half to AddParty and ends with Sketch.AddOffer. Both methods
 * read Pawns by position, so its order decides who is owned, who is in the party and which grade a
 * pawn gets.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Things to collect, as they are to look.</summary>
static class CollectionSketch
{
    /// <summary>
    /// Owned counts from the start of Pawns: indexes 0 to 16 are owned, and the peacock at 16,
    /// marked as new, is the last of them.
    /// </summary>
    const int Owned = 17,
        Columns = 7;

    /// <summary>Of the pawns below, from the most common up.</summary>
    const string Grades = "0000342312014230241301242031";

    /// <summary>
    /// Entry i belongs to digit i of Grades, 28 of each. A pawn added without a digit makes
    /// Grades[i] throw.
    /// </summary>
    static readonly (string Figure, string Name)[] Pawns =
    [
        ("panda", "Trader"),
        ("penguin", "Percy"),
        ("frog", "Kiko"),
        ("bear", "Tobias"),
        ("tiger-face", "Sunniva"),
        ("unicorn", "Sparkle"),
        ("rabbit-face", "Hopper"),
        ("fox", "Volpe"),
        ("owl", "Hoot"),
        ("octopus", "Octavia"),
        ("crab", "Pinch"),
        ("dolphin", "Squeak"),
        ("crocodile", "Snap"),
        ("polar-bear", "Frost"),
        ("ghost", "Sir Boo"),
        ("butterfly", "Flutter"),
        ("peacock", "Plumo"),
        ("lion", "Leonardo"),
        ("elephant", "Peanut"),
        ("clown-face", "Honk"),
        ("shark", "Finley"),
        ("parrot", "Polly"),
        ("teapot", "Earl Spout"),
        ("dragon-face", "Longwei"),
        ("robot", "Bolt"),
        ("alien", "Zorp"),
        ("hedgehog", "Prickle"),
        ("t-rex", "Rexie"),
    ];

    /// <summary>All pawns on the left, the party on the right: whoever is chosen there stands large on the pier.</summary>
    [Showcase("collection", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Pawns", Symbol.ArrowLeftBold);
        var panel = Kit.Panel(root).Place(28, 136, 1180, 916).Object;
        Kit.Heading(panel, "All pawns").Place(32, 26, 240, 48);
        Kit.Label(panel, "Only mine").Aligned(Alignment.Right).Place(600, 28, 200, 48);
        Kit.Toggle(panel).Place(816, 28);
        Kit.Button(panel, Glaze.Shell, "Filters", Symbol.FunnelFill).Place(944, 18, 208, 68);
        var grid = Kit.Hollow(panel, Radius.Button).Place(24, 102, 1132, 782).Object;
        foreach (var (i, (figure, name)) in Pawns.Index())
        {
            // The remainder gives the column, the whole division the row: the octopus at index 9
            // has column 2 and row 1, so it lies at 335, 206.
            var (x, y) = (19 + i % Columns * 158, 16 + i / Columns * 190);
            int grade = Grades[i] - '0';
            var item = Kit.Item(grid, Sketch.Of(Picture.Named(figure), grade, name: name)).Place(x, y, 146, 150);
            // The party is tested first, because its indexes are below Owned too. The 4 has to
            // agree with Take(4) in AddParty.
            item.Mark =
                i < 4 ? ItemMark.InUse
                : i < Owned ? ItemMark.None
                : ItemMark.Locked;
            item.Foot.Toned(i < Owned ? Ink.Dark : Ink.Soft).Content = name;
            // Only the one that is pointed at offers to tell more.
            if (figure == "octopus")
                Kit.IconButton(item.Face, Glaze.Sea, Symbol.InfoFill, 56).At(1, 0, 6, -12);
            item.News = figure == "peacock" ? "New" : "";
        }
        AddParty(root);
        Sketch.AddOffer(root, side: 1, y: 136);
    }

    static void AddParty(SceneObject root)
    {
        const float Middle = 1550;
        // The pier is raised by its height times PierLook.Foot, which brings its standing point to
        // y 560, where the pawn is put.
        Kit.Surface(root, new PierLook()).Place(Middle - 270, 560 - 270 * PierLook.Foot, 540, 270);
        Sketch.AddPawn(root, Middle, 560, 5, "frog", PlayerColor.Green);
        var plate = Kit.Plate(root, .78f).Place(Middle - 170, 722, 340, 60).Object;
        Kit.Text(plate, TextStyle.Name, "Captain Kiko").Toned(SKColors.White).Aligned(Alignment.Center).Fill(20, 0, 20, 0);
        // The index doubles as the PlayerColor. The chosen slot 2 is the frog, the same figure
        // that stands on the pier.
        foreach (var (i, (figure, name)) in Pawns.Take(4).Index())
        {
            var slot = Kit.Tile(root, Glaze.Shell).Place(1232 + i * 168, 822, 156, 230);
            slot.Chosen = i == 2;
            Kit.Avatar(slot.Face, ((PlayerColor)i).Glaze(), Picture.Named(figure), 116).At(.5f, 0, 0, 22);
            Kit.Text(slot.Face, TextStyle.Strong, name).Aligned(Alignment.Center).At(.5f, 1, 0, -18, 136, 40);
        }
    }
}
