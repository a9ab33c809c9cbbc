/*
 * Offers up to two values, depending on the type of the cell: a small number (the turns of a trap
 * or the percentage of a tax) and a sum of money. Load picks which of them are there and where
 * they're read from; SetNumber and SetSum write them back to the same settings. Both then call
 * ShowRule, as the rule is described from the cell and has to follow its new values.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What happens on a cell that nobody can buy, with its sums to set.</summary>
public sealed class EditCellDataSpecial : BaseEditCellData
{
    const int MostTurns = 9,
        MostTax = 50;

    Surface _picture = null!;
    Text _rule = null!;
    NumberSlider _number = null!;
    SumSliders _sum = null!;
    Sum _total = null!;

    /// <summary>Knows the pictures and rules of such cells.</summary>
    public ICellViewCompositeProvider Views { get; init; } = null!;

    protected override void Load()
    {
        ShowRule();
        // The number is filled below even when it's hidden; its turns then come from trap settings
        // that nobody sees.
        _number.Object.Active = Cell.CellType.IsTrap() || Cell.CellType == CellType.Tax;
        // A tax is kept as a fraction and shown in percent: .15 stands at 15, and SetNumber
        // divides by 100 again.
        if (Cell.CellType == CellType.Tax)
            _number.Show(Locales.GameUI.EditorSettingsTxtTaxAmount, 0, MostTax, Cell.TaxSettings.TaxAmount * 100, static steps =>
                Formatter.FormatPercent(steps)
            );
        else
            _number.Show(Locales.GameUI.EditorSettingsTxtButtonAngleJamming, 1, MostTurns, Cell.TrapSettings.TrapDuration, static steps =>
                $"{steps}"
            );
        // A null name marks a type without a sum, and hides both the sliders and the total.
        var (name, price) = Cell.CellType switch
        {
            CellType.Island or CellType.RogueTrap or CellType.Court => (
                Locales.GameUI.EditorSettingsTxtButtonAngleReleaseCost,
                Cell.TrapSettings.TrapReleaseCost
            ),
            CellType.Tournament => (Locales.GameUI.EditorSettingsTxtTournamentCost, Cell.TournamentSettings.TournamentPrice),
            CellType.Travel or CellType.TravelNextTurn or CellType.TravelWonderland => (
                Locales.GameUI.EditorSettingsTxtButtonAngleTravelCost,
                Cell.TravelSettings.TravelPrice
            ),
            _ => (null, 0u),
        };
        _total.Object.Active = _sum.Object.Active = name != null;
        _total.Label.Say(Phrase.Of(name));
        _sum.Show((int)price);
        ShowTotal((int)price);
    }

    void ShowTotal(int sum) => _total.Value.Content = Formatter.FormatInt(sum);

    void ShowRule()
    {
        (_picture.Look, var rule) = SpecialCells.Describe(Views, Cell);
        _rule.Say(Phrase.Of(rule));
    }

    void SetNumber(int steps)
    {
        if (Cell.CellType == CellType.Tax)
            Cell.TaxSettings = new TaxSettings(steps / 100f);
        else
            Cell.TrapSettings = new TrapSettings(steps, Cell.TrapSettings.TrapReleaseCost);
        ShowRule();
    }

    /// <summary>
    /// The choice here has to agree with the one in Load: whatever has a sum there and is neither a
    /// trap nor a tournament is written as travel. The other half of trap and tournament settings
    /// is carried over.
    /// </summary>
    void SetSum(uint sum)
    {
        if (Cell.CellType.IsTrap())
            Cell.TrapSettings = new TrapSettings(Cell.TrapSettings.TrapDuration, sum);
        else if (Cell.CellType == CellType.Tournament)
            Cell.TournamentSettings = new TournamentSettings(sum, Cell.TournamentSettings.TournamentBonus);
        else
            Cell.TravelSettings = new TravelSettings(sum);
        ShowRule();
        ShowTotal((int)sum);
    }

    public override void Build()
    {
        _picture = Kit.Surface(Kit.Hollow(Object, Radius.Button).Place(0, 0, Width, 248).Object, null!).Fill(0, 12, 0, 0);
        _rule = Kit.Text(Object, TextStyle.Small with { Size = 22, Color = Ink.Text, Wraps = true })
            .Aligned(Alignment.Center)
            .Place(10, 256, Width - 20, 108);
        _number = NumberSlider.Add(Object).Place(0, 380);
        _number.Changed.Add(steps => Write(() => SetNumber(steps)));
        _sum = SumSliders.Add(Object).Place(0, 456);
        // SumSliders never goes below 0, so the cast can't wrap round to a huge sum.
        _sum.Changed.Add(sum => Write(() => SetSum((uint)sum)));
        _total = Kit.Sum(Object, Symbol.CoinsFill, Glaze.Sea.Base, default, default).Place(0, 666, Width, 88);
    }
}
