/*
 * Asks AccountLinkCodeGenerator for a code at a click and shows it with a countdown until it
 * expires. Generate subscribes to both outcomes and shows the spinner; whichever handler runs
 * undoes that through EndWaiting. CountDown then runs on the view and brings the button back at
 * the end, so the player can make another code.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows a code for another device, for as long as it works.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndLinkAccountGenerate)]
public sealed class UILinkGenerateController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    UILinkGenerateWindow _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UILinkGenerateWindow>(binder, WindowNames.UILinkGenerateWindow, GUILayer.ModalDialog, WindowId);
        _view.Generate.Clicked.Add(Generate);
        _view.Done.Clicked.Add(() => Close());
        _view.ClearCode();
    }

    void Generate()
    {
        UIRoot.ShowSpinner(SpinnerFlag.Linking);
        // Subscribed before the request, so that even an immediate answer is heard.
        AccountLinkCodeGenerator.Generated += OnGenerated;
        AccountLinkCodeGenerator.Failed += OnFailed;
        AccountLinkCodeGenerator.Generate();
    }

    void EndWaiting()
    {
        AccountLinkCodeGenerator.Generated -= OnGenerated;
        AccountLinkCodeGenerator.Failed -= OnFailed;
        UIRoot.HideSpinner(SpinnerFlag.Linking);
    }

    void OnFailed()
    {
        EndWaiting();
        LobbyUIManager.SomethingWentWrong();
    }

    void OnGenerated(object? sender, AccountLinkGeneratedEventArgs code)
    {
        EndWaiting();
        Log.Info("A link code was made");
        // The player's window may be gone by the time the code arrives. EndWaiting has run before
        // this, so the handlers and the spinner don't stay behind.
        if (!_view.Alive())
            return;
        _view.ShowCode(LinkCodeFormat.GetFormattedCode(code.LinkKey));
        _view.StartRoutine(CountDown(code.ExpirationTime));
    }

    IEnumerator CountDown(DateTime end)
    {
        // Computed from the end each time, not counted down, so delays between steps don't add up.
        // An end already past skips the loop and clears the code at once.
        while (end - TimeProvider.GetTime() is var left && left > TimeSpan.Zero)
        {
            // Rounded up: 179.2 seconds show as 03:00 and 0.4 as 00:01, so 00:00 doesn't appear
            // while the code still works.
            _view.Timer.SetText(TimeSpan.FromSeconds(Math.Ceiling(left.TotalSeconds)).ToString(@"mm\:ss"));
            yield return null;
        }
        _view.ClearCode();
    }

    protected override void OnExitClicked()
    {
        Close();
        LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndLinkAccountOptions);
    }

    protected override void OnMissClicked() => OnExitClicked();
}
