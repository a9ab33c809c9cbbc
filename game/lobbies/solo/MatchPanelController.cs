/*
 * Copies board and rules from the lobby model into the view, once when shown and again at each
 * change of the room's properties.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells who waits at a table what will be played there.</summary>
public sealed class MatchPanelController(SoloLobbyModel model, IUIBinder binder, SceneObject placeholder, IContext context)
    : ScreenElement<MatchPanelView>(binder, placeholder, context)
{
    protected override string ViewPrefabName => MatchPanelView.Name;

    protected override void AfterShow()
    {
        model.RoomPropertiesChanged += Update;
        Update();
    }

    protected override void AfterHide() => model.RoomPropertiesChanged -= Update;

    void Update()
    {
        View.ShowBoard(model.RoomSettings.GameModeSettings.MapSettings.Definition);
        // Only two time modes can come out here, and the boosters are negated because the view
        // asks whether there are gadgets.
        View.ShowRules(model.QuickGame ? GameTimeMode.QuickGame : GameTimeMode.NormalGame, !model.WithoutBoosters, model.TeamMode);
    }
}
