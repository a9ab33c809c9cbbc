/*
 * Draws the card for buying a city from its owner: both players over the picture with arrows from
 * one to the other, then the price, what is left, and the two answers. One Build serves the three
 * templates, and SetPlayers, SetOffer and SetCity of the base fill in the rest. The buttons raise
 * their events with the id given at binding.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Somebody else's city, in the colour that it would have: from whom to whom, for how much, and what is left.</summary>
public sealed class UIWindowBuyout : UIPurchaseView
{
    Avatar _owner = null!,
        _buyer = null!;
    Text _price = null!,
        _left = null!;
    TileButton _cancel = null!,
        _buy = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _cancel.BindSource(binder, EventSource.WndBuyoutCancelBtn, id);
        _buy.BindSource(binder, EventSource.WndBuyoutBuyBtn, id);
    }

    /// <summary>
    /// Makes the buy button known to others by its event, under the id 0 whatever id it was bound
    /// with.
    /// </summary>
    public override void RegisterManagedUIElements(IDictionary<(EventSource Source, int Id), SceneObject?> elements) =>
        elements[(EventSource.WndBuyoutBuyBtn, 0)] = _buy.Object;

    public void SetPlayers((Glaze Glaze, Sprite? Figure) owner, (Glaze Glaze, Sprite? Figure) buyer)
    {
        (_owner.Glaze, _owner.Figure) = owner;
        (_buyer.Glaze, _buyer.Figure) = buyer;
    }

    /// <param name="left">Below 0 for who can't afford it.</param>
    public void SetOffer(int price, int left)
    {
        // The price stands on its own line through Large, whose tags need the text made by
        // AddSentence.
        _price.Say(Locales.GameCommon.CityfeeTxtFee(Large(price)));
        _left.Say(Locales.GameCommon.CityfeeTxtBalance(Formatter.FormatInt(left)));
    }

    [Template(WindowNames.UIWindowBuyout)]
    static void BuildClassic(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowBuyoutFantasy)]
    static void BuildFantasy(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowBuyoutWonderland)]
    static void BuildWonderland(SceneObject root) => Build(root);

    static void Build(SceneObject root)
    {
        var view = root.Add<UIWindowBuyout>();
        view.BuildCard();
        // Added after BuildCard, so that they lie over the picture. Both avatars keep 22 from the
        // edge: 118 is 96 + 22.
        view._owner = Kit.Avatar(view.Body, Glaze.Sea, default, 96).Place(22, 102);
        view._buyer = Kit.Avatar(view.Body, Glaze.Sea, default, 96).Place(Inside - 118, 102);
        // Each arrow stands 6 from its avatar: 22 + 96 + 6 = 124 on the left, and 118 + 6 + 36 =
        // 160 from the right edge. At 132 and 36 high, their middle is at 150, as is that of the
        // avatars and the picture.
        foreach (float x in (float[])[124, Inside - 160])
            Kit.Icon(view.Body, Symbol.CaretRightBold, 36, Ink.Soft).Place(x, 132);
        view._price = view.AddSentence();
        // Starts at 416, where the sentence ends (300 + 12 + 104), and leaves 16 above the
        // buttons.
        view._left = Kit.Text(view.Body, TextStyle.Small).Aligned(Alignment.Center).Place(0, PictureHeight + 116, Inside, 30);
        view._cancel = Kit.Button(view.Body, Glaze.Shell, Locales.GameUI.GuiBtnNo).Place(0, 462, 170, 88);
        view._buy = Kit.Button(view.Body, Glaze.Sun, Locales.GameCommon.CityfeeBtnBuy).Place(186, 462, 370, 88);
        view._cancel.IsFinal = view._buy.IsFinal = true;
    }
}
