using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>A friend calls the player to his table: a note over every screen. Nothing is lost with it, for the mailbox has the invitation.</summary>
public sealed class UIInvitationNote : Component
{
    const float Width = 800,
        Height = 96;

    Entity _services = null!;
    Action _onInterrupted = null!;

    public PlayfabInviteData Invite { get; private set; } = null!;

    protected override void OnUpdate()
    {
        bool isInterrupted = _services.StartupManager.IsBusy;
        if (isInterrupted)
            _onInterrupted();
        // In his mailbox he finds it, too.
        if (isInterrupted || _services.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndNotifications))
            Object.Destroy();
    }

    /// <param name="onInterrupted">He goes to another screen or table, and hasn't answered.</param>
    public static UIInvitationNote Show(Entity services, PlayfabInviteData invite, Profile sender, Action onInterrupted)
    {
        // Between the player's plate and his purse, which grows.
        var sheet = Kit.Panel(services.UIRoot.GuiLayerHolder.GetLayer(GUILayer.Splash)!.Transform.Object)
            .At(.5f, 0, -120, 12, Width, Height)
            .Object;
        var note = sheet.Add<UIInvitationNote>();
        (note._services, note.Invite, note._onInterrupted) = (services, invite, onInterrupted);
        services.ShowPerson(Kit.Avatar(sheet, Glaze.Sea, default, 68).Place(16, 10), sender.PlayerId, sender.AvatarUrl);
        var words = Kit.Text(
                sheet,
                TextStyle.Strong with
                {
                    Wraps = true,
                },
                Locales.GameUI.ViralityFriendsInvitationMailTxt(FriendProfile.Of(sender).Name)
            )
            .Place(104, 4, Width - 400, 80);
        (words.Tags, words.Even) = (false, true);
        var join = Kit.Button(sheet, Glaze.Leaf, Locales.GameUI.GuiBtnJoin).At(1, 0, -94, 10, 180, 66);
        join.Answers = sheet.Rect;
        join.Clicked.Add(() =>
        {
            sheet.Destroy();
            services.InvitesHandler.InvokeInviteTrigger(invite.RoomKey);
        });
        Kit.IconButton(sheet, Glaze.Shell, Symbol.XBold, 66).At(1, 0, -16, 10).Clicked.Add(sheet.Destroy);
        // It comes by itself: whoever presses something just then doesn't mean it.
        sheet.Add(new NavigationMap { YieldsFocus = true });
        sheet.Add<OpacityGroup>().Opacity = 0;
        sheet.Get<OpacityGroup>()!.FadeTo(1, Pace.WindowIn);
        sheet.World.PlayFx(Sounds.DialogInvitation);
        return note;
    }
}
