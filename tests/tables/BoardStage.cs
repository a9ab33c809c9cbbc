/*
 * Builds the view of a board from a theme's assets and sets its state directly, with no turns
 * played. The constructor loads the theme's background, the map and its view; from then on Own
 * dresses a cell, and Seat brings in a player's pawn and money. Middle and End are ready scenes
 * made of such calls on a new stage. Seats must be filled in order from 0, since a seat's number
 * is also the index of its pawn in Pawns.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>A board with nobody playing on it, to be put into any state.</summary>
public sealed class BoardStage
{
    readonly BuildingFactory _buildings;

    public BoardStage(SceneObject root, CellSkin theme)
    {
        World = root.World;
        root.Get<Canvas>()!.Layer = DrawingLayers.UI;
        World.Drawing.SetLayers(DrawingLayers.All);
        BoardPictures.AddTo(World);
        World.Templates.AddFrom(typeof(BoardPictures).Assembly);
        var context = new Context(World);
        context.AddSingle<IResourceManager>(() => new ResourceManager(World));
        _buildings = new BuildingFactory(context, World.Assets.Load<BuildingsDecorationsConfig>("BuildingsDecorations")!);
        Theme = theme;
        Location = World.Assets.Load<Template>(FieldOf(theme))!.Instantiate(World).Get<LocationBackground>()!;
        Timeline = Location.Object.Add<Timeline>();
        context.AddSingle<ICellViewCompositeProvider>(() => World.Assets.Load<CellsConfigsCatalog>("CellsCatalog")!);
        // Build reads Theme and _buildings when it's called back, so both have to be set before
        // the map view gets to use this factory.
        var factory = new CellViewFactory(context, Build);
        MapView = new MapView(factory, Timeline);
        Map = new Map(World.Assets.Load<MapConfig>($"match/maps/{theme}Map")!);
        MapView.Initialize(
            Map,
            new CameraService(World, World.Assets.Load<CameraConfig>("CameraConfig")!),
            Location.LocationParent.Transform.Object
        );
    }

    public World World { get; }
    public CellSkin Theme { get; }
    public LocationBackground Location { get; }
    public Timeline Timeline { get; }
    public MapView MapView { get; }
    public Map Map { get; }
    public List<ICharacterView> Pawns { get; } = [];

    /// <summary>
    /// The cast throws if the map view holds another kind of view for that cell.
    /// </summary>
    public CellView this[int cell] => (CellView)MapView.GetCellViewById(cell);

    /// <summary>A match of four after some rounds.</summary>
    public static BoardStage Middle(SceneObject root, CellSkin theme)
    {
        const PlayerColor Blue = PlayerColor.Blue,
            Green = PlayerColor.Green,
            Red = PlayerColor.Red,
            Yellow = PlayerColor.Yellow;
        var board = new BoardStage(root, theme);
        (int, PlayerColor, int, int)[] owned =
        [
            (1, Blue, 4, 96_000),
            (2, Blue, 2, 24_000),
            (4, Green, 0, 50_000),
            (5, Red, 1, 18_000),
            (7, Yellow, 0, 6_000),
            (9, Green, 2, 62_000),
            (10, Green, 3, 140_000),
            (13, Blue, 1, 38_000),
            (15, Red, 2, 88_000),
            (17, Yellow, 4, 420_000),
            (18, Yellow, 3, 210_000),
            (20, Yellow, 0, 100_000),
            (21, Blue, 0, 22_000),
            (23, Green, 1, 70_000),
            (25, Red, 1, 74_000),
            (26, Red, 4, 610_000),
            (27, Blue, 0, 50_000),
            (29, Yellow, 2, 180_000),
            (31, Red, 1, 120_000),
        ];
        foreach (var (cell, owner, level, rent) in owned)
            board.Own(cell, owner, level, rent);
        (string, PlayerColor, int, int, uint, BoardDecorationMoney)[] players =
        [
            ("panda", Blue, 4, 0, 2_450_000, BoardDecorationMoney.DollarBills),
            ("frog", Green, 12, 0, 1_180_500, BoardDecorationMoney.FantasyCoins),
            ("bear", Red, 19, 0, 864_000, BoardDecorationMoney.WonderlandCards),
            ("tiger-face", Yellow, 30, 0, 9_020_000, BoardDecorationMoney.AncientTales),
        ];
        // The index is the seat, in step with the pawn's index in Pawns: the panda gets 0, the
        // tiger-face 3.
        for (int i = 0; i < players.Length; i++)
        {
            var (figure, color, cell, place, money, look) = players[i];
            board.Seat(i, figure, color, cell, place, money, look);
        }
        return board;
    }

    /// <summary>Two are left. Nearly everything is built, and all that can be celebrated is.</summary>
    public static BoardStage End(SceneObject root, CellSkin theme)
    {
        const PlayerColor Sky = PlayerColor.Blue2,
            Rose = PlayerColor.Red2;
        var board = new BoardStage(root, theme);
        int[] rents = [1_200_000, 980_000, 2_400_000, 3_600_000, 750_000];
        foreach (var cell in board.Map.GetAllCells().Where(cell => cell.IsBuilding()))
        {
            // Sky gets the cells below 8, those above 24 and the multiples of 5 between them, Rose
            // the rest: 10 is Sky's, 9 is Rose's.
            var owner = cell.Id is < 8 or > 24 || cell.Id % 5 == 0 ? Sky : Rose;
            int levels = cell.CellData.LevelSettingsArray.Count;
            // The cap keeps the level within the cell's own settings. With five of them, cell 9
            // gets level 2, cell 10 level 3 and cell 17 level 4. Cell 17 takes the rent at index
            // 2, which is 2_400_000.
            board.Own(cell.Id, owner, Math.Min(levels - 1, 2 + cell.Id % 3), rents[cell.Id % 5]);
        }
        // By the rule above, 17 and 18 go to Rose and the others here to Sky. Whoever changes that
        // rule must check this list too, or a monopoly may show two colours.
        foreach (int cell in (int[])[1, 2, 5, 6, 7, 17, 18, 25, 26])
        {
            board[cell].HandleMonopolyChanged(true);
            board[cell].HandleCurrentRentChanged(Formatter.MoneyToShortString(rents[cell % 5]), 2);
        }
        board[18].HandleTournamentChanged(true);
        // Has to come after the loop, which has already sent 3_600_000 and 2 for this cell.
        board[18].HandleCurrentRentChanged(Formatter.MoneyToShortString(7_200_000), 4);
        board[9].HandleFestivalChanged(true);
        board[9].HandleCurrentRentChanged(Formatter.MoneyToShortString(1_500_000), 2);
        board.Seat(0, "unicorn", Sky, 16, 0, 18_400_000, BoardDecorationMoney.WonderlandCards);
        board.Seat(1, "penguin", Rose, 26, 0, 640_000, BoardDecorationMoney.DollarBills);
        board.Pawns[0].LoopVictoryAnimation();
        return board;
    }

    /// <summary>Gives a cell to somebody, as it stands after some turns.</summary>
    public void Own(int cell, PlayerColor owner, int level, int rent)
    {
        // The cell must have a building view, which is why End asks for IsBuilding first; Middle's
        // list is written by hand and has to keep to that.
        var view = this[cell];
        view.SetOwner(owner);
        view.HandleCurrentRentChanged(Formatter.MoneyToShortString(rent), 1);
        view.BuildingView!.PlayerColor = owner;
        view.BuildingView.SetLevel(level);
    }

    /// <summary>Puts a player's pawn on its cell and his money on his pier.</summary>
    void Seat(int seat, string figure, PlayerColor color, int cell, int place, uint money, BoardDecorationMoney look)
    {
        // The pawn goes to the end of the list, but Place looks it up by seat. Filling seat 1
        // first would leave one pawn at index 0, and Place would throw.
        Pawns.Add(AddPawn(figure, color));
        Place(seat, cell, place);
        var pile = World.Templates.Get("Money_" + look)!.Instantiate<GafMoneyInventory>(Location.GetPlayerInventoryContainer(seat)!.Object);
        pile.SetOwner(color);
        pile.SetMoneyAmount(money);
    }

    /// <param name="place">On the cell, from 0.</param>
    public void Place(int player, int cell, int place = 0)
    {
        // The place indexes both the points and the orders of the cell, so it must exist in each.
        // Position, sorting order and direction all come from the cell and have to change
        // together.
        var (pawn, view) = (Pawns[player], this[cell]);
        pawn.Move(view.GetCharacterPoints()[place], 0);
        pawn.SortingOrder = view.GetCharacterOrders()[place];
        pawn.LookDirection(view.LookDirection);
    }

    public ICharacterView AddPawn(string figure, PlayerColor color)
    {
        // A figure's template is registered at its first use and found again for later pawns. The
        // new pawn isn't put into Pawns here: Seat does that, and Place can't reach it otherwise.
        if (World.Templates.Get(figure) == null)
            Mercavia.Pawns.Add(World, figure, figure);
        var pawn = World.Templates.Get(figure)!.Instantiate<ICharacterView>(Location.CharactersParent.Transform.Object);
        pawn.Setup(color, isUi: false);
        return pawn;
    }

    /// <summary>
    /// Themes other than Classic and Fantasy share background 3, so a new one loads that until it
    /// has a case here.
    /// </summary>
    static string FieldOf(CellSkin theme) =>
        $"SteamItems/Background/Skin01/Background0{(theme switch { CellSkin.Classic => 1, CellSkin.Fantasy => 9, _ => 3 })}/Field";

    /// <summary>
    /// The cell view factory calls this. A decoration type that the theme's style doesn't know
    /// gives null, so a cell may well have no building.
    /// </summary>
    IBuildingView? Build(Cell cell, int order)
    {
        var style = World.Assets.Load<BuildingsConfig>($"Buildings_{Theme}")!;
        return style.TryGetBuildingData(cell.CellData.DecorationType, out var data)
            ? _buildings.CreateBuilding(cell.CellData, data, style.BuildingsType, order)
            : null;
    }
}
