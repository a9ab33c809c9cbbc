using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>The lobby for bets as a player finds it, without anybody who would answer.</summary>
static class LobbyShows
{
    static readonly (string Name, string Pawn, string Chips, int Wins)[] Others =
    [
        ("Sunniva", "character_01_02", "184 500", 12),
        ("Captain Kiko", "character_01_03", "9 400", 3),
    ];

    /// <summary>A table of his own: stake, rules, and what others play meanwhile.</summary>
    [Showcase("lobby-bet-new", At = [1])]
    static void New(SceneObject root)
    {
        var view = Open(root, out _);
        Add<ReturnPanelView>(ReturnPanelView.Name, view.ReturnPanelPlaceholder);
        var tables = Add<ExistingRoomsView>(ExistingRoomsView.Name, view.ExistingRoomsPlaceholder);
        tables.SetRowCount(10);
        tables.ShowEmpty(false);
        foreach (var (i, bet) in new[] { 100_000, 50_000, 25_000 }.Index())
            tables
                .Rows[i]
                .Initialize(
                    new Room($"{i}", i + 1, 4, new GameModeSettings { BetValue = bet, ModeTwoWithTwo = i == 1 }.ToTable()),
                    static _ => { }
                );
        tables.Rows[1].Select(true);
    }

    /// <summary>Two have come, and the match is near.</summary>
    [Showcase("lobby-bet-countdown", At = [1])]
    static void Countdown(SceneObject root)
    {
        var view = Open(root, out var stage);
        view.ExistingRoomsPlaceholder.Active = false;
        view.ShowSelectPawnButtons(false);
        view.ShowCountdown(true, 7);
        view.PlayButtonPanelPlaceholder.GetInChildren<PlayButtonPanelView>()!.SetPlayButtonText(Locales.GameUI.GuiBtnCancel, isQuiet: true);
        var players = Add<PlayersPanelView>(PlayersPanelView.Name, view.PlayersPanelPlaceholder);
        foreach (var (i, (name, pawn, chips, wins)) in Others.Index())
        {
            var color = i == 0 ? PlayerColor.Yellow : PlayerColor.Green;
            players
                .Panels[i]
                .Show(
                    new RoomPlayerInfo
                    {
                        NickName = name,
                        IconId = pawn,
                        Chips = chips,
                        WinCount = $"{wins}",
                    },
                    color,
                    () => stage.Context.Get<ICharactersViewProvider>()!.CreateUiCharacterView(pawn, color, UISource.None)
                );
        }
    }

    static SoloLobbyView Open(SceneObject root, out Stage stage)
    {
        Kit.Sea(root);
        stage = new Stage(root).Serve();
        var context = stage.Context;
        var view = root.World.Templates.Get(nameof(SoloLobbyView))!.Instantiate<SoloLobbyView>(root);
        view.ShowPlayer("Marina", "character_01_01", PlayerColor.Blue, () =>
            context.Get<ICharactersViewProvider>()!.CreateUiCharacterView("character_01_01", PlayerColor.Blue, UISource.None)
        );
        var bets = Add<SoloBetPanelView>(SoloBetPanelView.Name, view.BetGroupPlaceholder);
        bets.SetBets(root.World.Assets.Load<BetValuesConfig>("Configs/BetValuesConfig")!.GetBetValuesArray(BetMode.LobbySolo));
        foreach (var button in bets.ButtonsArray)
            button.Enable(button.Id < 8, true);
        bets.ButtonsArray[5].SelectWithoutEvent();
        bets.ButtonsArray[5].SetPlayersCount(3);
        bets.SetMaxBet(100_000);
        bets.SetAwaitingPlayers(23);
        Add<GameModePanelView>(GameModePanelView.Name, view.GameModePanelPlaceholder).SetTimeButtonState(true);
        Add<PlayButtonPanelView>(PlayButtonPanelView.Name, view.PlayButtonPanelPlaceholder);
        return view;
    }

    static T Add<T>(string template, SceneObject place)
        where T : ScreenElementView => place.World.Templates.Get(template)!.Instantiate<T>(place);
}
