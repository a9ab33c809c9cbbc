/*
 * Builds the main menu's scene once, before the controller touches it. The static template method
 * makes the view and then calls the steps for the town, the games on the right, the places along
 * the lower edge and the plate of small buttons at the top. Every button made on the way is filed
 * in _buttons under its event source, and binding, hiding and badges later find it there. The grid
 * has to exist before the games, the places and the offer, which are its children, while the town
 * and the online plate hang on the view's own object. Parts that depend on data start hidden.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIMainMenu
{
    /// <summary>
    /// TownSize scales the town and, in AddPawn, the places and sizes of the figures too; with
    /// different factors the figures would drift off their spots. Half is (592 - 20) / 2 = 286, so
    /// two tiles and the Gap between them fill GamesWidth exactly.
    /// </summary>
    const float TownSize = 1.16f,
        GamesWidth = 592,
        Half = (GamesWidth - 20) / 2,
        Gap = 20,
        /// <summary>Of the town, the name over it and the places below it.</summary>
        Middle = -308,
        PlacesWidth = 1248,
        PlaceHeight = 98;

    /// <summary>
    /// The controller passes the same window name to CreateView, so the two must agree.
    /// </summary>
    [Template(WindowNames.UIMainMenuMobile)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIMainMenu>();
        root.Add<Entrance>();
        // Whoever comes home stands at the button by which he left.
        root.Add(new NavigationMap { SaveLastSelectedElement = true });
        view.AddTown();
        view._grid = root.AddRect("Grid");
        view._grid.Rect.Fill();
        view.AddGames();
        view.AddPlaces();
        view.AddCommunity();
        // The controller calls Follow on the offer straight after creating the view, so it must be
        // set before this method ends.
        view.Offer = OfferButtonView.Add(view._grid, side: 0, y: 150);
    }

    void AddTown()
    {
        // The object is kept because AddPawn puts the figures into it later.
        _town = Kit.Surface(Object, new TownLook()).At(.5f, .5f, Middle, -22, TownLook.Width * TownSize, TownLook.Height * TownSize).Object;
        WordMark.Make(Object).At(.5f, .5f, Middle, -344);
        Kit.Art(Object, Emoji.Sailboat, 84).At(.5f, .5f, 196, 210);
    }

    /// <summary>
    /// Files the button and gives it back, so that a caller can go on sizing or placing it. A
    /// second button under the same source would replace the first in the table and leave it on the
    /// screen unbound.
    /// </summary>
    TileButton Add(EventSource control, TileButton button) => _buttons[control] = button;

    void AddGames()
    {
        var games = _grid.AddRect("Games");
        // The height is the sum of the column: rows of 290, 204, 196 and 166 make 856, and three
        // gaps of 20 bring it to 916. Change a row's height and this number has to follow.
        games.Rect.At(1, 1, -28, -28, GamesWidth, 916);
        var column = games.Add<ColumnLayout>();
        (column.Alignment, column.Spacing) = (Alignment.LowerRight, Gap);
        // The lowest line of the first banner names the first stake of the fast launch mode. The
        // config must exist and hold at least one value, and the price is formatted only once,
        // while the menu is built.
        int stake = World.Assets.Load<BetValuesConfig>("Configs/BetValuesConfig")!.GetBetValuesArray(BetMode.FastLaunch)[0];
        var price = Locales.GameUI.MainmenuTxtSoloStake(Formatter.FormatInt(stake));
        Add(EventSource.WndMainMenuNewSoloGameBtn, Kit.Banner(games, Glaze.Sun, Emoji.GameDie, Locales.GameUI.MainmenuBtnPlayBet, price))
            .Sized(GamesWidth, 290);
        var row = games.AddRect("Teams and leagues");
        // One of them alone is as wide as both.
        var line = row.Add<RowLayout>().Sized(GamesWidth, 204);
        (line.Spacing, line.StretchesWidth) = (Gap, true);
        Add(
                EventSource.WndMainMenuNewTeamGameBtn,
                AddMode(row, Glaze.Sea, Emoji.Handshake, Locales.GameUI.CreateroomTxt2X2, (LocaleKey)"mainmenu_txt_team_line")
            )
            .Sized(Half, 204);
        Add(
                EventSource.LeaguesPlayButton,
                AddMode(row, Glaze.Iris, Emoji.Trophy, Locales.GameUI.LeaguesTxtHeader, (LocaleKey)"mainmenu_txt_league_line")
            )
            .Sized(Half, 204);
        AddTournament(games);

        // A panel and not a tile, because it holds two separate actions: opening a table and
        // joining one by its number.
        var table = Kit.Panel(games).Sized(GamesWidth, 166).Object;
        Kit.Text(table, TextStyle.Strong, Locales.GameUI.MainmenuBtnPlayNobet).Place(28, 18, GamesWidth - 56, 36);
        Add(
            EventSource.WndMainMenuNewPrivateTableBtn,
            Kit.Button(table, Glaze.Leaf, Locales.GameUI.MainmenuTabNewTable, Symbol.PlusBold).Place(24, 68, 206, 66)
        );
        // Keeps the input, since RoomToJoinId reads its text when the join button is pressed. The
        // field starts at 240, ten after the button's end at 24 + 206, and ends at 568, leaving
        // the same margin of 24 as on the left.
        _roomToJoin = UIGameWithoutBet.Add(table).Place(240, 68, 328, 66);
        Add(EventSource.WndMainMenuJoinPrivateTableBtn, _roomToJoin.JoinRoomButton);
    }

    /// <summary>A way to play besides the first one: its name above, below it what it is about, art in the lower corner.</summary>
    static TileButton AddMode(SceneObject parent, Glaze glaze, Picture art, Phrase name, Phrase line)
    {
        var tile = Kit.Tile(parent, glaze);
        (tile.Skin.Radius, tile.Skin.Edge, tile.Skin.Ornament) = (Radius.Panel, Edge.Large, .09f);
        // The glow lies over the tile's face, so it must let presses through to the tile.
        Kit.Surface(tile.Face, new GlowLook(SKColors.White.Faint(.38f))).At(1, 1, 22, 30, 180, 180).TakesHits = false;
        Kit.Art(tile.Face, art, 116).At(1, 1, -14, -6);
        // AddTournament takes the first text of such a tile for its title, so the name has to be
        // added before the line below it.
        Kit.Heading(tile.Face, name).On(glaze).Aligned(Alignment.UpperLeft).Fill(24, 18, 24, 0);
        var about = Kit.Text(tile.Face, TextStyle.Label with { Wraps = true }, line).On(glaze);
        // The right margin of 136 keeps the words off the art, which is 116 wide and set 14 in,
        // and so takes 130.
        about.Aligned(Alignment.UpperLeft).Fill(24, 66, 136, 12);
        return tile;
    }

    /// <summary>Three quays before the town: where one buys, what waits for the player, and what the world has to show.</summary>
    void AddPlaces()
    {
        var quays = _grid.AddRect("Places");
        // Room for two lines of places, the space between them and the padding above and below, as
        // AddQuay sets them.
        quays.Rect.At(.5f, 1, Middle, -28, PlacesWidth, 2 * PlaceHeight + 3 * Space.Small);
        var row = quays.Add<RowLayout>();
        (row.Spacing, row.StretchesWidth, row.StretchesHeight) = (Gap, true, true);
        AddQuay(
            quays,
            (EventSource.WndMainMenuShopBtn, Locales.GameUI.MainmenuBtnStore, Emoji.ShoppingBags),
            (EventSource.WndStoreCinema, Locales.GameUI.StoreBtnCinema, Emoji.Popcorn),
            (EventSource.WndMainMenuGoldPassBtn, Locales.GameUI.GoldpassTxtHeader, Emoji.Crown),
            (EventSource.WndMainMenuInvestorPassBtn, Locales.GameUI.MainmenuBtnInvestorPass, Emoji.TopHat)
        );
        AddQuay(
            quays,
            (EventSource.WndMainMenuFortune, Locales.GameUI.FortuneRouletteTxtHeader, Wheels.Fortune),
            (EventSource.WndMainMenuCapitalistRoulette, Locales.GameUI.CapitalistRouletteTxtMainMenuButton, Wheels.Capitalist),
            (EventSource.WndPlayerProfileOpenInventoryBtn, Locales.GameUI.InventoryTxtHeader, Chests.Of(Glaze.Coral)),
            (EventSource.WndMainMenuNotificationsBtn, Locales.GameUI.NotificationsTxtHeader, Emoji.ClosedMailboxWithRaisedFlag)
        );
        AddQuay(
            quays,
            (EventSource.WndMainMenuHallOfFameBtn, Locales.GameUI.MainmenuBtnLeaderboards, Emoji.StPlaceMedal1),
            (EventSource.WndMainMenuMapEditor, Locales.GameUI.MainmenuBtnEditor, Emoji.WorldMap),
            (EventSource.WndMainMenuTutorialBtn, Locales.GameUI.MainmenuBtnTutorial, Emoji.GraduationCap),
            (EventSource.WndMainMenuRulesBtn, Locales.GameUI.MainmenuBtnRules, Emoji.Scroll)
        );
        // Looked up in the table, so this has to come after the quays are filled.
        var tutorial = _buttons[EventSource.WndMainMenuTutorialBtn];
        _tutorialPanelComplete = Kit.Tick(tutorial.Face, Glaze.Leaf).At(1, 0, -8, 8).Object;
        _tutorialPanelComplete.Active = false;
        var wheel = _buttons[EventSource.WndMainMenuFortune].Face;
        // AddPlace gives the tile a single art, so the first one found is the wheel.
        // UpdateRouletteState moves it from the middle to the left when the timer needs the room
        // beside it.
        _wheelArt = wheel.GetAllInChildren<Art>(alsoHidden: true).First();
        _wheelTimer = TimerView.Bare(wheel).Place(77, 18, 0, 36);
        (_wheelTimer.IsShort, _wheelTimer.Object.Active) = (true, false);
    }

    /// <summary>Places that belong together, in two lines. Where one is missing, its neighbour takes the room.</summary>
    void AddQuay(SceneObject quays, params ReadOnlySpan<(EventSource Control, Phrase Name, Picture Art)> places)
    {
        var quay = Kit.Surface(quays, new PlateLook(SKColors.White.Faint(.3f), Radius.Window, SKColors.White.Faint(.5f), 2.5f)).Object;
        var lines = quay.Add<ColumnLayout>();
        (lines.Spacing, lines.StretchesWidth, lines.Padding) = (Space.Small, true, new Padding(Space.Small));
        SceneObject line = null!;
        foreach (var (control, name, art) in places)
        {
            // Starts a line for the first place and whenever the current one holds half of them.
            // Four places give 4 / 2 = 2, so two lines of two. Keep the number even: three would
            // give 3 / 2 = 1, hence three lines, and AddPlaces leaves height for two.
            if (line == null || line.Children.Count == places.Length / 2)
            {
                line = quay.AddRect("Line");
                var row = line.Add<RowLayout>().Sized(0, PlaceHeight);
                (row.Spacing, row.StretchesWidth) = (Space.Small, true);
            }
            Add(control, AddPlace(line, art, name));
        }
    }

    /// <summary>A place to visit: its art stands out of the tile, over its name.</summary>
    static TileButton AddPlace(SceneObject line, Picture art, Phrase name)
    {
        var tile = Kit.Tile(line, Glaze.Shell).Sized(100, PlaceHeight);
        (tile.Skin.Edge, tile.Skin.Ornament) = (Edge.Button, .2f);
        // Raised by 14, the art of 78 ends at 64, just where the name's box begins at 62.
        Kit.Art(tile.Face, art, 78).At(.5f, 0, 0, -14);
        Kit.Text(tile.Face, TextStyle.Strong with { Size = 20 }, name).Aligned(Alignment.Center).Fill(8, 62, 8, 6);
        return tile;
    }

    void AddCommunity()
    {
        _online = Plates.Add(Object).At(.5f, 0, Middle, 32, 340, 64).Object;
        var row = _online.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Center, Space.Normal, new Padding(Space.Gutter, 0, Space.Gutter, 0));
        // The plate grows and shrinks with its parts, so the width of 340 above is only a start.
        _online.Add<SizeFitter>().FitsWidth = true;
        _playersOnline = Kit.Label(_online).Toned(SKColors.White);
        // The hint is handed over as a function, so its translation is looked up when asked for
        // and not while the menu is built.
        void AddSmall(EventSource control, Glaze glaze, Picture sign, string hint) =>
            Add(control, Kit.IconButton(_online, glaze, sign, 48)).Hinted(() => Localization.GetTranslation(hint));
        AddSmall(EventSource.WndMainMenuInviteToPlay, Glaze.Sun, Symbol.UserPlusBold, "lobby_btn_invite");
        AddSmall(EventSource.WndMainMenuSignInWithAppleButton, Glaze.Leaf, Symbol.LockSimpleFill, "window_sign_is_with_apple_txt_header");
        AddSmall(EventSource.WndMainMenuJoinUsButton, Glaze.Night, Symbol.UsersThreeFill, "options_btn_community");
        AddSmall(EventSource.WndAccountBtn, Glaze.Night, Symbol.UserFill, "options_txt_account_tab");
        // Only the label and the plate are hidden here; the four small buttons start active.
        // ShowPlate raises the plate as soon as one child is active, so the controller has to
        // decide on each of the four.
        _playersOnline.Object.Active = _online.Active = false;
    }
}
