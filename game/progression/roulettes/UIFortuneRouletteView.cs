using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>A wheel of prizes with what belongs to it. All wheels wear it.</summary>
public sealed partial class UIFortuneRouletteView : UIAnimatedWindowView
{
    /// <summary>Seconds in which the rays turn once.</summary>
    const float RaysTime = 90;

    /// <summary>Seconds until the wheel can be skipped: who clicks twice wants to see it.</summary>
    const float SkipAfter = .8f;

    /// <summary>Wide enough for the names of the wheels to be read from a sofa.</summary>
    const float DoorWidth = 264,
        DoorHeight = 204;

    double _turnsSince;

    Art _rays = null!;
    Ribbon _words = null!;
    OpacityGroup _ribbon = null!;
    SceneObject _doors = null!;

    public Roulette Wheel { get; private set; } = null!;

    /// <summary>Stands in for everything until the wheel is known.</summary>
    public Placeholder Note { get; private set; } = null!;

    public LootboxConsumeButton Spin { get; private set; } = null!;

    public TileButton SpinAll { get; private set; } = null!;

    public TileButton GetTicket { get; private set; } = null!;

    public TileButton Schedule { get; private set; } = null!;

    public TileButton Skip { get; private set; } = null!;

    public bool CanSkip => World.Clock.Time > _turnsSince + SkipAfter;

    protected override void OnCreate() => _rays.Rect.TurnTo(-360, RaysTime).Endless();

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        Spin.BindSource(binder, EventSource.WndFortuneRouletteSpin, id);
        SpinAll.BindSource(binder, EventSource.WndFortuneRouletteSpinAll, id);
        GetTicket.BindSource(binder, EventSource.WndFortuneRouletteGetSpinTicket, id);
        Schedule.BindSource(binder, EventSource.WndFortuneRouletteSchedule, id);
        Skip.BindSource(binder, EventSource.WndFortuneRouletteSkipAnimation, id);
    }

    public void Tell(Phrase words) => _words.Text.Say(words);

    /// <summary>What was won has a ribbon of its own, in the same place.</summary>
    public void ShowWords(bool isShown) => _ribbon.FadeTo(isShown ? 1 : 0, Pace.Change).Alone();

    /// <summary>Offers to turn the wheel, or says when that can be done again.</summary>
    public void ShowSpin(bool isOffered, ITimeProvider clock, DateTime? end) =>
        Offer(Spin, isOffered, Locales.GameUI.FortuneRouletteTxtSpinButton, default, clock, end);

    /// <summary>Offers more tickets, or says when there are some again.</summary>
    public void ShowTickets(bool isOffered, ITimeProvider clock, DateTime? end) =>
        Offer(GetTicket, isOffered, Locales.GameUI.FortuneRouletteTxtGetSpinButton, Symbol.PlusBold, clock, end);

    static void Offer(LabelButton button, bool isOffered, Phrase caption, Picture sign, ITimeProvider clock, DateTime? end)
    {
        button.Icon.Object.Active = end != null || !sign.IsNone;
        if (end is { } moment)
        {
            TimerView.On(button).Run(clock, moment);
            return;
        }
        button.Get<TimerView>()?.Stop();
        button.Say(caption);
        (button.Icon.Picture, button.Interactable) = (sign, isOffered);
    }

    /// <summary>Adds a way to another wheel, on the left first.</summary>
    public void AddDoor(Picture wheel, Phrase name, Observable<int> waiting, Action open)
    {
        int side = _doors.Children.Any() ? 1 : 0;
        var door = Kit.ArtButton(_doors, wheel, name).At(side, .5f, (1 - 2 * side) * Space.Screen, 0, DoorWidth, DoorHeight);
        door.Clicked.Set(open);
        door.Badge.Follow(waiting);
    }

    /// <summary>While the wheel turns it can only be skipped.</summary>
    public void ShowTurning(bool isTurning)
    {
        // One is there before the other goes, so that the focus of a gamepad finds it.
        (isTurning ? Skip : Spin).Object.Active = true;
        (isTurning ? (LabelButton)Spin : Skip).Object.Active = false;
        _turnsSince = World.Clock.Time;
        if (!isTurning)
            Wheel.Rest();
        foreach (var other in _doors.GetAllInChildren<TileButton>().Append(Schedule))
            other.Interactable = !isTurning;
    }
}
