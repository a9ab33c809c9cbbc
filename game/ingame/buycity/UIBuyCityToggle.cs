using Mercavia.Engine;

namespace Mercavia;

/// <summary>One level of a building: what it looks like, what it costs to get there, and what it brings.</summary>
public sealed class UIBuyCityToggle : Component
{
    Surface _picture = null!,
        _tag = null!;
    SceneObject _cost = null!;
    Art _lock = null!;
    Text _name = null!,
        _price = null!,
        _withheld = null!,
        _rentName = null!,
        _rent = null!;
    Glaze _owner = Glaze.Sea;

    public Choice Choice { get; private set; } = null!;

    public void SetLook(Phrase name, PlotLook plot)
    {
        _name.Say(name);
        _owner = plot.Owner;
        _picture.Look = plot;
    }

    /// <param name="rent">What visitors will pay.</param>
    /// <param name="withheld">When it will be for sale, if money doesn't help now.</param>
    public void Show(BuildingBase building, int level, double rent, bool isOn, bool canChoose, Phrase withheld)
    {
        Choice.Chosen = isOn;
        Choice.Interactable = canChoose;
        _cost.Active = level > building.Level && withheld.IsEmpty;
        _price.SetText(Formatter.FormatInt(building.GetPriceToUpgrade(level)));
        _lock.Object.Active = _withheld.Object.Active = !withheld.IsEmpty;
        _withheld.Say(withheld);
        _rent.Say(Formatter.MoneyToShortString(rent));
        _tag.Look = new PlateLook(isOn ? _owner.Base : Paper.Hollow);
        _rentName.Toned(isOn ? _owner.Text : Ink.Soft);
        _rent.Toned(isOn ? _owner.Text : Ink.Dark);
    }

    internal static UIBuyCityToggle Build(SceneObject parent)
    {
        var choice = Kit.Choice(parent);
        var toggle = choice.Object.Add<UIBuyCityToggle>();
        toggle.Choice = choice;
        toggle._picture = Kit.Surface(choice.Body, null!).Place(8, 8, 206, 224);
        toggle._name = Kit.Text(choice.Body, TextStyle.Name).Aligned(Alignment.Center).Place(12, 244, 198, 38);
        toggle._cost = choice.Body.AddRect("Price");
        toggle._cost.Rect.Place(12, 282, 198, 36);
        var row = toggle._cost.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, 8);
        Kit.Icon(toggle._cost, Symbol.MoneyWavyFill, 28, Glaze.Leaf.Base);
        toggle._price = Kit.Text(toggle._cost, TextStyle.Strong);
        // These are for reading just when all else is off.
        toggle._lock = Kit.Art(choice.Object, Emoji.Locked, 72).Place(75, 96);
        toggle._withheld = Kit.Label(choice.Object).Aligned(Alignment.Center).Place(12, 280, 198, 54);
        toggle._withheld.Wrap = true;
        toggle._tag = Kit.Surface(choice.Body, new PlateLook(Paper.Hollow)).Place(12, 338, 198, 48);
        toggle._rentName = Kit.Label(toggle._tag.Object, TextOverrider.Of("city_txt_info_toll")).Fill(16, 0, 90, 0);
        toggle._rent = Kit.Text(toggle._tag.Object, TextStyle.Strong with { Weight = Weight.Black })
            .Aligned(Alignment.Right)
            .Fill(90, 0, 16, 0);
        return toggle;
    }
}
