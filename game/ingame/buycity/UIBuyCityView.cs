using Mercavia.Engine;

namespace Mercavia;

/// <summary>The levels of a city side by side, and what the chosen one costs and brings.</summary>
public sealed partial class UIBuyCityView : UIWindowCommonView
{
    readonly List<UIBuyCityToggle> _levels = [];
    PaperWindow _window = null!;
    Sum _rent = null!,
        _fee = null!;
    TileButton _buy = null!;
    bool _isFirstLap;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _buy.BindSource(binder, EventSource.WndGamePlayBuyCityConfirm, id);
        foreach (var (level, toggle) in _levels.Index())
            toggle.Choice.BindSource(binder, EventSource.WndGamePlayBuyCityLevelSelect, level);
    }

    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements)
    {
        elements[(EventSource.WndGamePlayBuyCityConfirm, 0)] = _buy.Object;
        foreach (var (level, toggle) in _levels.Index())
            elements[(EventSource.WndGamePlayBuyCityLevelSelect, level)] = toggle.Object;
    }

    /// <param name="building">What stands there; null shows no pictures.</param>
    public void SetCell(Cell cell, Player player, IBuildingData? building)
    {
        var suit = SuitLook.Of(cell.CellData.SuitId);
        var owner = (cell.GetOwner() ?? player).Color;
        _window.Band = suit.Band;
        _window.Title.Translate(cell.NameLocalizationKey);
        _isFirstLap = player.IsFirstRound;
        foreach (var (level, toggle) in _levels.Index())
        {
            toggle.Object.Active = level <= cell.Building!.MaxLevel;
            if (toggle.Object.Active)
                toggle.SetLook(
                    suit,
                    owner.Glaze(),
                    building == null ? null : World.Assets.Load<Sprite>(building.GetSpriteData(level, owner).SpriteName)
                );
        }
    }

    /// <param name="max">The highest level that can be chosen.</param>
    public void ShowLevel(BuildingBase building, int chosen, int max)
    {
        _buy.Translate("city_btn_buy", Formatter.FormatInt(building.GetPriceToUpgrade(chosen)));
        _rent.Value.SetText(Formatter.FormatInt((int)building.GetRent(chosen)));
        _fee.Value.SetText(Formatter.FormatInt(building.GetPriceToRepurchase(chosen)));
        foreach (var (level, toggle) in _levels.Index())
            if (level <= building.MaxLevel)
                toggle.Show(
                    building,
                    level,
                    isOn: level <= chosen,
                    canChoose: level > building.Level && level <= max,
                    isWithheld: _isFirstLap && level > max && level == building.MaxLevel - 1
                );
    }
}
