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

    /// <summary>Nobody stakes anything unasked.</summary>
    void ShowStake() => View.SetStake(LobbyModel.NextStake);

    protected override void OnClickPlayButton() => LobbyModel.Play();
}
