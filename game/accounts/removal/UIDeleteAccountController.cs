/*
 * Builds a dialog whose No works at once, while CountDown holds back the Yes. Both buttons only
 * close the window with a result, and whoever opened it acts on that.
 */
using System.Collections;
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Asks before the account is deleted. For some seconds the answer can't be yes.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndDeleteAccount)]
public sealed class UIDeleteAccountController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const int CountdownTime = 10;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var view = CreateView<AccountDialog>(binder, WindowNames.UIDeleteAccount, GUILayer.ModalDialog, WindowId);
        view.Answer(Glaze.Shell, Locales.GameUI.GuiBtnNo, () => Close(WindowResult.Cancel));
        view.StartRoutine(CountDown(view.Answer(Glaze.Coral, "", () => Close(WindowResult.Yes))));
    }

    /// <summary>
    /// Shows 10, 9 and so on down to 1, a second each and never 0, then the word for yes. The
    /// button is locked before the first wait, so it can't be pressed early.
    /// </summary>
    static IEnumerator CountDown(TileButton confirm)
    {
        confirm.Interactable = false;
        for (int seconds = CountdownTime; seconds > 0; seconds--)
        {
            confirm.SetText(seconds.ToString(CultureInfo.InvariantCulture));
            yield return Wait.Seconds(1);
        }
        confirm.Translate(Locales.GameUI.GuiBtnYes);
        confirm.Interactable = true;
    }
}
