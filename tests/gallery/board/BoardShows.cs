using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Gallery;

static class BoardShows
{
    [Showcase("board-classic-empty")]
    static void Empty(SceneObject root) => new BoardStage(root, CellSkin.Classic);

    [Showcase("board-classic", At = [1.5])]
    static void Middle(SceneObject root) => BoardStage.Middle(root, CellSkin.Classic);

    [Showcase("board-fantasy", At = [1.5])]
    static void Fantasy(SceneObject root) => BoardStage.Middle(root, CellSkin.Fantasy);

    [Showcase("board-wonderland", At = [1.5])]
    static void Wonderland(SceneObject root) => BoardStage.Middle(root, CellSkin.Wonderland);

    /// <summary>All that can lie on a cell and float over it.</summary>
    [Showcase("board-marks", At = [2.1])]
    static void Marks(SceneObject root)
    {
        var board = BoardStage.Middle(root, CellSkin.Classic);
        foreach (int cell in (int[])[5, 6, 7])
        {
            board[cell].SetHighlighted(true);
            board[cell].ShowDiceNumber(cell);
        }
        board[1].HandleMonopolyChanged(true);
        board[2].HandleMonopolyChanged(true);
        board[1].HandleCurrentRentChanged("192K", 2);
        board[2].HandleCurrentRentChanged("48K", 2);
        board[9].HandleFestivalChanged(true);
        board[10].HandleTournamentChanged(true);
        board[10].HandleFestivalChanged(true);
        board[10].HandleCurrentRentChanged("420K", 3);
        board[15].SetBlackAndWhite(true);
        board[15].HandleBlackoutDurationChanged(3);
        board[17].SetTrapVisible(true);
        board[22].SetGamepadHighlighted(true, immediately: true);
        board[24].SetHighlighted(true);
        board[25].HandleFestivalChanged(true);
        board[26].HandleMonopolyChanged(true);
        board[26].HandleFestivalChanged(true);
        board[26].HandleTournamentChanged(true);
        board[26].HandleCurrentRentChanged("2.4M", 4);
        board[0].ShowPassEffect("+300K");
        board[28].SetHighlighted(true);
    }

    [Showcase("pawns", At = [.05, .3, .6, .9, 1.3, 1.6])]
    static void Pawns(SceneObject root)
    {
        var board = new BoardStage(root, CellSkin.Classic);
        string[] figures = ["panda", "penguin", "frog", "bear", "tiger-face", "unicorn", "rabbit-face"];
        for (int row = 0; row < 4; row++)
            for (int i = 0; i < figures.Length; i++)
            {
                var pawn = board.AddPawn(figures[i], (PlayerColor)((i + row) % 6));
                pawn.Move(new Vector3(-3.3f + i * 1.1f, 1.8f - row * 1.15f, 0), 0);
                pawn.LookDirection(new Vector3(row % 2 == 0 ? 1 : -1, 1, 1));
                if (row == 2)
                    pawn.LoopVictoryAnimation();
                else
                    pawn.PlayAnimation((CharacterAnimation)row);
            }
    }

    /// <summary>Every background that can be collected.</summary>
    [Showcase("board-fields")]
    static void Fields(SceneObject root)
    {
        BoardPictures.AddTo(root.World);
        string[] fields = [.. root.World.Templates.Names.Where(name => name.EndsWith("/Field"))];
        for (int i = 0; i < fields.Length; i++)
        {
            var picture = root.AddRect("field").Add<Image>();
            picture.Rect.Place(i % 5 * 384, i / 5 * 216, 384, 216);
            picture.Sprite = root.World.Assets.Load<Sprite>(fields[i] + "Preview");
        }
    }
}
