/*
 * Shows one of three sums of a cell, as the tab says: its price, its rent, or the extra rent for a
 * further one. Show reads everything from Cell and decides whether the sliders, the gift tiles and
 * the magnifying glass are there, while ShowTotal redraws just the figure at the bottom. Price and
 * rent stand in the first entry of LevelSettingsArray and the gift in the first of
 * CellControlBonusArray; both are looked up at each use, so nothing here goes stale after a write.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a resort or wonder costs and brings, and by how much more for each further one. A wonder has a gift to choose, too.</summary>
public sealed class EditCellDataResort : BaseEditCellData
{
    const int Price = 0,
        Rent = 1,
        Bonus = 2,
        MostBonus = 20;

    /// <summary>Of the extra rent.</summary>
    const float Step = .1f;

    readonly List<TileButton> _gifts = [];
    Surface _picture = null!;
    Text _story = null!;
    SceneObject _choice = null!;
    SumSliders _sum = null!;
    NumberSlider _bonus = null!;
    Sum _total = null!;
    TileButton _look = null!;

    /// <summary>Kinds of wonders.</summary>
    public IReadOnlyList<ObeliskData> Obelisks { get; init; } = [];

    /// <summary>The maker wants to see a wonder from near.</summary>
    public event Action<ObeliskData>? LookedAt;

    /// <summary>
    /// There must be at least one entry, or this throws. As it's read anew each time, it's right
    /// again as soon as a slider has replaced the array.
    /// </summary>
    LevelSetting Level => Cell.LevelSettingsArray[0];

    /// <summary>
    /// Found by the type of the first bonus alone. Null for a resort, for a wonder without a bonus,
    /// and for a bonus that none of the Obelisks has.
    /// </summary>
    ObeliskData? Gift =>
        Cell is { CellType: CellType.Obelisk, CellControlBonusArray: [var bonus, ..] }
            ? Obelisks.FirstOrDefault(kind => kind.CellControlBonus.BonusType == bonus.BonusType)
            : null;

    protected override void Load() => Show();

    void Show()
    {
        bool isBonus = ShownSum == Bonus,
            isWonder = Cell.CellType == CellType.Obelisk;
        _sum.Object.Active = !isBonus;
        _bonus.Object.Active = isBonus;
        _choice.Active = isBonus && isWonder;
        // The button is there only while there is a gift, which is why its click handler can take
        // Gift as not null.
        _look.Object.Active = Gift != null && !isBonus;
        // The multiplier starts at 1 and the slider at 0, in tenths: 1.5 stands at 5 and is
        // written as 50 percent. MostBonus therefore means a multiplier of 3.
        if (isBonus)
            _bonus.Show(
                Locales.GameUI.EditorSettingsTxtRentBonus,
                0,
                MostBonus,
                (Cell.RentControlBonusMultiplier - 1) / Step,
                static steps => "+" + Formatter.FormatPercent(steps * 10)
            );
        else
            _sum.Show(ShownSum == Price ? Level.Price : (int)Level.Rent);
        _picture.Look =
            Gift == null
                ? PlotPictures.PlotOf(World, Cell, 0)
                : new PlotLook(SuitLook.Of(Cell.SuitId), Glaze.Shell, null, .9f, Picture.Named(Gift.ObeliskIconPath).Load(World));
        _total.Label.Say(
            ShownSum switch
            {
                Price => Locales.GameUI.EditorCityCellBuyTab,
                Rent => Locales.GameUI.EditorCityCellRentTab,
                _ => (LocaleKey)"editor_cell_next_resort",
            }
        );
        _story.Say(Gift?.DescriptionLocaleKey ?? SpecialCells.DescribeResorts(Map.RulesConfig));
        // Tiles and wonders are paired by position, so _gifts must keep the order of Obelisks.
        // Without a gift, no tile is chosen.
        foreach (var (tile, kind) in _gifts.Zip(Obelisks))
            tile.Chosen = kind == Gift;
        ShowTotal();
    }

    /// <summary>
    /// Casts cut off fractions. A rent of 1000 at a multiplier of 1.5 gives 500 on the bonus tab.
    /// </summary>
    void ShowTotal() =>
        _total.Value.Content = Formatter.FormatInt(
            ShownSum switch
            {
                Price => Level.Price,
                Rent => (int)Level.Rent,
                // What the second one adds to the rent of both.
                _ => (int)(Level.Rent * (Cell.RentControlBonusMultiplier - 1)),
            }
        );

    public override void Build()
    {
        Sums = Kit.Tabs(
                Object,
                Locales.GameUI.EditorCityCellBuyTab,
                Locales.GameUI.EditorCityCellRentTab,
                Locales.GameUI.EditorCellBonusTab
            )
            .Place(0, 0, Width, 68);
        Sums.Changed.Add(_ => Show());
        _picture = Kit.Surface(Object, null!).Place(0, 88, Width, 240);
        _look = Kit.IconButton(_picture.Object, Glaze.Shell, Symbol.MagnifyingGlassPlusBold, 64).At(1, 0, -14, 14);
        _look.Clicked.Add(() => LookedAt.Raise(World, Gift!));
        _story = Kit.Text(Object, TextStyle.Small with { Size = 22, Color = Ink.Text, Wraps = true })
            .Aligned(Alignment.Center)
            .Place(10, 338, Width - 20, 84);
        AddChoice();
        _sum = SumSliders.Add(Object).Place(0, 456);
        _sum.Changed.Add(value =>
            Write(() =>
            {
                // A new first entry goes before the others, which stay as they are. The half that
                // isn't being set is taken from the old entry, so a new price keeps the rent and a
                // new rent the price. This slider is hidden on the bonus tab, so whatever isn't
                // Price here is Rent.
                Cell.LevelSettingsArray =
                [
                    ShownSum == Price ? new LevelSetting(value, Level.Rent) : new LevelSetting(Level.Price, value),
                    .. Cell.LevelSettingsArray.Skip(1),
                ];
                ShowTotal();
            })
        );
        _bonus = NumberSlider.Add(Object).Place(0, 592);
        _bonus.Changed.Add(steps =>
            Write(() =>
            {
                // Undoes the sum in Show: 5 steps give 1.5, and none give 1, which is no extra
                // rent.
                Cell.RentControlBonusMultiplier = 1 + steps * Step;
                ShowTotal();
            })
        );
        _total = Kit.Sum(Object, Symbol.CoinsFill, Glaze.Sea.Base, default, default).Place(0, 666, Width, 88);
    }

    /// <summary>As the game's own board calls the cell with that gift: shorter than in its story.</summary>
    LocaleKey NameOf(ObeliskData kind) =>
        World
            .Assets.Load<MapConfig>("match/maps/FantasyMap")!
            .AllCells.FirstOrDefault(cell =>
                cell.CellData.CellControlBonusArray.Any(bonus => bonus.BonusType == kind.CellControlBonus.BonusType)
            )
            ?.CellNameLocalizationKey
        ?? Cell.CellNameLocalizationKey;

    void AddChoice()
    {
        _choice = Object.AddRect("Gifts");
        _choice.Rect.Place(0, 440, Width, 132);
        // With 8 added, the last tile ends right at Width. Max keeps out a division by zero when
        // there are no wonders to offer.
        float width = (Width + 8) / Math.Max(1, Obelisks.Count);
        foreach (var (i, kind) in Obelisks.Index())
        {
            var tile = Kit.Tile(_choice, Glaze.Shell).Place(i * width, 0, width - 8, 132);
            tile.ChosenGlaze = Glaze.Sea;
            Kit.Art(tile.Face, Picture.Named(kind.ObeliskIconPath), 64).At(.5f, 0, 0, 8);
            var name = Kit.Text(tile.Face, TextStyle.Strong with { Size = 18, Wraps = true }, kind.NameLocaleKey).Aligned(Alignment.Center);
            name.Place(2, 74, width - 12, 48);
            name.LineSpacing = .9f;
            tile.Skin.Dress(glaze => name.On(glaze));
            tile.Clicked.Add(() =>
                Write(
                    () =>
                    {
                        // Takes the place of whatever bonuses the cell had, so that Gift, which
                        // looks at the first, finds this kind.
                        Cell.CellControlBonusArray = [kind.CellControlBonus];
                        // When no cell of the board that NameOf searches gives this bonus, it
                        // returns the name that the cell has already.
                        Cell.CellNameLocalizationKey = NameOf(kind);
                        // Must follow both writes: picture, story and chosen tile are all drawn
                        // from the gift that the cell has now.
                        Show();
                    },
                    changesLook: true
                )
            );
            // To read of it before one chooses.
            var look = Kit.IconButton(_choice, Glaze.Shell, Symbol.MagnifyingGlassPlusBold, 40).Place((i + 1) * width - 42, -12, 40, 40);
            look.Skin.Edge = Edge.Small;
            look.Clicked.Add(() => LookedAt.Raise(World, kind));
            _gifts.Add(tile);
        }
    }
}
