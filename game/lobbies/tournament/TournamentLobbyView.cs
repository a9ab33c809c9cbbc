/*
 * Builds the tournament lobby's screen and shows on it what the controller passes in. Build must
 * have run before anything else, as it sets the pier, the arrows and the seats. ShowPlayer draws
 * the player's own pawn, ShowSelectPawnButtons opens or closes its choice, and the controller
 * fills the cards one by one through Seats.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The player on the left, who can still choose his pawn, and the seats on the right; between them stands what they play for.</summary>
public sealed class TournamentLobbyView : LobbyView
{
    const float Middle = 998,
        PierX = 342;

    /// <summary>
    /// As many cards as a room has places; the controller fills them from the front and shows the
    /// rest as free.
    /// </summary>
    readonly TournamentSeatView[] _seats = new TournamentSeatView[MatchmakingConst.MaxPlayersInGameRoom];
    LobbyPier _pier = null!;
    TileButton _previous = null!,
        _next = null!;

    public IReadOnlyList<TournamentSeatView> Seats => _seats;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        _previous.BindSource(binder, EventSource.PlayerPanelPrevPawnBtn, id);
        _next.BindSource(binder, EventSource.PlayerPanelNextPawnBtn, id);
        binder.BindPawnSwipe(_pier.Swipe, id);
    }

    public void ShowSelectPawnButtons(bool isShown) => _previous.Object.Active = _next.Object.Active = _pier.Swipe.Object.Active = isShown;

    public void ShowPlayer(Entity services, RoomPlayerInfo player, PlayerColor color) => _pier.ShowPawn(services, player, color);

    [Template(WindowNames.TournamentLobbyView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<TournamentLobbyView>();
        root.Add<NavigationMap>();
        AddCup(root);
        view._pier = LobbyPier.Add(root, PierX, 716, 640, 380, below: .32f, nameHeight: 80);
        view._previous = Kit.IconButton(root, Glaze.Shell, Symbol.CaretLeftBold, 84).Place(40, 920);
        view._next = Kit.IconButton(root, Glaze.Shell, Symbol.CaretRightBold, 84).Place(560, 920);
        // Steps of 232 leave 12 between cards 220 high: the first stands at 136, the second at
        // 368.
        for (int i = 0; i < view._seats.Length; i++)
            view._seats[i] = TournamentSeatView.Add(root, 1332, 136 + i * 232);
        view.AddFrame(Middle);
    }

    /// <summary>The cup on its pier, and boats that race for it.</summary>
    static void AddCup(SceneObject root)
    {
        // Half of 680 is 340, which centres the glow on Middle; it must not catch presses.
        Kit.Surface(root, new GlowLook(SKColors.White.Faint(.7f))).Place(Middle - 340, 110, 680, 680).TakesHits = false;
        PierLook.Add(root, Middle, 640, 420);
        Kit.Art(root, Emoji.Trophy, 400).Place(Middle - 200, 270);
        foreach (var (x, y, size) in new[] { (704, 226, 104f), (1180, 250, 118f), (1136, 690, 158f) })
            Kit.Art(root, Emoji.Sailboat, size).Place(x, y);
    }
}
