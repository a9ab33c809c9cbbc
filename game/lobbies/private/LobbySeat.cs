/*
 * Shows one seat of a table in one of two states, taken or free, each with its own subtree of
 * which one is active at a time. Add builds both and starts with the free one; Show and
 * ShowEmptyPanel then switch between them. BindInteractiveUIElements ties the buttons to their
 * events with the slot number. The caller decides by Rights which buttons a taken seat offers, and
 * SetButtonsInteractable locks or unlocks them without changing which buttons are visible.
 */
using System.Numerics;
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
        /// <summary>
        /// The values are powers of two, so they combine: IsMaster with ChoosePawn is 1 + 8 = 9,
        /// and Show tests each by HasFlag.
        /// </summary>
        None = 0,
        /// <summary>
        /// It gives the seat its crown and brings no button with it.
        /// </summary>
        IsMaster = 1,
        Kick = 2,
        TeamUp = 4,
        ChoosePawn = 8,
        ChooseDevice = 16,
    }

    public const float Width = 296,
        Height = 500;

    /// <summary>
    /// The side of an arrow button; ShowDeviceSteps reckons with it, too.
    /// </summary>
    const float Arrow = 56;

    SceneObject _taken = null!,
        _pawn = null!,
        _dice = null!,
        _free = null!;
    Surface _tile = null!,
        _pier = null!,
        _role = null!;
    Text _name = null!,
        _freeName = null!,
        _roleName = null!;
    Icon _roleSign = null!;
    Avatar _face = null!;
    TileButton _kick = null!,
        _toMyTeam = null!,
        _guest = null!,
        _previousPawn = null!,
        _nextPawn = null!,
        _previousDevice = null!,
        _nextDevice = null!;
    XAxisSwipeArea _swipe = null!;
    /// <summary>
    /// Null until somebody first sits here. Show makes it once for the pawn and dice, and
    /// ShowEmptyPanel releases it.
    /// </summary>
    PlayerAttributes? _looks;

    public TileButton Bot { get; private set; } = null!;

    /// <summary>
    /// The slot goes along with each binding, so that a handler common to all seats knows which one
    /// was meant.
    /// </summary>
    public void BindInteractiveUIElements(IUIBinder binder, int slot)
    {
        Bot.BindSource(binder, EventSource.WndDummyNoBetAiLevelBtn, slot);
        _guest.BindSource(binder, EventSource.WndDummyNoBetHotSeatBtn, slot);
        _kick.BindSource(binder, EventSource.WndDummyPlayerPanelKickBtn, slot);
        _toMyTeam.BindSource(binder, EventSource.WndDummyNoBetToMyTeamBtn, slot);
        _previousPawn.BindSource(binder, EventSource.PlayerPanelPrevPawnBtn, slot);
        _nextPawn.BindSource(binder, EventSource.PlayerPanelNextPawnBtn, slot);
        binder.BindPawnSwipe(_swipe, slot);
        _previousDevice.BindSource(binder, EventSource.PlayerControlChoicePanelPreviousBtn, slot);
        _nextDevice.BindSource(binder, EventSource.PlayerControlChoicePanelNextBtn, slot);
    }

    /// <summary>Whoever is ready changes nothing any more.</summary>
    public void SetButtonsInteractable(bool isInteractable)
    {
        // Hidden buttons are set as well, so they are in the right state when Show or
        // ShowEmptyPanel brings them out.
        foreach (var button in new[] { Bot, _guest, _kick, _toMyTeam, _previousPawn, _nextPawn, _previousDevice, _nextDevice })
            button.Interactable = isInteractable;
        // Swiping does the same as the pawn arrows, so it is on just while they are visible and
        // can be pressed. Show applies the same rule, and thus the two methods can come in either
        // order.
        _swipe.Object.Active = isInteractable && _nextPawn.Object.Active;
    }

    /// <param name="canFill">Whether this client may give the seat to somebody.</param>
    public void ShowEmptyPanel(bool canFill)
    {
        (_taken.Active, _free.Active) = (false, true);
        (Bot.Object.Active, _guest.Object.Active) = (canFill, canFill);
        // The plus on the pier appears along with the buttons, under the same condition.
        _pier.Look = new PierLook(Free: true, Plus: canFill);
        // Without buttons below they stand in the middle.
        _pier.At(.5f, 0, 0, canFill ? 78 : 150);
        _freeName.At(.5f, 0, 0, canFill ? 236 : 316);
        // Nobody has sat here yet when Add calls this, hence the null check.
        _looks?.Release();
    }

    /// <param name="seat">Who sits here.</param>
    /// <param name="device">With what he plays, if he does so on this machine.</param>
    /// <param name="services">Of the lobby.</param>
    public void Show(Entity services, RoomPlayerInfo seat, PlayerColor color, Rights rights, Phrase device)
    {
        (_taken.Active, _free.Active) = (true, false);
        // A guest is a person whose seat has an owner: he plays on somebody's machine and has no
        // line of his own to show.
        bool isGuest = !seat.IsBot && !string.IsNullOrEmpty(seat.OwnerId);
        var glaze = color.Glaze();
        _tile.Look = new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .12f);
        _name.On(glaze);
        seat.InitPlayerNameRxLocale(this, name => _name.ShowName(nameof(LobbySeat), seat.SlotIndex, name));
        _name.LeadToProfile(seat.GameServiceId);
        // The first match wins, so a host keeps his crown whether he is ready or not. The tone
        // below still tells that he is.
        _roleSign.Picture =
            rights.HasFlag(Rights.IsMaster) ? Symbol.CrownSimpleFill
            : seat.IsBot ? Symbol.RobotFill
            : isGuest ? Symbol.GameControllerFill
            : seat.IsReady ? Symbol.CheckBold
            : Symbol.HourglassMediumFill;
        _roleSign.Tone = seat.IsReady ? Glaze.Leaf.Base : Ink.Text;
        // The order matters here as well: bots and guests never read as away or ready, and for the
        // rest a lost connection goes before readiness.
        _roleName.Say(
            seat.IsBot ? Locales.GameUI.LobbyTxtAi
            : isGuest
                ? device.IsEmpty ? Locales.GameUI.LobbyTxtHotseat
                    : device
            : !seat.IsConnected ? Locales.GameUI.LobbyTxtStatusAway
            : seat.IsReady ? Locales.GameUI.LobbyBtnReady
            : Locales.GameUI.LobbyBtnNotReady
        );
        _kick.Object.Active = rights.HasFlag(Rights.Kick);
        _toMyTeam.Object.Active = rights.HasFlag(Rights.TeamUp);
        _previousPawn.Object.Active = _nextPawn.Object.Active = rights.HasFlag(Rights.ChoosePawn);
        // The arrows' state has just been set above, so this has to follow it. After
        // SetButtonsInteractable(false) the area stays off even for somebody who may choose his
        // pawn.
        _swipe.Object.Active = _nextPawn is { Interactable: true, Object.Active: true };
        ShowDeviceSteps(rights.HasFlag(Rights.ChooseDevice));
        _face.Glaze = glaze;
        services.ShowPlayer(_face, seat, color, AvatarBehaviours.AvatarOrPortrait);
        // One object serves whoever sits here in turn; a second AddSeat would give the same pawn
        // and dice to two of them.
        _looks ??= services.PlayerAttributeProvider.AddSeat(_pawn, _dice);
        _looks.SetAttributes(seat, color);
    }

    /// <summary>What he plays with can be changed. The arrows take the place of his face, which a guest has from his pawn.</summary>
    void ShowDeviceSteps(bool isShown)
    {
        _previousDevice.Object.Active = _nextDevice.Object.Active = isShown;
        _face.Object.Active = !isShown;
        // Between the arrows 296 - 2 * (56 + 9) = 166 is left. They stand 5 from the edges and
        // reach to 61, so a gap of 4 remains on either side.
        _role.At(.5f, 0, 0, 408, isShown ? Width - 2 * (Arrow + 9) : 248, 48);
        // Without the face the words need no wide margin on the left, where it otherwise covers
        // the end of the strip.
        if (isShown)
            _roleName.Fill(8, 0, 8, 0);
        else
            _roleName.Fill(62, 0, 14, 0);
    }

    /// <summary>
    /// Both halves must be built before ShowEmptyPanel, which switches one off and places parts of
    /// the other.
    /// </summary>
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
        // The look depends on the player's colour, so Show sets it. Until then the tile is hidden.
        _tile = Kit.Surface(Object, null!).Fill();
        _taken = _tile.Object;
        // The glow is mere decoration and lets presses through.
        Kit.Surface(_taken, new GlowLook(SKColors.White.Faint(.55f))).At(.5f, 0, 0, 10, 330, 330).TakesHits = false;
        _pawn = _taken.AddRect("Pawn");
        // A point without size marks where the pawn stands, and whatever is put into it appears
        // three times as large.
        _pawn.Rect.Place(Width / 2, 276, 0, 0);
        _pawn.Transform.LocalScale = new Vector3(3, 3, 1);
        _name = Kit.Text(_taken, TextStyle.Heading).Aligned(Alignment.Center).At(.5f, 0, 0, 346, Width - 32, 46);
        // It gets no place here: ShowDeviceSteps sets that on each Show, since the width varies.
        _role = Kit.Surface(_taken, new PlateLook(Ink.Dark.Faint(.34f), 100));
        _roleName = Kit.Label(_role.Object).Toned(SKColors.White).Aligned(Alignment.Center);
        _face = Kit.Avatar(_taken, Glaze.Sea, default, 68).At(.5f, 0, -98, 398);
        var mark = Kit.Surface(_face.Object, new PlateLook(SKColors.White, 100, Shadow: Shadow.Pill)).At(0, 1, -8, 8, 34, 34);
        mark.TakesHits = false;
        _roleSign = Kit.Icon(mark.Object, default, 24).At(.5f, .5f);
        var dice = Kit.Art(_taken, default, 60).Place(Width / 2 + 36, 278);
        dice.Shadow = null;
        _dice = dice.Object.Add<UISpriteView>().Object;
        // The area spans the full width from 40 to 330, so the pawn arrows at 190 lie within it.
        // They are added after it.
        _swipe = PawnSwipe.Add(_taken).Place(0, 40, Width, 290);
        _kick = Kit.IconButton(_taken, Glaze.Shell, Symbol.XBold, 64).At(1, 0, 14, -14);
        _toMyTeam = Kit.IconButton(_taken, Glaze.Shell, Symbol.UsersThreeFill, 64).At(0, 0, 12, -14);
        _previousPawn = Kit.IconButton(_taken, Glaze.Shell, Symbol.CaretLeftBold, Arrow).At(0, 0, 5, 190);
        _nextPawn = Kit.IconButton(_taken, Glaze.Shell, Symbol.CaretRightBold, Arrow).At(1, 0, -5, 190);
        _previousDevice = Kit.IconButton(_taken, Glaze.Shell, Symbol.CaretLeftBold, Arrow).At(0, 0, 5, 404);
        _nextDevice = Kit.IconButton(_taken, Glaze.Shell, Symbol.CaretRightBold, Arrow).At(1, 0, -5, 404);
    }

    void BuildFree()
    {
        _free = Kit.Tray(Object).Fill().Object;
        // The pier and the words get just their size here, as ShowEmptyPanel places them higher or
        // lower depending on the buttons.
        _pier = Kit.Surface(_free, new PierLook(Free: true)).Sized(250, 125);
        _freeName = Kit.Text(_free, TextStyle.Heading, Locales.GameUI.LobbyTxtEmptySlot)
            .OnWater()
            .Aligned(Alignment.Center)
            .Sized(Width - 32, 46);
        Bot = Kit.Button(_free, Glaze.Shell, Locales.GameUI.LobbyTxtAi, Symbol.RobotFill).At(.5f, 0, 0, 310, 248, 72);
        _guest = Kit.Button(_free, Glaze.Shell, Locales.GameUI.LobbyTxtHotseat, Symbol.GameControllerFill).At(.5f, 0, 0, 396, 248, 72);
    }
}
