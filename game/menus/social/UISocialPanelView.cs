using Mercavia.Engine;

namespace Mercavia;

/// <summary>The friends of a player, as large as the place that a lobby has for them.</summary>
public sealed class UISocialPanelView : BaseView
{
    Text _nobody = null!;

    public DynamicScrollRect PlayfabScrollRect { get; private set; } = null!;

    /// <summary>Says that there is nobody to show.</summary>
    public void ShowNobody(bool isShown) => _nobody.Object.Active = isShown;

    [Template(WindowNames.UISocialPanel)]
    static void Build(SceneObject root)
    {
        // Where lobbies have their friends, for whoever has no place for it.
        root.Rect.Place(1342, 136, 550, 718);
        var view = root.Add<UISocialPanelView>();
        var hollow = Kit.Hollow(root, Radius.Button).Fill().Object;
        view.PlayfabScrollRect = Kit.Scroll<DynamicScrollRect>(hollow, spacing: 6).Fill();
        view._nobody = Kit.Body(hollow, Locales.GameUI.LobbyTxtFriendsNone).Aligned(Alignment.Center).Fill(32, 0, 32, 0);
        view.ShowNobody(false);
    }
}
