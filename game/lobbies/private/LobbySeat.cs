using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A seat of a table: who sits there, in his colour, or the ways to fill it. 296 by 500.</summary>
public sealed class LobbySeat : Component
{
    /// <summary>What this client may do with a taken seat, and whose it is.</summary>
    [Flags]
    public enum Rights
    {
        None = 0,
        IsMaster = 1,
        Kick = 2,
        TeamUp = 4,
        ChoosePawn = 8,
    }

    public const float Width = 296,
        Height = 500;

    const float Arrow = 56;

    SceneObject _taken = null!,
        _free = null!;
    Surface _tile = null!,
        _pier = null!;
    Text _name = null!,
        _roleName = null!;
    Icon _roleSign = null!;
    TileButton _kick = null!,
        _toMyTeam = null!,
        _guest = null!,
        _previousPawn = null!,
        _nextPawn = null!;
    XAxisSwipeArea _swipe = null!;
    CanvasPawn? _pawn;
    string _shown = "";

    public TileButton Bot { get; private set; } = null!;

    public void BindInteractiveUIElements(IUIBinder binder, int slot)
    {
        Bot.BindSource(binder, EventSource.WndDummyNoBetAiLevelBtn, slot);
        _guest.BindSource(binder, EventSource.WndDummyNoBetHotSeatBtn, slot);
        _kick.BindSource(binder, EventSource.WndDummyPlayerPanelKickBtn, slot);
        _toMyTeam.BindSource(binder, EventSource.WndDummyNoBetToMyTeamBtn, slot);
        _previousPawn.BindSource(binder, EventSource.PlayerPanelPrevPawnBtn, slot);
        _nextPawn.BindSource(binder, EventSource.PlayerPanelNextPawnBtn, slot);
        binder.BindPawnSwipe(_swipe, slot);
    }

    /// <summary>Whoever is ready changes nothing any more.</summary>
    public void SetButtonsInteractable(bool isInteractable)
    {
        foreach (var button in new[] { Bot, _guest, _kick, _toMyTeam, _previousPawn, _nextPawn })
            button.Interactable = isInteractable;
        _swipe.Object.Active = isInteractable && _nextPawn.Object.Active;
    }

    /// <param name="canFill">Whether this client may give the seat to somebody.</param>
    public void ShowEmptyPanel(bool canFill)
    {
        (_taken.Active, _free.Active) = (false, true);
        (Bot.Object.Active, _guest.Object.Active) = (canFill, canFill);
        _pier.Look = new PierLook(Free: true, Plus: canFill);
        SetPawn("", null);
    }

    /// <param name="seat">Who sits here.</param>
    /// <param name="device">With what he plays, if he does so on this machine.</param>
    /// <param name="pawn">Makes his pawn, when it isn't there yet.</param>
    public void Show(RoomPlayerInfo seat, PlayerColor color, Rights rights, Phrase device, Func<ICharacterView> pawn)
    {
        (_taken.Active, _free.Active) = (true, false);
        bool isGuest = !seat.IsBot && !string.IsNullOrEmpty(seat.OwnerId);
        var glaze = color.Glaze();
        _tile.Look = new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .12f);
        _name.On(glaze);
        seat.InitPlayerNameRxLocale(this, name => _name.Content = name);
        _name.LeadToProfile(seat.GameServiceId);
        _roleSign.Picture =
            rights.HasFlag(Rights.IsMaster) ? Symbol.CrownSimpleFill
            : seat.IsBot ? Symbol.RobotFill
            : isGuest ? Symbol.GameControllerFill
            : seat.IsReady ? Symbol.CheckBold
            : Symbol.HourglassMediumFill;
        _roleName.Say(
            seat.IsBot ? Locales.GameUI.LobbyTxtAi
            : isGuest
                ? device.IsEmpty ? Locales.GameUI.LobbyTxtHotseat
                    : device
            : seat.IsReady ? Locales.GameUI.LobbyBtnReady
            : Locales.GameUI.LobbyBtnNotReady
        );
        _kick.Object.Active = rights.HasFlag(Rights.Kick);
        _toMyTeam.Object.Active = rights.HasFlag(Rights.TeamUp);
        _previousPawn.Object.Active = _nextPawn.Object.Active = rights.HasFlag(Rights.ChoosePawn);
        _swipe.Object.Active = _nextPawn is { Interactable: true, Object.Active: true };
        SetPawn($"{seat.IconId} {color}", pawn);
    }

    void SetPawn(string what, Func<ICharacterView>? make)
    {
        if (_shown == what)
            return;
        _shown = what;
        _pawn?.Object.Destroy();
        _pawn = make == null ? null : CanvasPawn.Add(_taken, make(), 3).Place(Width / 2, 276, 0, 0);
    }

    public static LobbySeat Add(SceneObject parent)
    {
        var seat = parent.AddRect("Seat").Add<LobbySeat>();
        seat.Rect.Size = new(Width, Height);
        seat.BuildTaken();
        seat.BuildFree();
        seat.ShowEmptyPanel(false);
        return seat;
    }

    void BuildTaken()
    {
        _tile = Kit.Surface(Object, null!).Fill();
        _taken = _tile.Object;
        Kit.Surface(_taken, new GlowLook(SKColors.White.Faint(.55f))).At(.5f, 0, 0, 10, 330, 330).TakesHits = false;
        _name = Kit.Text(_taken, TextStyle.Heading).Aligned(Alignment.Center).At(.5f, 0, 0, 346, Width - 32, 46);
        var role = Kit.Surface(_taken, new PlateLook(Ink.Dark.Faint(.34f), 100)).At(.5f, 0, 0, 408, 220, 48).Object;
        var row = role.Add<RowLayout>();
        (row.Alignment, row.Spacing) = (Alignment.Center, Space.Tight);
        _roleSign = Kit.Icon(role, default, 28, SKColors.White);
        _roleName = Kit.Label(role).Toned(SKColors.White);
        _swipe = PawnSwipe.Add(_taken).Place(0, 40, Width, 290);
        _kick = Kit.IconButton(_taken, Glaze.Shell, Symbol.XBold, 64).At(1, 0, 14, -14);
        _toMyTeam = Kit.IconButton(_taken, Glaze.Shell, Symbol.UsersThreeFill, 64).At(0, 0, 12, -14);
        _previousPawn = Kit.IconButton(_taken, Glaze.Shell, Symbol.CaretLeftBold, Arrow).At(0, 0, 5, 190);
        _nextPawn = Kit.IconButton(_taken, Glaze.Shell, Symbol.CaretRightBold, Arrow).At(1, 0, -5, 190);
    }

    void BuildFree()
    {
        _free = Kit.Tray(Object).Fill().Object;
        _pier = Kit.Surface(_free, new PierLook(Free: true)).At(.5f, 0, 0, 78, 250, 125);
        Kit.Text(_free, TextStyle.Heading, Locales.GameUI.LobbyTxtEmptySlot)
            .OnWater()
            .Aligned(Alignment.Center)
            .At(.5f, 0, 0, 236, Width - 32, 46);
        Bot = Kit.Button(_free, Glaze.Shell, Locales.GameUI.LobbyTxtAi, Symbol.RobotFill).At(.5f, 0, 0, 310, 248, 72);
        _guest = Kit.Button(_free, Glaze.Shell, Locales.GameUI.LobbyTxtHotseat, Symbol.GameControllerFill).At(.5f, 0, 0, 396, 248, 72);
    }
}
