/*
 * Builds the screen of the solo lobby in code and offers places into which other panels are put.
 * Build is the template: it adds the view to the root, makes the pier, arrows, frame and prize
 * plate, and fills the fields that start as null!, so the binding and Show methods need it to have
 * run. After that ShowChoice, ShowPrize and ShowPlayer only change what stands there.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The player on his pier between stakes and tables, round him the piers of those who will come, and over them what he can win.</summary>
public sealed class SoloLobbyView : LobbyView
{
    const float PierX = 935,
        PierY = 762;

    LobbyPier _pier = null!;
    TileButton _previous = null!,
        _next = null!;
    SceneObject _start = null!,
        _prize = null!;
    Text _winner = null!,
        _sum = null!;

    /// <summary>
    /// Lies inside the start column, as the place for the rules does, so both vanish with
    /// ShowChoice(false).
    /// </summary>
    public SceneObject ExistingRoomsPlaceholder { get; private set; } = null!;

    public SceneObject GameModePanelPlaceholder { get; private set; } = null!;

    public SceneObject MatchPlaceholder { get; private set; } = null!;

    public SceneObject PlayersPanelPlaceholder { get; private set; } = null!;

    public SceneObject ReturnPanelPlaceholder { get; private set; } = null!;

    public SceneObject RatingPlaceholder { get; private set; } = null!;

    public OfferButtonView Offer { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _previous.BindSource(binder, EventSource.PlayerPanelPrevPawnBtn, id);
        _next.BindSource(binder, EventSource.PlayerPanelNextPawnBtn, id);
        binder.BindPawnSwipe(_pier.Swipe, id);
    }

    /// <summary>He hasn't pressed Play yet: pawn, table and rules are still his to choose.</summary>
    public void ShowChoice(bool isShown) =>
        _previous.Object.Active = _next.Object.Active = _pier.Swipe.Object.Active = _start.Active = isShown;

    /// <summary>What a winner gets.</summary>
    /// <param name="prize">0 hides it.</param>
    /// <param name="isShared">There are two winners.</param>
    public void ShowPrize(Stakes prize, bool isShared)
    {
        // Only the least of the stakes decides: with Least at 0 the plate is hidden, though its
        // texts are still set below.
        _prize.Active = prize.Least > 0;
        _winner.Say((LocaleKey)(isShared ? "lobby_txt_prize_team" : "lobby_txt_prize"));
        // The sum goes in as a function and not as finished text, so the formatter runs whenever
        // LiveWords calls it.
        _sum.Say(new LiveWords(() => prize.Write(sum => Formatter.MoneyToShortString(sum))));
    }

    public void ShowPlayer(Entity services, RoomPlayerInfo seat, PlayerColor color) => _pier.Show(services, seat, color);

    [Template(nameof(SoloLobbyView))]
    static void Build(SceneObject root)
    {
        var view = root.Add<SoloLobbyView>();
        root.Add<NavigationMap>();
        view.PlayersPanelPlaceholder = view.AddPlace("Players", 625, 136, 620, 600);
        view._pier = LobbyPier.Add(root, PierX, PierY, 460);
        view._previous = Kit.IconButton(root, Glaze.Shell, Symbol.CaretLeftBold, 84).Place(PierX - 335, 690);
        // The offsets make the arrows symmetrical: 84 wide, the left one runs from 600 to 684 and
        // the right one from 1186 to 1270, so both outer edges are 335 away from PierX. Another
        // button size needs another offset here, as 251 is 335 - 84.
        view._next = Kit.IconButton(root, Glaze.Shell, Symbol.CaretRightBold, 84).Place(PierX + 251, 690);
        view.AddFrame();
        view.AddPrize();
        view.RatingPlaceholder = view.AddPlace("Rating", 28, 136, 500, 916);
        view.ReturnPanelPlaceholder = view.AddPlace("Return", 294, 152, 208, 60);
        view.MatchPlaceholder = view.AddPlace("Match", 1342, 136, 550, 916);
        // Takes the same rectangle as Match above. ShowChoice switches this one alone, so a change
        // of size or position has to be made in both.
        var start = view._start = view.AddPlace("Start", 1342, 136, 550, 916);
        var column = start.Add<ColumnLayout>();
        (column.Spacing, column.StretchesWidth) = (Space.Gutter, true);
        view.ExistingRoomsPlaceholder = start.AddRect("Tables");
        // The tables stretch to take the height that the rules and the offer leave in the column.
        view.ExistingRoomsPlaceholder.Add<LayoutElement>().FlexibleHeight = 1;
        view.GameModePanelPlaceholder = start.AddRect("Rules");
        view.GameModePanelPlaceholder.Add<LayoutElement>();
        view.Offer = OfferButtonView.AddLine(start, 124);
    }

    /// <summary>Where he reads later who is waited for.</summary>
    void AddPrize()
    {
        // Counted from the middle of the canvas, so PierX has to lose half the reference width:
        // were that 1920, the plate would stand at 935 - 960 = -25.
        _prize = Plates.Add(Object).At(.5f, 0, PierX - Canvas.ReferenceWidth / 2, PlateTop, 0, PlateHeight).Object;
        var row = _prize.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.FollowsReading) = (Alignment.Center, Space.Small, true);
        row.Padding = new Padding(Space.Gutter, 0, Space.Wide, 0);
        // The plate was placed with a width of 0 and gets its real one here, from the row of texts
        // and pictures in it.
        _prize.Add<SizeFitter>().FitsWidth = true;
        Kit.Art(_prize, Emoji.Trophy, 58);
        _winner = Kit.Text(_prize, TextStyle.Strong).Toned(SKColors.White);
        Kit.Art(_prize, Coins.Chip, 44).Shadow = null;
        _sum = Kit.Heading(_prize).Toned(Glaze.Sun.Light);
    }
}
