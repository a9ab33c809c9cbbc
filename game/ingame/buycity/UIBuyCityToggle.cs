using Mercavia.Engine;

namespace Mercavia;

/// <summary>One level of a building: what it looks like, what it costs to get there, and what it brings.</summary>
public sealed class UIBuyCityToggle : Component
{
    Surface _picture = null!,
        _tag = null!;
    Text _price = null!,
        _withheld = null!,
        _rentName = null!,
        _rent = null!;
    Glaze _owner = Glaze.Sea;

    public Choice Choice { get; private set; } = null!;

    public void SetLook(SuitLook suit, Glaze owner, Sprite? picture)
    {
        _owner = owner;
        _picture.Look = new PlotLook(suit, owner, picture);
    }

    /// <param name="isWithheld">Money doesn't help: the player must go once round the board before.</param>
    public void Show(BuildingBase building, int level, bool isOn, bool canChoose, bool isWithheld)
    {
        Choice.Chosen = isOn;
        Choice.Interactable = canChoose;
        _price.Object.Active = level > building.Level && !isWithheld;
        _price.SetText(Formatter.FormatInt(building.GetPriceToUpgrade(level)));
        _withheld.Object.Active = isWithheld;
        _rent.SetText(Formatter.MoneyToShortString(building.GetRent(level)));
        _tag.Look = new PlateLook(isOn ? _owner.Base : Paper.Hollow);
        _rentName.Toned(isOn ? _owner.Text : Ink.Soft);
        _rent.Toned(isOn ? _owner.Text : Ink.Dark);
    }

    internal static UIBuyCityToggle Build(SceneObject parent, int level)
    {
        var choice = Kit.Choice(parent);
        var toggle = choice.Object.Add<UIBuyCityToggle>();
        toggle.Choice = choice;
        toggle._picture = Kit.Surface(choice.Body, null!).Place(8, 8, 206, 224);
        Kit.Text(choice.Body, TextStyle.Name).Aligned(Alignment.Center).Place(12, 244, 198, 38).Translate($"city_txt_info_house{level}");
        toggle._price = Kit.Text(choice.Body, TextStyle.Strong).Aligned(Alignment.Center).Place(12, 282, 198, 36);
        toggle._withheld = Kit.Label(choice.Body, Locales.GameCommon.CityTxtFirstLap).Aligned(Alignment.Center).Place(12, 280, 198, 54);
        toggle._withheld.Wrap = true;
        toggle._tag = Kit.Surface(choice.Body, new PlateLook(Paper.Hollow)).Place(12, 338, 198, 48);
        toggle._rentName = Kit.Label(toggle._tag.Object, Locales.GameCommon.CityTxtInfoToll).Fill(16, 0, 90, 0);
        toggle._rent = Kit.Text(toggle._tag.Object, TextStyle.Strong with { Weight = Weight.Black })
            .Aligned(Alignment.Right)
            .Fill(90, 0, 16, 0);
        return toggle;
    }
}
