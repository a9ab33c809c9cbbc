/*
 * Lays out the mailbox window: tabs and the fill bar on top, below them the news page and the mail
 * page, where letters and people share the room.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UINotificationsWindowView
{
    const float PeopleWidth = 448;

    [Template(WindowNames.UINotificationsWindowMobile)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UINotificationsWindowView>();
        var body = view.Frame(Locales.GameUI.NotificationsTxtHeader, 1400, 900).Body;
        view._tabsContainer = Kit.Tabs(body).Place(0, 0, 520, 72);
        view._fillnesIndicatorText = Kit.Label(body).Beside().Aligned(Alignment.Right).Place(560, 0, 520, 72);
        view._fillnes = Kit.Progress(body, Glaze.Leaf).Place(1096, 22, 232, 28);
        view.Announcements = AnnouncementsBlock.Add(view._tabsContainer.AddPage(Locales.GameUI.NotificationsTxtTabNews));

        // Added after the news, because the view finds its pages by number: News is 0 and Mail is
        // 1.
        var mail = view._tabsContainer.AddPage(Locales.GameUI.NotificationsTxtTabMail);
        view._letterSheet = Kit.Hollow(mail, Radius.Button);
        view._mail = Kit.Scroll(view._letterSheet.Object, 12).Fill().Content!.Object;
        view._nothing = Kit.Placeholder(
            view._letterSheet.Object,
            Locales.GameUI.NotificationsTxtNoLetters,
            Emoji.ClosedMailboxWithRaisedFlag
        );
        // The line below stretches the sheet over the page's height at the right edge, 448 wide.
        view._friendSheet = Kit.Hollow(mail, Radius.Button).At(1, 0, 0, 0, PeopleWidth, 0);
        (view._friendSheet.Rect.AnchorMin, view._friendSheet.Rect.SizeDelta) = (new(1, 0), new(PeopleWidth, 0));
        view._friends = Kit.Scroll(view._friendSheet.Object, 12).Fill().Content!.Object;
        // Comes last, as it uses the placeholder and both sheets. With no letters or people yet,
        // it hides the people's sheet and gives the letters the full width.
        view.Arrange();
    }
}
