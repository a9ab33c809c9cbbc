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
        if (model.RoomSettings.GameModeSettings.MapSettings.Definition is { } map)
            View.ShowBoard(map.LockitKeyName, World.Assets.Load<Sprite>(map.PreviewPath));
        View.ShowRules(model.QuickGame, !model.WithoutBoosters, model.TeamMode);
    }
}
