using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

static class BoardShows
{
    const PlayerColor Blue = PlayerColor.Blue, Green = PlayerColor.Green, Red = PlayerColor.Red, Yellow = PlayerColor.Yellow;

    [Showcase("board-classic-empty")]
    static void Empty(SceneObject root) => new BoardStage(root, CellSkin.Classic);

    [Showcase("board-classic", At = [1.5])]
    static void Middle(SceneObject root) => Middle(root, CellSkin.Classic);

    [Showcase("board-fantasy", At = [1.5])]
    static void Fantasy(SceneObject root) => Middle(root, CellSkin.Fantasy);

    [Showcase("board-wonderland", At = [1.5])]
    static void Wonderland(SceneObject root) => Middle(root, CellSkin.Wonderland);

    static BoardStage Middle(SceneObject root, CellSkin theme)
    {
        var board = new BoardStage(root, theme);
        (int, PlayerColor, int, string)[] owned =
        [
            (1, Blue, 4, "96K"), (2, Blue, 2, "24K"), (4, Green, 0, "50K"), (5, Red, 1, "18K"), (7, Yellow, 0, "6K"), (9, Green, 2, "62K"), (10, Green, 3, "140K"),
            (13, Blue, 1, "38K"), (15, Red, 2, "88K"), (17, Yellow, 4, "420K"), (18, Yellow, 3, "210K"), (20, Yellow, 0, "100K"), (21, Blue, 0, "22K"),
            (23, Green, 1, "70K"), (25, Red, 1, "74K"), (26, Red, 4, "610K"), (27, Blue, 0, "50K"), (29, Yellow, 2, "180K"), (31, Red, 1, "120K"),
        ];
        foreach (var (cell, owner, level, rent) in owned)
            board.Own(cell, owner, level, rent);
        return board;
    }
}
