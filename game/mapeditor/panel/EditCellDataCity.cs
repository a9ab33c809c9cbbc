/*
 * Keeps one set of controls and fills it anew for each cell. Build makes the tiles, the picture
 * and both sliders once, Load fits the tiles to the levels that the cell has, and Show redraws
 * everything for the tab and level that are chosen. ShowSums redraws just the figures, which is
 * enough once a slider has moved. What the sliders set goes through Write into _city or Cell, and
 * the figures are then read back from there.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What each level of a city or room costs and adds to its rent, and what others pay to take it over.</summary>
public sealed class EditCellDataCity : BaseEditCellData
{
    const int Price = 0,
        Rent = 1,
        Repurchase = 2,
        MostLevels = 5;

    /// <summary>Of the multiplier to which others buy a city out.</summary>
    const float Step = .25f;

    const string NoPrice = "–";

    readonly List<(TileButton Tile, Text Name, Text Sum)> _levels = [];
    Surface _picture = null!;
    Text _levelName = null!;
    SumSliders _sum = null!;
    NumberSlider _buyout = null!;
    Sum _total = null!;
    CityLevels _city = null!;
    int _level;

    protected override void Load()
    {
        _city = new CityLevels(Cell);
        // _level still holds what was chosen on the cell before. If that was 4 and this one has 3
        // levels, it falls to 2; otherwise Show would ask for a level that isn't there.
        _level = Math.Min(_level, _city.Count - 1);
        // Each tile is 8 narrower than its share, so adding 8 first lets the last one end right at
        // Width: n * width - 8 = Width.
        float width = (Width + 8) / _city.Count;
        foreach (var (i, (tile, name, sum)) in _levels.Index())
        {
            tile.Object.Active = i < _city.Count;
            tile.Place(i * width, 344, width - 8, 92);
            if (tile.Object.Active)
                name.Say(NameOf(i));
            name.Fill(4, 12, 4, 54);
            sum.Fill(4, 38, 4, 18);
        }
        Show();
    }

    Phrase NameOf(int level) => CellNameUtil.GetLevelNameKey(Cell, level);

    /// <summary>
    /// The cast cuts off fractions: a price of 150 at ×1.25 gives 187.
    /// </summary>
    int Value(int level) =>
        ShownSum switch
        {
            Rent => _city.GetRent(level),
            Repurchase => (int)(_city.GetPrice(level) * Cell.RepurchaseMultiplier),
            _ => _city.GetPrice(level),
        };

    void Show()
    {
        bool isBuyout = ShownSum == Repurchase;
        (_sum.Object.Active, _buyout.Object.Active) = (!isBuyout, isBuyout);
        // The slider counts quarters, so 4 to 40 mean ×1 to ×10, and a multiplier of 1.5 stands at
        // 6.
        if (isBuyout)
            _buyout.Show(Locales.GameUI.EditorSettingsTxtRepurchaseCost, 4, 40, Cell.RepurchaseMultiplier / Step, steps =>
                $"×{Formatter.FormatDouble(steps * Step)}"
            );
        else
            _sum.Show(Value(_level));
        _levelName.Say(NameOf(_level));
        _levelName.Toned(SuitLook.Of(Cell.SuitId).Text);
        _picture.Look = PlotPictures.PlotOf(World, Cell, _level);
        ShowSums();
    }

    void ShowSums()
    {
        int[] values = [.. Enumerable.Range(0, _city.Count).Select(Value)];
        foreach (var (i, value) in values.Index())
        {
            var (tile, name, sum) = _levels[i];
            sum.Say(IsForSale(i) ? Formatter.MoneyToString(value, 3) : NoPrice);
            tile.Chosen = i == _level;
            name.On(tile.Chosen ? Glaze.Sea : Glaze.Shell);
            sum.On(tile.Chosen ? Glaze.Sea : Glaze.Shell);
        }
        // Adds up all levels to the chosen one: 100, 50 and 50 with _level at 1 give 150.
        _total.Value.Content = IsForSale(_level) ? Formatter.FormatInt(values.Take(_level + 1).Sum()) : NoPrice;
    }

    /// <summary>Nobody buys out who has built all there is.</summary>
    bool IsForSale(int level) => ShownSum != Repurchase || level < _city.Count - 1;

    public override void Build()
    {
        Sums = Kit.Tabs(
                Object,
                Locales.GameUI.EditorCityCellBuyTab,
                Locales.GameUI.EditorCityCellRentTab,
                Locales.GameUI.EditorCityCellRepurchaseTab
            )
            .Place(0, 0, Width, 68);
        Sums.Changed.Add(_ => Show());
        _picture = Kit.Surface(Object, null!).Place(0, 88, Width, 240);
        _levelName = Kit.Heading(_picture.Object).Place(22, 14, 240, 46);
        for (int i = 0; i < MostLevels; i++)
        {
            var tile = Kit.Tile(Object, Glaze.Shell);
            tile.ChosenGlaze = Glaze.Sea;
            _levels.Add(
                (
                    tile,
                    Kit.Text(tile.Face, TextStyle.Tiny).Aligned(Alignment.Center),
                    Kit.Text(tile.Face, TextStyle.Strong with { Weight = Weight.Black }).Aligned(Alignment.Center)
                )
            );
            // The handler needs a copy of its own: i is one variable for the whole loop and would
            // stand at MostLevels by the time of a click.
            int level = i;
            tile.Clicked.Add(() =>
            {
                _level = level;
                Show();
            });
        }
        _sum = SumSliders.Add(Object).Place(0, 456);
        _sum.Changed.Add(value =>
            Write(() =>
            {
                if (ShownSum == Rent)
                    _city.SetRent(_level, value);
                else
                    _city.SetPrice(_level, value);
                // Spreads what the city now returns over the digits again. SumSliders moves them
                // silently here, so this doesn't come back as another change.
                _sum.Show(Value(_level));
                ShowSums();
            })
        );
        _buyout = NumberSlider.Add(Object).Place(0, 456);
        _buyout.Changed.Add(steps =>
            Write(() =>
            {
                Cell.RepurchaseMultiplier = steps * Step;
                ShowSums();
            })
        );
        _total = Kit.Sum(Object, Symbol.CoinsFill, Glaze.Sea.Base, Locales.GameUI.EditorCityCellTotalCost, default)
            .Place(0, 666, Width, 88);
    }
}
