/*
 * Lays out the league lobby as two groups that cover the same full screen, one for choosing and
 * one for the meeting, of which one is active at a time. Build creates both and leaves the choice
 * in front. ShowSearch switches between them and moves the play button, which serves both. The
 * panels for the leagues and their table are put into the placeholders from outside, while the
 * duel is built here.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>First the choice of a league, its table beside it; then, while a rival is looked for, the two who will meet.</summary>
public sealed class LeaguesLobbyView : LobbyView
{
    /// <summary>Of the player's own pawn.</summary>
    const float PierX = 262,
        PierY = 944;

    /// <summary>How far the choice steps aside.</summary>
    const float Aside = 120;

    OpacityGroup _choice = null!,
        _meeting = null!;
    LobbyPier _pier = null!;
    TileButton _previous = null!,
        _next = null!;

    public SceneObject LeaguesPlaceHolder { get; private set; } = null!;

    /// <summary>Where the league's table stands.</summary>
    public SceneObject LeaderboardPlaceholder { get; private set; } = null!;

    public LeagueDuelView Duel { get; private set; } = null!;

    /// <summary>
    /// The buttons and the swipe over the pier are two ways to the same change of pawn, so all are
    /// bound with one id.
    /// </summary>
    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _previous.BindSource(binder, EventSource.PlayerPanelPrevPawnBtn, id);
        _next.BindSource(binder, EventSource.PlayerPanelNextPawnBtn, id);
        binder.BindPawnSwipe(_pier.Swipe, id);
    }

    /// <summary>From the pawn's buttons, too, the table's rows would be nearer.</summary>
    public void LeadUp(Selectable control)
    {
        // An element that is already there is used again, so calling this for each new league only
        // replaces the way up.
        foreach (var button in new[] { _previous, _next })
            button.Object.GetOrAdd<NavigationElement>().Leads[Direction.Up] = control;
    }

    /// <summary>Before he has a seat.</summary>
    public void ShowPlayer(Entity services, RoomPlayerInfo player) => _pier.Show(services, player, PlayerColor.Blue);

    public void ShowSearch(bool isSearching)
    {
        // Whether the meeting is active is the only record of the state. A refresh without a
        // change stops here, and so does the first call with false, so nothing fades or slides on
        // opening.
        if (_meeting.Object.Active == isSearching)
            return;
        // The button is 620 wide: 650 puts its middle at 960, between the two players, and 688
        // puts it at 998 during the choice.
        PlayButtonPanelPlaceholder.Rect.Place(isSearching ? 650 : 688, 918, 620, 134);
        _choice.Object.Active = !isSearching;
        _meeting.Object.Active = isSearching;
        var shown = isSearching ? _meeting : _choice;
        // Set to nothing first, so that the fade begins there whatever was left from before.
        shown.Opacity = 0;
        shown.FadeTo(1, Pace.Screen).Alone();
        if (isSearching)
            return;
        // Jumps 120 to the left and then slides the same 120 back, so it comes to rest where it
        // stood at this call.
        LeaguesPlaceHolder.Rect.AnchoredPosition -= new System.Numerics.Vector2(Aside, 0);
        LeaguesPlaceHolder
            .Rect.SlideTo(LeaguesPlaceHolder.Rect.AnchoredPosition + new System.Numerics.Vector2(Aside, 0), Pace.Screen)
            .Alone();
    }

    public override void ShowCountdown(bool isVisible, double seconds) => Duel.ShowCountdown(isVisible, seconds);

    [Template(WindowNames.LeaguesLobbyView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<LeaguesLobbyView>();
        root.Add<NavigationMap>();
        view._choice = view.AddPlace("Choice", 0, 0, 1920, 1080).Add<OpacityGroup>();
        var choice = view._choice.Object;
        // What is added through this belongs to the choice, and disappears with it during a
        // search.
        SceneObject AddPlace(string name, float x, float y, float width, float height)
        {
            var place = choice.AddRect(name);
            place.Rect.Place(x, y, width, height);
            return place;
        }
        // The leagues end at 1308 and the table begins at 1332, which leaves 24 between them.
        view.LeaguesPlaceHolder = AddPlace("Leagues", 28, 128, 1280, 780);
        view.LeaderboardPlaceholder = AddPlace("Leaderboard", 1332, 136, 560, 916);
        view._pier = LobbyPier.Add(choice, PierX, PierY, 300);
        view._previous = Kit.IconButton(choice, Glaze.Shell, Symbol.CaretLeftBold, 76).Place(28, 948);
        view._next = Kit.IconButton(choice, Glaze.Shell, Symbol.CaretRightBold, 76).Place(420, 948);
        view._meeting = view.AddPlace("Meeting", 0, 0, 1920, 1080).Add<OpacityGroup>();
        view.Duel = LeagueDuelView.Add(view._meeting.Object);
        // ShowSearch reads its state from this, so it must start inactive while the choice is
        // active.
        view._meeting.Object.Active = false;
        // 998 is also the middle of the play button while a league is chosen, 688 + 310; change
        // them together.
        view.AddFrame(998);
    }
}
