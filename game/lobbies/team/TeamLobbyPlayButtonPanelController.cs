using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says that the player is ready, or takes it back.</summary>
public sealed class TeamLobbyPlayButtonPanelController(TeamLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : LobbyPlayButtonPanelController<TeamLobbyModel>(model, binder, placeholder, context)
{
    protected override void OnClickPlayButton() => LobbyModel.Play();
}
