/*
 * Sends the typed code to BackendLinkCode and limits how many wrong ones may be tried. The
 * remaining attempts and the time of the last wrong code are loaded from the player's data when
 * the window opens, and SpendAttempt writes them back. Submit refuses or starts the link, which
 * ends in OnLinked or OnFailed; both hide the spinner. Only an incorrect code costs an attempt.
 */
using System.Collections;
using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Takes the code that another device shows, and its account. After five wrong ones the player has to wait until that code is void, and
/// begins anew with another.
/// </summary>
[LobbyWindow(LogicAtomWindowLobby.WndLinkAccountSubmit)]
public sealed class UILinkSubmitController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    const int MAX_ATTEMPTS_COUNT = 5;

    UILinkSubmitWindow _view = null!;
    int _remainingAttempts = MAX_ATTEMPTS_COUNT;
    /// <summary>
    /// In the same seconds as Now. Zero, before any wrong code is known, lies so far back that
    /// MayBeginAnew holds.
    /// </summary>
    long _lastAttempt;

    /// <summary>In seconds since 1970.</summary>
    long Now => TimeProvider.GetTime().ToUnixTimestamp() / 1000;

    /// <summary>He has waited as long as a code lives.</summary>
    bool MayBeginAnew => Now - _lastAttempt >= PlayfabLinkCode.DefaultAvailabilityTime.TotalSeconds;

    string AttemptsKey => UserDataKeys.Config.RemainigLinkAttempts;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UILinkSubmitWindow>(binder, WindowNames.UILinkSubmitWindow, GUILayer.ModalDialog, WindowId);
        _view.Submit.Clicked.Add(Submit);
        AskForAttempts();
    }

    async void AskForAttempts()
    {
        UIRoot.ShowSpinner(SpinnerFlag.Linking);
        var answer = await Orders.Send(new GetUserData([AttemptsKey], UserDataStore.Writable, null));
        TakeAttempts(answer.IsSuccess ? answer.Value.GetValueOrDefault(AttemptsKey) : null);
    }

    /// <summary>
    /// Reads the form that SpendAttempt writes: "3 1700000000" means three attempts left and the
    /// last wrong code at that second. Null, from a failed request or a missing entry, and text of
    /// another shape leave both fields as they were.
    /// </summary>
    void TakeAttempts(string? stored)
    {
        UIRoot.HideSpinner(SpinnerFlag.Linking);
        if (
            stored?.Split(' ') is [var count, var time]
            && int.TryParse(count, CultureInfo.InvariantCulture, out int attempts)
            && long.TryParse(time, CultureInfo.InvariantCulture, out long last)
        )
            (_remainingAttempts, _lastAttempt) = (attempts, last);
    }

    /// <summary>
    /// Counts down and notes the time together, since each wrong code starts the wait of 180
    /// seconds afresh.
    /// </summary>
    void SpendAttempt()
    {
        (_remainingAttempts, _lastAttempt) = (_remainingAttempts - 1, Now);
        GameService.UpdatePlayerData(
            new Dictionary<string, string?>
            {
                [AttemptsKey] = string.Create(CultureInfo.InvariantCulture, $"{_remainingAttempts} {_lastAttempt}"),
            }
        );
    }

    void Submit()
    {
        // Has to come before the check below, or a player without attempts would stay locked out.
        // After a wrong code at second 1000, 1179 is too early and 1180 gives five again, however
        // many were left. The refill stays in memory until the next wrong code stores a 4.
        if (MayBeginAnew)
            _remainingAttempts = MAX_ATTEMPTS_COUNT;
        if (_remainingAttempts < 1)
        {
            Complain(Locales.GameUI.LinkingstepsTxtFailedToLink);
            return;
        }
        UIRoot.ShowSpinner(SpinnerFlag.Linking);
        BackendLinkCode.Link(_view.Code, OnLinked, OnFailed);
    }

    void OnLinked()
    {
        UIRoot.HideSpinner(SpinnerFlag.Linking);
        Close();
        // Run by CoroutineManager, because this window is already closed while Finish may still be
        // waiting.
        CoroutineManager.StartCoroutine(Finish());
    }

    /// <summary>The game starts anew then. Who didn't wait for the answer may be in a match.</summary>
    IEnumerator Finish()
    {
        // Holds the last window back while a match is running, because closing that window
        // restarts the game.
        yield return Wait.Until(() => StartupManager is null or { GamePlayManager: null });
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLinkAccounFinished);
    }

    /// <summary>
    /// The window may have been hidden for the choice between the accounts, so it's brought back
    /// before anything else. CanceledByUser has no case below: the player returns to the field
    /// without a complaint and keeps his attempts.
    /// </summary>
    void OnFailed(LinkCodeError error)
    {
        // Shown, its field takes the keys, which belong to the complaint.
        if (!IsVisible)
            Visibility?.Show();
        UIRoot.HideSpinner(SpinnerFlag.Linking);
        switch (error)
        {
            case LinkCodeError.AlreadyInUse:
                Complain(Locales.GameUI.ErrorPopupLink(BackendLinkCode.AlreadyLinkedAccountName));
                break;
            case LinkCodeError.NetworkProblems:
                LobbyUIManager.SomethingWentWrong();
                break;
            case LinkCodeError.IncorrectCode:
                // Before the complaint, whose text depends on the new count: the first wrong code
                // of five says 4, the fifth says that linking failed.
                SpendAttempt();
                Complain(
                    _remainingAttempts < 1
                        ? Locales.GameUI.LinkingstepsTxtFailedToLink
                        : Locales.GameUI.LinkingstepsTxtIncorrectLinkCode(_remainingAttempts)
                );
                break;
        }
    }

    void Complain(IRxLocale words) => LobbyUIManager.Complain(Emoji.Locked, Locales.GameUI.LinkingstepsSubheaderDescriptionEnter, words);

    protected override void OnExitClicked()
    {
        Close();
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLinkAccountOptions);
    }

    protected override void OnMissClicked() => OnExitClicked();
}
