using Mercavia.Engine;

namespace Mercavia;

/// <summary>The table as it is seated: everybody's pawn and name, and by which rules they play.</summary>
public sealed partial class UIVersus : UIAnimatedWindowView
{
    /// <summary>Seconds from one seat to the next.</summary>
    const float DropStep = .06f;

    const float DropHeight = 120;

    VersusSeat[] _seats = [];
    SceneObject[] _versusImages = [];
    SceneObject _teamMode = null!,
        _quickGame = null!,
        _noBoosters = null!,
        _betGroup = null!;
    Text _mapName = null!,
        _betValue = null!,
        _startMoney = null!;

    /// <param name="services">Of the window.</param>
    public void ShowSeat(Entity services, RoomPlayerInfo seat, PlayerColor color) =>
        _seats[seat.SlotIndex].Show(services, seat, color, GetDevice(seat));

    /// <summary>For the numbers see <see cref="RoomPlayerInfo.PlayerPlatform"/>.</summary>
    static Picture GetDevice(RoomPlayerInfo seat) =>
        seat.IsBot ? Symbol.RobotFill
        : !string.IsNullOrEmpty(seat.OwnerId) ? Symbol.GameControllerFill
        : seat.PlayerPlatform switch
        {
            8 or 11 => Symbol.DeviceMobileFill,
            25 or 27 or 32 or 36 or 37 or 38 => Symbol.GameControllerFill,
            _ => Symbol.DesktopFill,
        };

    /// <summary>Partners don't play against each other.</summary>
    public void UpdateGameMode(GameModeSettings mode)
    {
        _versusImages[0].Active = _versusImages[2].Active = !mode.ModeTwoWithTwo;
        _teamMode.Active = mode.ModeTwoWithTwo;
        _quickGame.Active = mode.TimeMode == GameTimeMode.QuickGame;
        _noBoosters.Active = mode.GadgetsMode == GadgetsMode.NoGadgets;
        _betGroup.Active = mode.BetValue > 0;
        _startMoney.Object.Active = mode.StartsWithWaitingMoney;
        _betValue.Say(Formatter.MoneyToShortString(mode.BetValue));
    }

    /// <summary>Leaves out the slots where nobody sits, each with the mark before it, and lets the others drop in one after another.</summary>
    public void UpdateByPlayerIndexes(IReadOnlyCollection<int> slots)
    {
        for (int slot = 0; slot < _seats.Length; slot++)
            if (!slots.Contains(slot))
                _seats[slot].Object.Active = _versusImages[Math.Max(0, slot - 1)].Active = false;
        foreach (var (i, seat) in _seats.Where(seat => seat.Object.Active).Index())
            DropIn(seat.Card, i * DropStep);
    }

    void DropIn(SceneObject card, float delay)
    {
        var fade = card.GetOrAdd<OpacityGroup>();
        fade.Opacity = 0;
        card.Rect.AnchoredPosition = new(0, DropHeight);
        World
            .Tweens.Sequence(card)
            .Rest(delay)
            .Append(card.Rect.SlideTo(default, Pace.Screen).By(Eases.Back))
            .Insert(delay, fade.FadeTo(1, Pace.Change));
    }

    public void UpdateMapNameRxLocale(IRxLocale? name) => _mapName.Translate(name);
}
