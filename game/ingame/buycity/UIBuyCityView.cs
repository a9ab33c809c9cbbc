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
    Text _left = null!,
        _later = null!;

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

    /// <param name="levels">What each is called, and what it looks like.</param>
    public void SetCity(Phrase name, Glaze band, IReadOnlyList<(LocaleKey Name, PlotLook Plot)> levels)
    {
        _window.Band = band;
        _window.Title.Say(name);
        foreach (var (level, toggle) in _levels.Index())
        {
            toggle.Object.Active = level < levels.Count;
            if (toggle.Object.Active)
                toggle.SetLook(levels[level].Name, levels[level].Plot);
        }
    }

    static LocaleKey WhenHotelsAreBuilt(IBoardManager board) =>
        board.RulesConfig.GeneralSettings.CanBuildHotelsDirectly ? "city_txt_next_visit"
        : board.Map.GetCell(CellType.TeaParty) != null ? "city_txt_only_at_tea_party"
        : "city_txt_not_in_match";

    /// <param name="payer">Somebody else who pays for it.</param>
    public void ShowLevel(BuyCityTurnConfig offer, int chosen, string? payer)
    {
        var building = offer.Cell.Building!;
        int price = building.GetPriceToUpgrade(chosen);
        _buy.Translate("city_btn_buy", Formatter.FormatInt(price));
        if (payer != null)
            _left.Say(Localization.GetRxLocale("city_txt_payer", payer));
        else
            _left.Say(Locales.GameCommon.CityfeeTxtBalance(Formatter.FormatDouble(offer.Player.PlayerInventory.Money - (double)price)));
        _rent.Value.SetText(Formatter.FormatDouble(offer.GetRent(chosen)));
        bool canLose = building.TryGetPriceToRepurchase(chosen, out int fee) == RepurchaseOptions.Available;
        _fee.Value.SetText(canLose ? Formatter.FormatInt(fee) : "\u2014");
        bool leavesTop = offer.Cell.CellData.CellType == CellType.AliceRoom && chosen == building.MaxLevel - 1;
        _later.Say(leavesTop ? (LocaleKey)"city_txt_room_top_closed" : default(Phrase));
        foreach (var (level, toggle) in _levels.Index())
            if (level <= building.MaxLevel)
                toggle.Show(
                    building,
                    level,
                    offer.GetRent(level),
                    isOn: level <= chosen,
                    canChoose: level > building.Level && level <= offer.MaxLevel,
                    withheld: level > offer.TopLevel ? WhenHotelsAreBuilt(offer.Board)
                        : level == offer.TopLevel && offer.Player.IsFirstRound
                            ? offer is BuyAliceRoomTurnConfig ? Locales.GameCommon.CityTxtRoomTop
                                : Locales.GameCommon.CityTxtFirstLap
                        : default(Phrase)
                );
    }
}
