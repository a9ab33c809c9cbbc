using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says that the player plays for what the match costs, and takes it back.</summary>
/// <param name="price">Null while it isn't known.</param>
public sealed class TablePlayButtonPanelController(
    StakeLobbyModel model,
    Func<IPrice?> price,
    IUIBinder binder,
    SceneObject placeholder,
    IContext context
) : LobbyPlayButtonPanelController<StakeLobbyModel>(model, binder, placeholder, context)
{
    protected override void OnClickPlayButton() => LobbyModel.TogglePlay();

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        // It says Cancel for a moment longer.
        View.SetPrice(LobbyModel.IsPlay || LobbyModel.CurrentState == PlayButtonState.CoolDown ? null : price());
    }
}
