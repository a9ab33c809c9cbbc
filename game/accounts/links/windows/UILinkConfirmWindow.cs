/*
 * Fills the window built by Build with the sums of both accounts and the code, and ties its two
 * buttons to events. The buttons decide nothing themselves: UILinkConfirmController binds actions
 * to the same events and closes the window with Yes or without it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Two accounts side by side.</summary>
public sealed partial class UILinkConfirmWindow : UIWindowCommonView
{
    /// <summary>
    /// Build sets these fields; null! only quiets the compiler until then.
    /// </summary>
    AccountView _currentAccountView = null!,
        _newAccountView = null!;
    Text _codeField = null!;
    TileButton _buttonBack = null!,
        _buttonConfirm = null!;

    public void Show(IAccountTransfer transfer)
    {
        _currentAccountView.Show(transfer.Current);
        _newAccountView.Show(transfer.New);
        _codeField.Content = LinkCodeFormat.GetFormattedCode(transfer.Code);
    }

    /// <summary>
    /// The id has to be the WindowId under which the controller binds its actions, or the clicks
    /// don't reach them.
    /// </summary>
    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _buttonBack.BindSource(binder, EventSource.WndLinkAccountBack, id);
        _buttonConfirm.BindSource(binder, EventSource.WndLinkAccountConfirm, id);
    }

    /// <summary>What an account holds.</summary>
    sealed class AccountView(Text chipsValue, Text goldValue)
    {
        public void Show(IAccountData account)
        {
            chipsValue.Content = Formatter.FormatInt(account.GetChips());
            goldValue.Content = Formatter.FormatInt(account.GetGold());
        }
    }
}
