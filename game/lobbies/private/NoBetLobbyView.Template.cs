/*
 * Builds the scene tree of the private table's window and stores in the view the parts that are
 * filled or switched later. Seats and mode buttons stand on the left, friends and the play button
 * on the right.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class NoBetLobbyView
{
    /// <summary>
    /// Ties Build to the name that the controller passes to CreateView.
    /// </summary>
    [Template(WindowNames.NoBetLobbyView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<NoBetLobbyView>().Center();
        root.Add<Entrance>();
        view.ButtonsPanel = UIButtonsPanel.Add(root).Place(28, 660, 1244, 392);
        view.PlayerGroup = UIPlayerGroup.Add(root).Place(28, 136);

        var panel = Kit.Panel(root).Place(1300, 136, 592, 752);
        var friends = view._friends = panel.Object;
        view._friendsHeading = Kit.Heading(friends, Locales.GameUI.LobbyTxtFriendsHeader).Place(32, 20, 440, 48).Object;
        view._addFriendButton = Kit.IconButton(friends, Glaze.Shell, Symbol.UserPlusBold, 60).At(1, 0, -24, 14);
        // Covers the area of both the table id and the friends list, as it is shown in their
        // stead.
        view._noServer = Kit.Hollow(friends, Radius.Button).Fill(24, 84, 24, 30).Object;
        Kit.Body(view._noServer, (LocaleKey)"lobby_txt_no_server").Aligned(Alignment.Center).Fill(40, 0, 40, 0);
        view.TableIdHandler = TableIdHandler.Add(friends).Place(24, 84, 544, 104);
        view.SocialPanelPlaceHolder = friends.AddRect("Friends");
        view.SocialPanelPlaceHolder.Rect.Fill(24, 208, 24, 30);
        var match = root.AddRect("Match");
        // Overlaps the friends panel and the play button, so it starts hidden.
        match.Rect.Place(1342, 136, 550, 916);
        view._match = root.World.Templates.Get(MatchPanelView.Name)!.Instantiate<MatchPanelView>(match);
        view._match.Hide();
        view._playPlace = root.AddRect("Play");
        view._playPlace.Rect.Place(1300, 916, 592, 136);
        view._play = Kit.Button(view._playPlace, Glaze.Sun, default, Symbol.PlayFill);
        // While nobody is in the list, the switches beside it lie nearer.
        view._play.Object.Add(new NavigationElement { Leads = { [Direction.Up] = panel } });
        // Has to follow the creation of _play.
        view.SetPlayButton(PlayButtonState.Play);
    }
}
