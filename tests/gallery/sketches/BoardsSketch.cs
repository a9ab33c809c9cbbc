/*
 * Builds a still screen for picking a board to edit, with no handlers attached to its buttons.
 * Open places three panels on the root: a shelf of ten places, a lower row with the last board
 * played and the ready-made ones, and a tall panel on the right. The shelf and the right panel
 * both read the Own table, and the Chosen index ties them together, marking a tile on the shelf
 * and giving the large view its data. AddBoard and AddFree make the tiles, and OwnBoards supplies
 * the board pictures.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

/// <summary>Which board to go on with in the editor, as it is to look.</summary>
static class BoardsSketch
{
    const CellSkin Classic = CellSkin.Classic,
        Fantasy = CellSkin.Fantasy,
        Wonderland = CellSkin.Wonderland;

    /// <summary>
    /// Chosen is an index into Own and counts from zero, so 1 is the second board. It must stay
    /// below Own.Length, because AddChosen reads that row without a check.
    /// </summary>
    const int Places = 10,
        Chosen = 1;

    /// <summary>
    /// The order of the rows is their order on the shelf, and their number gives both the "6 of 10"
    /// text and the first free place. Rows past Places would be counted but get no tile. Water goes
    /// to OwnBoards.Water, while Sides, Match and Turn go together to OwnBoards.Of.
    /// </summary>
    static readonly (string Name, CellSkin Water, CellSkin[] Sides, int Match, int Turn)[] Own =
    [
        ("Lagoon Bay", Classic, [Classic, Classic, Classic, Classic], 0, 0),
        ("Half past dragon", Fantasy, [Fantasy, Fantasy, Wonderland, Wonderland], 1, 2),
        ("Cake for the Queen", Wonderland, [Wonderland, Wonderland, Wonderland, Wonderland], 2, 1),
        ("Rainy Sunday", Classic, [Fantasy, Classic, Classic, Fantasy], 1, 5),
        ("Grandpa's rules", Fantasy, [Fantasy, Fantasy, Fantasy, Fantasy], 0, 3),
        ("Rivals' Riviera", Classic, [Classic, Wonderland, Classic, Classic], 2, 6),
    ];

    static readonly (string Name, string Line, CellSkin Theme)[] ReadyMade =
    [
        ("Lagoon", "Twenty cities", Classic),
        ("Dragonrealm", "Wonders and knights", Fantasy),
        ("Wonderland", "Tea with the Queen", Wonderland),
    ];

    /// <summary>Ten places for one's own boards, below them what else one can begin with; the chosen board stands large on the right.</summary>
    [Showcase("boards", At = [1])]
    static void Open(SceneObject root)
    {
        Sketch.Begin(root, "Open a board", Symbol.ArrowLeftBold);
        var shelf = Kit.Panel(root).Place(28, 136, 1312, 540).Object;
        Kit.Heading(shelf, "My boards").Place(30, 16, 400, 48);
        Kit.Text(shelf, TextStyle.Strong, $"{Own.Length} of {Places}").Toned(Ink.Soft).Aligned(Alignment.Right).At(1, 0, -30, 18, 200, 44);
        for (int i = 0; i < Places; i++)
        {
            // Five places to a row: the remainder gives the column and the whole division the row.
            // Place 7 has column 2 and row 1, so it stands at x = 24 + 2 * 255 = 534 and y = 74 +
            // 224 = 298.
            var (x, y) = (24 + i % 5 * 255, 74 + i / 5 * 224);
            // With six boards, places 0 to 5 are filled, place 6 is the next free one and 7 to 9
            // are fainter. If Own filled all ten places, no free one would be drawn.
            if (i < Own.Length)
                AddBoard(shelf, Own[i].Name, "", Own[i].Water, Own[i].Sides, Own[i].Match, Own[i].Turn, chosen: i == Chosen)
                    .Place(x, y, 244, 210);
            else
                AddFree(shelf, isNext: i == Own.Length, x, y);
        }

        var more = Kit.Panel(root).Place(28, 700, 1312, 352).Object;
        Kit.Text(more, TextStyle.Name, "Last board played").Place(30, 18, 300, 44);
        Kit.Text(more, TextStyle.Name, "Ready-made boards").Place(372, 18, 400, 44);
        AddBoard(more, "Sunniva's Fjord", "Played yesterday", Classic, [Classic, Fantasy, Classic, Wonderland], 1, 4)
            .Place(24, 74, 306, 248);
        // A thin upright line in the gap between the last board, which ends at x = 330, and the
        // first ready-made one at 366.
        Kit.Surface(more, new PlateLook(Paper.Line, 2)).Place(347, 26, 3, 294);
        foreach (var (i, (name, line, theme)) in ReadyMade.Index())
            AddBoard(more, name, line, theme, [theme, theme, theme, theme], 0, 0).Place(366 + i * 313, 74, 300, 248);
        AddChosen(Kit.Panel(root).Place(1364, 136, 528, 916).Object);
    }

    /// <summary>The board's top stands out of its picture.</summary>
    static Choice AddBoard(
        SceneObject parent,
        string name,
        string line,
        CellSkin water,
        CellSkin[] sides,
        int match,
        int turn,
        bool chosen = false
    )
    {
        var tile = Kit.Choice(parent);
        tile.Chosen = chosen;
        // A second line of text is what makes a tile large, so an empty line gives the small
        // picture of 216 by 130 and leaves the label out. The caller still has to place the
        // returned tile, at a size that fits: 244 by 210 for small ones, at least 300 by 248 for
        // large ones.
        bool large = line.Length > 0;
        float width = large ? 272 : 216,
            height = large ? 150 : 130;
        Kit.Surface(tile.Body, new StandingBoardLook(OwnBoards.Water(water), OwnBoards.Of(parent.World, sides, match, turn)))
            .At(.5f, 0, 0, 14, width, height)
            .TakesHits = false;
        // The name hangs below the picture, at 150 + 16 = 166 on a large tile and 130 + 24 = 154
        // on a small one. The large tile keeps it closer to leave room for the label at 204.
        Kit.Text(tile.Body, TextStyle.Strong, name).Aligned(Alignment.Center).At(.5f, 0, 0, height + (large ? 16 : 24), width, 40);
        if (large)
            Kit.Label(tile.Body, line).Aligned(Alignment.Center).At(.5f, 0, 0, height + 54, width, 26);
        return tile;
    }

    static void AddFree(SceneObject parent, bool isNext, float x, float y)
    {
        // Only the next free place gets the larger pier, the plus and the words; the others are
        // the same hollow with a smaller pier, faded as a group so that hollow and pier pale
        // together.
        var place = Kit.Hollow(parent, Radius.Button).Place(x, y, 244, 210).Object;
        Kit.Surface(place, new PierLook(Free: true, Plus: isNext)).At(.5f, 0, 0, isNext ? 28 : 44, isNext ? 220 : 180, isNext ? 110 : 90);
        if (isNext)
            Kit.Text(place, TextStyle.Strong, "Free shelf").Aligned(Alignment.Center).At(.5f, 0, 0, 152, 220, 40);
        else
            place.Add<OpacityGroup>().Opacity = .55f;
    }

    static void AddChosen(SceneObject panel)
    {
        // Reads the same row as the marked tile on the shelf, so picture and name agree with it.
        // The facts below are fixed and do not follow the row.
        var (name, water, sides, match, turn) = Own[Chosen];
        Kit.Surface(panel, new StandingBoardLook(OwnBoards.Water(water), OwnBoards.Of(panel.World, sides, match, turn)))
            .Place(24, 34, 480, 282);
        Kit.Title(panel, name).Aligned(Alignment.Center).Place(20, 346, 488, 56);
        (Picture Sign, string Name, string Value)[] facts =
        [
            (Symbol.HouseFill, "Cities", "20"),
            (Symbol.CoinsFill, "Money at the start", "2M"),
            (Symbol.HourglassMediumFill, "Length of a match", "30 min"),
        ];
        var list = Kit.Hollow(panel, Radius.Button).Place(24, 424, 480, 232).Object;
        foreach (var (i, (sign, fact, value)) in facts.Index())
        {
            // Rows are 66 high and 72 apart, so the third ends at 10 + 2 * 72 + 66 = 220 inside
            // the 232 of the list. A fourth would need a taller list, and the buttons moved down.
            var row = Kit.Surface(list, new PlateLook(SKColors.White)).Place(10, 10 + i * 72, 460, 66).Object;
            Kit.Icon(row, sign, 34, Glaze.Sea.Base).Place(18, 16);
            Kit.Text(row, TextStyle.Strong, fact).Toned(Ink.Soft).Place(68, 0, 240, 66);
            Kit.Text(row, TextStyle.Name, value).Aligned(Alignment.Right).At(1, 0, -20, 0, 190, 66);
        }
        Kit.Button(panel, Glaze.Sun, "Open", Symbol.PencilSimpleFill).Place(24, 680, 480, 112);
        Kit.Button(panel, Glaze.Shell, "Delete", Symbol.TrashFill).Place(24, 812, 480, 72);
    }
}
