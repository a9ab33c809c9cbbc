using Mercavia.Engine;
using Mercavia.Tests.GameView;

namespace Mercavia.Gallery;

/// <summary>Tables of all sizes, as their players see them in the middle of a match.</summary>
static class TableShows
{
    static void Open(SceneObject root, int players, int persons = 1, bool isTeam = false, Action<WatchedMatch>? change = null)
    {
        root.Get<Canvas>()!.Order = -1;
        var match = new WatchedMatch(root.World, CellSkin.Classic, players).WithPerson(persons).WithWindows();
        match.Room.GameModeSettings.ModeTwoWithTwo = isTeam;
        match.StartLate(() =>
        {
            foreach (var cell in match.Board.Map.GetAllCells().Where(cell => cell.Building != null && cell.Id % 4 != 0))
                match.Board.SetCellLevelAndOwner(cell.Id, 0, match.Board.PlayersHolder.Players[cell.Id % players]);
            change?.Invoke(match);
        });
    }

    /// <summary>Where throws lead, behind the tray in which they are kept or thrown again.</summary>
    [Showcase("ingame-table-sums", At = [5])]
    static void Sums(SceneObject root) => Open(root, 4, change: match => match
                .World.Tweens.Sequence(match.Board)
                .Rest(4)
                .Call(() =>
                {
                    foreach (int id in match.View.MapView.CellsViewIds)
                        match.View.MapView.GetCellViewById(id).ShowDiceNumber(12);
                    DiceShows.Offer(DiceShows.Add(new Template("Tray", static root => root.Add<Canvas>()).Instantiate(match.World)));
                }));

    /// <summary>Somebody speaks in each of the far corners, between which the clock and the players' things lie.</summary>
    [Showcase("ingame-table-speech", At = [7, 11, 15])]
    static void Speech(SceneObject root) => Open(root, 4, change: match =>
        {
            var (board, view) = (match.Board, match.View);
            var speaker = board.PlayersHolder.Players[1];
            var corners = match.World.Tweens.Sequence(board).Rest(3);
            foreach (var type in (CellType[])[CellType.Tournament, CellType.TravelNextTurn, CellType.Island])
                corners
                    .Call(() =>
                    {
                        board.Events.InformPlayerTeleported(speaker, board.Map.GetAllCells()[0], board.Map.GetCell(type)!);
                        view.WhenShown(() =>
                            view.HintsManager.ShowBubble(speaker, view.GetText(LocalesTypes.Feedback_SelectCityFor_Tournament))
                        );
                    })
                    .Rest(4);
        });

    [Showcase("ingame-table-two", At = [5])]
    static void Two(SceneObject root) => Open(root, 2);

    /// <summary>Two people before one screen, and a bot.</summary>
    [Showcase("ingame-table-three", At = [5])]
    static void Three(SceneObject root) => Open(root, 3, persons: 2);

    [Showcase("ingame-table-teams", At = [5])]
    static void Teams(SceneObject root) => Open(root, 4, isTeam: true);

    /// <summary>The others have lost the line. Bots play for them, and the cup waits for whoever is still there.</summary>
    [Showcase("ingame-table-alone", At = [5])]
    static void Alone(SceneObject root) => Open(root, 4, persons: 4, change: match => match
                .World.Tweens.Sequence(match.Board)
                .Rest(1)
                .Call(() =>
                {
                    foreach (var other in match.Board.PlayersHolder.Players.Skip(1))
                        other.PlayerState = PlayerState.Disconnected;
                }));
}
