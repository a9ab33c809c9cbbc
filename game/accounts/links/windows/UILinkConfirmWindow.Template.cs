/*
 * Builds the window that compares two accounts: a warning, a row with two cards, the code, and a
 * row with two buttons. Build adds the view to the root and fills its fields, which Show and
 * BindInteractiveUIElements in the other half of the class use without a null check. Row and
 * AddAccount make the parts that repeat.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UILinkConfirmWindow
{
    const float Width = 980;

    [Template(WindowNames.UILinkConfirmWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UILinkConfirmWindow>();
        var body = view.Frame(Locales.GameUI.LinkingstepsSubheaderDescriptionWarning, Width).Body;
        Kit.Body(body, Locales.GameUI.LinkingstepsTxtDescriptionWarning).Aligned(Alignment.Center);
        var accounts = Row(body);
        view._currentAccountView = AddAccount(accounts, Emoji.WavingHand, Locales.GameUI.LinkingstepsTxtDescriptionWarningCurrent);
        view._newAccountView = AddAccount(accounts, Emoji.Luggage, Locales.GameUI.LinkingstepsTxtDescriptionWarningNew);
        // Has no text until Show writes the code into it.
        view._codeField = Kit.Label(body).Aligned(Alignment.Center);
        var answers = Row(body);
        answers.Add<EvenCaptions>();
        view._buttonBack = Kit.Button(answers, Glaze.Shell, Locales.GameUI.GuiBtnBack).Sized(0, 88);
        view._buttonConfirm = Kit.Button(answers, Glaze.Sun, Locales.GameUI.LinkingstepsBtnProceed).Sized(0, 88);
    }

    static SceneObject Row(SceneObject body)
    {
        var row = body.AddRect("Row").Add<RowLayout>();
        (row.Spacing, row.StretchesWidth) = (Space.Gutter, true);
        return row.Object;
    }

    static AccountView AddAccount(SceneObject parent, Picture art, Phrase name)
    {
        // Two cards of 420 take 840 of the 980 that Width gives the frame; a third would not fit.
        var card = Kit.Hollow(parent).Sized(420, 0).Object;
        var column = card.Add<ColumnLayout>();
        (column.Padding, column.Spacing, column.StretchesWidth, column.Alignment) = (
            new Padding(20, 20, 20, 24),
            Space.Small,
            true,
            Alignment.Upper
        );
        Kit.Art(card, art, 110);
        Kit.Text(card, TextStyle.Strong with { Wraps = true }, name).Aligned(Alignment.Center);
        // Chips first, then gold, as the constructor of AccountView takes them. Both are Text, so
        // the compiler wouldn't notice a swap.
        return new AccountView(AddSum(card, Coins.Chip), AddSum(card, Coins.Gold));
    }

    static Text AddSum(SceneObject card, Picture coin) => Kit.Pill(card, coin, "").Amount;
}
