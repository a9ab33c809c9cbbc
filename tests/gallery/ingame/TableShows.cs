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

    /// <summary>Somebody speaks in the far corner, under which the clock is.</summary>
    [Showcase("ingame-table-speech", At = [5])]
    static void Speech(SceneObject root) => Open(root, 4, change: match => match
                .World.Tweens.Sequence(match.Board)
                .Rest(3)
                .Call(() =>
                {
                    var speaker = match.Board.PlayersHolder.Players[1];
                    match.Board.Events.InformPlayerTeleported(
                        speaker,
                        match.Board.Map.GetAllCells()[0],
                        match.Board.Map.GetCell(CellType.Tournament)!
                    );
                    match.View.WhenShown(() =>
                        match.View.HintsManager.ShowBubble(speaker, match.View.GetText(LocalesTypes.Feedback_SelectCityFor_Tournament))
                    );
                }));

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
