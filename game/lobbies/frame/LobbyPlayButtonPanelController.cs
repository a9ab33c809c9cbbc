/*
 * Ties the button to the lobby model while the element is shown: AfterShow binds the press and
 * subscribes to StateChanged, and AfterHide undoes both. Presses go to OnClickPlayButton, which
 * subclasses supply. The model's state comes back through OnStateChanged, which sets label,
 * interactability and the way back home.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the large button of a lobby say what its model does, and hands presses on.</summary>
public abstract class LobbyPlayButtonPanelController<TLobbyModel>(
    TLobbyModel lobbyModel,
    IUIBinder binder,
    SceneObject placeholder,
    IContext context
) : ScreenElement<PlayButtonPanelView>(binder, placeholder, context)
    where TLobbyModel : LobbyModel
{
    protected TLobbyModel LobbyModel => lobbyModel;

    protected override string ViewPrefabName => PlayButtonPanelView.Name;

    protected abstract void OnClickPlayButton();

    protected override void AfterShow()
    {
        View.Bind(Binder);
        Binder.BindAction(EventSource.LobbyPlayButton, _ => OnClickPlayButton(), "");
        lobbyModel.StateChanged += OnStateChanged;
        // The event tells only of later changes, so the present state is drawn by hand.
        OnStateChanged();
    }

    protected override void AfterHide()
    {
        Binder.Release(EventSource.LobbyPlayButton, "");
        lobbyModel.StateChanged -= OnStateChanged;
    }

    public void ChangeInteractable(bool isInteractable) => View.SetPlayButtonInteractable(isInteractable);

    protected virtual void OnStateChanged()
    {
        var state = lobbyModel.CurrentState;
        if (state == PlayButtonState.Undefined)
            return;
        // WaitResponse, for example, gives false: the button still shows the play text but is
        // locked, and so is going home. BlockCancel locks both under the cancel text, and CoolDown
        // leaves the former text standing.
        bool isFree = state is PlayButtonState.Play or PlayButtonState.Cancel;
        Log.Info($"ChangeInteractablesState: {isFree}, {isFree}");
        ChangeInteractable(isFree);
        UILayersNavigation.SetCanBackHomeState(isFree);
        if (state is PlayButtonState.Play or PlayButtonState.WaitResponse)
            View.SetPlayButtonText(Locales.GameUI.CreateroomBtnCreateMatchmaking, isQuiet: false);
        else if (state != PlayButtonState.CoolDown)
            View.SetPlayButtonText(Locales.GameUI.GuiBtnCancel, isQuiet: true);
    }
}
