/*
 * Draws the card that offers a hotel: the name of the building on a plate over the picture, the
 * rent in a sentence and the price on the button. The templates share one Build, which lays the
 * parts on the card of the base class; SetOffer fills them later, and SetCity of the base fills
 * title and picture.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The last building of a city: what it will bring, and what it costs.</summary>
public sealed class UIWindowBuyHotel : UIPurchaseView
{
    Text _building = null!,
        _rent = null!;
    TileButton _buy = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _buy.BindSource(binder, EventSource.WndBuyHotelBuyBtn);
    }

    /// <param name="building">How the board calls its last building.</param>
    public void SetOffer(Phrase building, int price, double rent)
    {
        _building.Say(building);
        // Large wraps the rent in size tags; they work here because AddSentence has turned Tags on
        // for this text.
        _rent.Say(Localization.GetRxLocale(TextOverrider.Of("city_txt_buy_toll"), Large(rent)));
        _buy.Say(Locales.GameCommon.CityBtnBuy(Formatter.FormatInt(price)));
    }

    [Template(WindowNames.UIWindowBuyHotel)]
    static void BuildClassic(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowBuyHotelFantasy)]
    static void BuildFantasy(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowBuyHotelWonderland)]
    static void BuildWonderland(SceneObject root) => Build(root);

    static void Build(SceneObject root)
    {
        var view = root.Add<UIWindowBuyHotel>();
        view.BuildCard();
        // Lies over the upper left corner of the picture, which BuildCard has put at 0, 0 of the
        // same Body.
        var plate = Kit.Surface(view.Body, new PlateLook(SkiaSharp.SKColors.White.Faint(.85f), 100)).Place(16, 16, 190, 44);
        view._building = Kit.Text(plate.Object, TextStyle.Strong).Aligned(Alignment.Center).Fill(12, 0, 12, 0);
        view._rent = view.AddSentence();
        view._buy = Kit.Button(view.Body, Glaze.Sun, default).Place(0, 462, Inside, 88);
        view._buy.IsFinal = true;
    }
}
