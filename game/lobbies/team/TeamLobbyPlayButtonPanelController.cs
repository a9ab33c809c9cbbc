using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says that the player is ready, or takes it back.</summary>
public sealed class TeamLobbyPlayButtonPanelController(TeamLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : LobbyPlayButtonPanelController<TeamLobbyModel>(model, binder, placeholder, context)
{
    protected override void AfterShow()
    {
        base.AfterShow();
        LobbyModel.RoomPropertiesChanged += ShowStake;
    }

    protected override void AfterHide()
    {
        base.AfterHide();
        LobbyModel.RoomPropertiesChanged -= ShowStake;
    }

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        ShowStake();
    }

    /// <summary>Nobody stakes anything unasked. As long as the button still says "Cancel" there is no room for it.</summary>
    void ShowStake() => View.SetStake(LobbyModel.CurrentState == PlayButtonState.CoolDown ? 0 : LobbyModel.NextStake);

    protected override void OnClickPlayButton() => LobbyModel.Play();
}
