using Mercavia.Engine;

namespace Mercavia;

/// <summary>Looks for a table where every match costs the same, and takes that back.</summary>
/// <param name="price">Null while it isn't known.</param>
public sealed class TablePlayButtonPanelController(
    TableLobbyModel model,
    Func<IPrice?> price,
    IUIBinder binder,
    SceneObject placeholder,
    IContext context
) : LobbyPlayButtonPanelController<TableLobbyModel>(model, binder, placeholder, context)
{
    protected override void OnClickPlayButton() => LobbyModel.Play();

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        // It says Cancel for a moment longer.
        View.SetPrice(LobbyModel.IsPlay || LobbyModel.CurrentState == PlayButtonState.CoolDown ? null : price());
    }
}
