/*
 * Builds the HUD of a match with four fixed players, and the pause and bankruptcy screens. Open
 * lays the board, lets the caller add to it, and only then creates the HUD and seats the players;
 * other galleries use it as their background. The pause screen is filled through the same Seat, so
 * it shows the same people. Out needs real match state instead, and starts a watched match.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.GameView;

namespace Mercavia.Gallery;

/// <summary>A match as its players see it.</summary>
static class HudShows
{
    /// <summary>
    /// The order is the seating: the entry at an index fills the panel at that index.
    /// </summary>
    static readonly (string Name, string Figure, PlayerColor Color, uint Money)[] Players =
    [
        ("Marina", "panda", PlayerColor.Blue, 2_450_000),
        ("Captain Kiko", "frog", PlayerColor.Green, 1_180_500),
        ("Old Tobias", "bear", PlayerColor.Red, 864_000),
        ("Sunniva", "tiger-face", PlayerColor.Yellow, 3_020_000),
    ];

    /// <summary>Fills panels by their places.</summary>
    public static void Seat(IReadOnlyList<PlayerView> panels)
    {
        // Zip stops at the shorter list, so panels beyond the fourth stay untouched. The marks set
        // after the loop need at least three panels.
        foreach (var (panel, (name, figure, color, money)) in panels.Zip(Players))
        {
            panel.Object.Active = true;
            panel.SetColor(color);
            panel.Avatar.Figure = Picture.Named(figure);
            panel.SetPlayerName(name);
            panel.SetMoney(money);
        }
        panels[2].ActivateBotIndicator(true);
        panels[0].SetProgress(.68f);
    }

    /// <param name="change">Prepares the board, and lays over it what belongs below the panels.</param>
    public static UIGameHUD Open(SceneObject root, CellSkin theme = CellSkin.Classic, Action<BoardStage>? change = null)
    {
        var board = BoardStage.Middle(root, theme);
        change?.Invoke(board);
        var view = root.World.Templates.Get(WindowNames.UIGameHUD)!.Instantiate<UIGameHUD>(root);
        Seat(view.Panels);
        view.Ping.Follow(new Regions());
        return view;
    }

    /// <summary>
    /// Gives the ping display one fixed region and value, so the picture does not depend on a
    /// network. The current code must equal the code in the list for the two to be matched.
    /// UpdatePings never calls `measured`, so the value stays at 48.
    /// </summary>
    sealed class Regions : IPvpRegionSettingService
    {
        public string CurrentRegionCode => "eu";

        public IReadOnlyList<RoomRegion> GetPings() => [new("eu", 48)];

        public void UpdatePings(Action<IReadOnlyList<RoomRegion>> measured) { }
    }

    [Showcase("ingame-hud")]
    static void Turn(SceneObject root)
    {
        Open(root);
        DiceShows.Add(root);
    }

    [Showcase("ingame-hud-fantasy")]
    static void Fantasy(SceneObject root)
    {
        var view = Open(root, CellSkin.Fantasy);
        view.ShowDouble(true);
        view.SetZoomed(true);
        view.Panels[1].ActivateBankruptIndicator(true);
    }

    [Showcase("ingame-pause")]
    static void Pause(SceneObject root)
    {
        Open(root);
        Seat(root.World.Templates.Get(WindowNames.UIGamePause)!.Instantiate<UIGamePause>(root).Panels);
    }

    /// <summary>What a player reads who is out while the others play on.</summary>
    [Showcase("ingame-out", At = [5])]
    static void Out(SceneObject root)
    {
        var board = new WatchedMatch(root.World, CellSkin.Classic).WithPerson().WithWindows().Start().Board;
        var self = board.PlayersHolder.SelfPlayer!;
        (self.CitiesBuilt, self.HotelsBuilt) = (6, 1);
        // He leaves by his own decision, so there is no landlord. His building counts are assigned
        // beforehand, so that they are in place for whatever the bankruptcy brings up.
        board.SetPlayerBankrupt(self, selfDecision: true, landlord: null);
    }
}
