/*
 * Lays out the tray on which a player sees what he owes and what he has, and where he sells, lets
 * the game sell or goes bankrupt. Build makes the controls and keeps them in the fields; SetDebt
 * and SetMoney then fill in words and numbers, and BindInteractiveUIElements ties the buttons to
 * their event sources. SetMoney also decides whether the sell button can be pressed, and Answer
 * reads that state to pick the button that TurnToAnswer and the input hints serve.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>What is needed and what there is, and what can be done about it; prices stand beside the cells.</summary>
public sealed class UISellCellView : UIAnimatedWindowView
{
    /// <summary>
    /// Null until Build has set them, so SetDebt and SetMoney need a view that was made from the
    /// template.
    /// </summary>
    Text _reason = null!,
        _creditor = null!,
        _needed = null!,
        _current = null!;
    ProgressBar _progress = null!;
    TileButton _bankrupt = null!,
        _auto = null!,
        _sell = null!;

    /// <summary>Holds the price tags.</summary>
    public SceneObject PriceLists { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _sell.BindSource(binder, EventSource.WndSellCellSellPressed);
        _auto.BindSource(binder, EventSource.WndSellCellAutoSellPressed);
        _bankrupt.BindSource(binder, EventSource.WndSellCellBankruptPressed);
    }

    /// <summary>Gives the keys to the button that ends the choice; once it has them, presses it.</summary>
    public void TurnToAnswer()
    {
        // Answer is worked out at each read: if SetMoney changes it between two calls, the second
        // call selects the new button instead of clicking the old one.
        if (World.Selection.Current == Answer.Object)
            Answer.Click();
        else
            World.Selection.Select(Answer.Object);
    }

    TileButton Answer => _sell.Interactable ? _sell : _auto;

    /// <param name="reason">What is to be paid.</param>
    /// <param name="creditor">Null for the bank.</param>
    public void SetDebt(IRxLocale? reason, string? creditor)
    {
        _reason.Translate(reason ?? Localization.GetRxLocale("sale_txt_header"));
        if (creditor == null)
            _creditor.Translate((LocaleKey)"sale_txt_creditor_bank");
        else
            _creditor.Translate("sale_txt_creditor", creditor);
    }

    /// <summary>Sells only once it is enough.</summary>
    public void SetMoney(uint needed, long current)
    {
        // The uint widens to long, so a negative balance counts as too little. With 500 needed and
        // 300 there, the bar is coral at 0.6 and selling is off; with 700 it is leaf, held at 1,
        // and selling is on.
        bool isEnough = current >= needed;
        _needed.Content = Formatter.FormatUint(needed);
        _current.Content = Formatter.FormatDouble(current);
        _current.Toned(isEnough ? Glaze.Leaf.Light : Glaze.Coral.Light);
        _progress.Glaze = isEnough ? Glaze.Leaf : Glaze.Coral;
        // Without the cast this would divide whole numbers, and a balance short of the sum would
        // show as 0.
        _progress.Value = Math.Min(1, (float)current / needed);
        _sell.Interactable = isEnough;
    }

    [Template(WindowNames.UISellCell)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UISellCellView>();
        view.PriceLists = root.AddRect("Prices");
        view.PriceLists.Rect.Fill();
        var tray = TurnTray.Add(root, 208);
        view._reason = Kit.Text(tray, TextStyle.Name).Toned(SKColors.White).Place(26, 12, 250, 36);
        view._creditor = Kit.Text(tray, TextStyle.Small).Toned(SKColors.White.Faint(.85f)).Place(26, 48, 250, 28);
        view._needed = AddAmount(tray, Locales.GameCommon.SaleTxtRequired, 204);
        view._current = AddAmount(tray, Locales.GameCommon.SaleTxtBalance, 26);
        view._progress = Kit.Progress(tray, Glaze.Leaf).Place(22, 92, 620, 18);
        // The three buttons share a row with gaps of 10: 18 + 188 + 10 = 216, and 216 + 208 + 10 =
        // 434.
        view._bankrupt = Kit.Button(tray, Glaze.Night, Locales.GameCommon.SaleBtnBankrupt).Place(18, 128, 188, 62);
        view._auto = Kit.Button(tray, Glaze.Sea, Locales.GameCommon.SaleBtnAuto).Place(216, 128, 208, 62);
        view._sell = Kit.Button(tray, Glaze.Sun, Locales.GameCommon.SaleBtnOk).Place(434, 120, 212, 74);
        view._auto.IsFinal = view._sell.IsFinal = true;
        foreach (var button in new[] { view._auto, view._sell })
            InputHelpHint.Over(button.Object, InputEventType.EastButtonPressed, 0, 0, 0, -4, () =>
                view.Answer == button && !button.State.HasFlag(ControlState.Focused)
            );
        // The choice is made on the board.
        root.Add(new NavigationMap { YieldsFocus = true });
        view.AnswersBack = true;
        view.Enter(tray.Get<Surface>()!);
    }

    /// <param name="end">From the tray's right edge.</param>
    static Text AddAmount(SceneObject tray, Phrase label, float end)
    {
        // The label begins at 12 and is 26 high, so the amount starts right below it at 38. Both
        // take the same end and width to keep their right edges in line.
        Kit.Label(tray, label).Toned(SKColors.White.Faint(.85f)).Aligned(Alignment.Right).At(1, 0, -end, 12, 168, 26).KeepsSide = true;
        return Kit.Text(tray, TextStyle.Heading with { Weight = Weight.Black })
            .Toned(SKColors.White)
            .Aligned(Alignment.Right)
            .At(1, 0, -end, 38, 168, 44);
    }
}
