using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The friends of a player, as large as the place that a lobby has for them. Whoever has blocked somebody finds him on a tab beside them.
/// </summary>
public sealed class UISocialPanelView : BaseView
{
    const float TabsHeight = 62;

    Placeholder? _nobody;
    Tabs _tabs = null!;
    SceneObject _friends = null!;

    public DynamicScrollRect PlayfabScrollRect { get; private set; } = null!;

    public DynamicScrollRect BlockedScrollRect { get; private set; } = null!;

    /// <summary>Offers the list of those who are blocked, or shows friends alone.</summary>
    public void ShowBlocked(bool isShown)
    {
        _tabs.Object.Active = isShown;
        _friends.Rect.Fill(0, isShown ? TabsHeight + Space.Small : 0, 0, 0);
        if (!isShown)
            _tabs.Selected = 0;
    }

    /// <summary>Says that there is nobody to show.</summary>
    public void ShowNobody(bool isShown, IRxLocale words)
    {
        _nobody ??= Kit.Placeholder(PlayfabScrollRect.Object.Parent!, default, Emoji.Handshake);
        _nobody.SayEmpty(Phrase.Of(words));
        _nobody.ShowEmpty(isShown);
    }

    [Template(WindowNames.UISocialPanel)]
    static void Build(SceneObject root)
    {
        // Where lobbies have their friends, for whoever has no place for it.
        root.Rect.Place(1342, 136, 550, 718);
        var view = root.Add<UISocialPanelView>();
        var tabs = view._tabs = Kit.Tabs(root, Locales.GameUI.SocialTxtFriendlist, Locales.GameUI.SocialTxtBlocked);
        (tabs.Rect.AnchorMin, tabs.Rect.AnchorMax) = (new(0, 1), new(1, 1));
        (tabs.Rect.OffsetMin, tabs.Rect.OffsetMax) = (new(0, -TabsHeight), default);
        view._friends = root.AddRect("Lists");
        var hollow = Kit.Hollow(view._friends, Radius.Button).Fill().Object;
        var blocked = Kit.Hollow(view._friends, Radius.Button).Fill().Object;
        view.BlockedScrollRect = Kit.Scroll<DynamicScrollRect>(blocked, spacing: 6).Fill();
        blocked.Active = false;
        tabs.Changed.Add(tab => (hollow.Active, blocked.Active) = (tab == 0, tab == 1));
        view.PlayfabScrollRect = Kit.Scroll<DynamicScrollRect>(hollow, spacing: 6).Fill();
        view.ShowBlocked(false);
    }
}
