/*
 * Draws two windows in which a player chooses how to get out of a place or a journey; their
 * controllers fill them and act on the buttons. The static methods build the tray with some
 * captions and pictures still blank, so SetLook, where there is one, and Show have to follow. Show
 * can bar only paying and the card, so one way stays open to a player who has neither money nor
 * card.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Three ways out of a place that holds a pawn. The one that costs nothing stands in the middle.</summary>
public sealed class UIWindowIslandEscape : UIWindowCommonView
{
    TileButton _pay = null!,
        _throw = null!,
        _card = null!;
    Text _header = null!,
        _turnsLeft = null!;
    Art _place = null!;
    Surface _paper = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _pay.BindSource(binder, EventSource.WndIslandPayButton);
        _throw.BindSource(binder, EventSource.WndIslandThrowDiceButton);
        _card.BindSource(binder, EventSource.WndIslandCardButton);
    }

    /// <param name="place">What holds him.</param>
    /// <param name="card">The one that takes him away.</param>
    public void SetLook(Picture place, Picture card)
    {
        _place.Picture = place;
        // Replaces the whole look, so the glaze has to be given again along with the picture.
        _paper.Look = new CardLook(Glaze.Iris, card.Load(World));
    }

    /// <summary>
    /// The price only makes the caption; whether it can be paid is told by canPay, so the caller
    /// has to work out both from the same sum.
    /// </summary>
    public void Show(LocaleKey header, uint price, bool canPay, bool hasCard, int turnsLeft)
    {
        _header.Say(header);
        _turnsLeft.Say(Localization.GetRxLocale("island_txt_moves_remaining", turnsLeft));
        _pay.Caption().Say(Locales.GameCommon.IslandBtnPay(Formatter.MoneyToShortString(price)));
        (_pay.Interactable, _card.Interactable) = (canPay, hasCard);
    }

    [Template(WindowNames.UIWindowIslandEscape)]
    static void BuildIsland(SceneObject root) => Build(root);

    [Template(WindowNames.UIWindowIslandEscapeFantasy)]
    static void BuildTrap(SceneObject root) => Build(root);

    /// <summary>
    /// Both templates share this layout; what sets them apart comes later through SetLook and Show.
    /// </summary>
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIWindowIslandEscape>();
        var tray = TurnTray.Add(root, 186);
        (view._place, view._header, view._turnsLeft) = TurnTray.AddTitle(tray, default);
        // The caption waits for the price from Show. The three buttons reach from 18 to 204, 216
        // to 448 and 460 to 646, with gaps of 12, so a change to one width means moving those
        // after it.
        view._pay = TurnTray.AddChoice(tray, Glaze.Sea, default).Place(18, 30, 186, 134);
        Kit.Art(view._pay.Face, root.World.Assets.Load<Sprite>("board/money/DollarBills5"), 300).At(.5f, 0, 6, -112);
        view._throw = TurnTray.AddChoice(tray, Glaze.Sun, Locales.GameCommon.IslandBtnDiceDouble, 25).Place(216, 12, 232, 160);
        // The drawing lies on the button's face and takes no hits, so that a press goes to the
        // button.
        Kit.Surface(view._throw.Face, new DiceLook(50, Twins: true)).At(.5f, 0, 0, -36, 210, 136).TakesHits = false;
        view._card = TurnTray.AddChoice(tray, Glaze.Sea, Locales.GameCommon.IslandBtnCard).Place(460, 30, 186, 134);
        view._paper = TurnTray.AddCard(view._card.Face, Glaze.Iris, default).At(.5f, 0, 0, -40, 136, 161);
        view._paper.TakesHits = false;
        view._pay.IsFinal = view._card.IsFinal = true;
        view.Enter(tray.Get<Surface>()!);
    }
}

/// <summary>A trip that nobody knows the end of: pay to stay, or go.</summary>
public sealed class UIWindowRandomTravelEscapeView : UIWindowCommonView
{
    TileButton _pay = null!,
        _accept = null!;
    Text _header = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _pay.BindSource(binder, EventSource.WndRandomTravelPayButton);
        _accept.BindSource(binder, EventSource.WndRandomTravelAcceptButton);
    }

    /// <summary>
    /// Leaves _accept as it is: whoever cannot pay can still travel.
    /// </summary>
    public void Show(LocaleKey header, uint price, bool canPay)
    {
        _header.Say(header);
        _pay.Caption().Say(Locales.GameCommon.TravelRandomTxtBtnPay(Formatter.MoneyToShortString(price)));
        _pay.Interactable = canPay;
    }

    [Template(WindowNames.UIWindowIRandomTravelEscape)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIWindowRandomTravelEscapeView>();
        // The buttons end at 250 + 232 = 482, so the 500 leaves 18 on the right, as much as on the
        // left.
        var tray = TurnTray.Add(root, 186, 500);
        (_, view._header, _) = TurnTray.AddTitle(tray, Emoji.TopHat);
        view._header.Place(104, 0, 308, 88);
        view._pay = TurnTray.AddChoice(tray, Glaze.Sea, default).Place(18, 30, 216, 134);
        view._pay.IsFinal = true;
        Kit.Art(view._pay.Face, root.World.Assets.Load<Sprite>("board/money/DollarBills5"), 300).At(.5f, 0, 6, -112);
        view._accept = TurnTray.AddChoice(tray, Glaze.Sun, Locales.GameCommon.TravelRandomTxtBtnAccept, 25).Place(250, 12, 232, 160);
        Kit.Art(view._accept.Face, Emoji.TopHat, 150).At(.5f, 0, 0, -44);
        view.Enter(tray.Get<Surface>()!);
    }
}
