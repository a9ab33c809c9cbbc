using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Turns a wheel of prizes. What comes is the backend's to say; here it is only shown. Whoever leaves while the wheel turns gets his prize
/// at once, or as soon as the answer is there.
/// </summary>
public abstract class UIRouletteControllerBase(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <summary>Half tones by which the clicks of a fast wheel are higher.</summary>
    const float FastPitch = 7;

    /// <summary>Seconds in which the won prize is looked at on its wheel.</summary>
    const float Look = .55f;

    /// <summary>All wheels, in a round.</summary>
    static readonly (LogicAtomWindowLobby Window, Picture Wheel)[] Wheels =
    [
        (LogicAtomWindowLobby.WndMainMenuFortuneRoulette, Mercavia.Wheels.Fortune),
        (LogicAtomWindowLobby.WndTournamentRoulette, Mercavia.Wheels.Tournament),
        (LogicAtomWindowLobby.WndCapitalistRoulette, Mercavia.Wheels.Capitalist),
    ];

    IReadOnlyList<RoulettePie> _pies = [];

    protected UIFortuneRouletteView View { get; private set; } = null!;

    protected abstract IRouletteManagerBase RouletteManager { get; }

    protected abstract Phrase Description { get; }

    /// <summary>This one's place among them.</summary>
    int Own => Array.FindIndex(Wheels, wheel => wheel.Window == TypeWindow);

    /// <summary>From the press until the prize has been taken.</summary>
    protected bool IsSpinning { get; private set; }

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        (IsSpinning, _pies) = (false, []);
        View = CreateView<UIFortuneRouletteView>(binder, WindowNames.UIFortuneRoulette, GUILayer.Windows, WindowId);
        View.Tell(Description);
        foreach (int step in new[] { Wheels.Length - 1, 1 })
        {
            var (window, wheel) = Wheels[(Own + step) % Wheels.Length];
            View.AddDoor(wheel, window.GetTitle(), WaitingThings.Behind(window), () => LobbyUIManager.ShowWindow(window));
        }
        View.Wheel.Clicked += speed => AudioManager?.PlayFx(Sounds.FortuneWheelRotation, speed * FastPitch);
        RouletteManager.DataUpdated += UpdateViewState;
        AtClose(() => RouletteManager.DataUpdated -= UpdateViewState);
        if (RouletteManager.IsInitialized)
            UpdateViewState();
        else
            Ask();
    }

    void Ask()
    {
        View.Note.ShowLoading();
        RouletteManager.RequestData(WhileOpen(() => View.Note.ShowFailure(Ask)));
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndFortuneRouletteSpin, Spin, WindowId);
        binder.BindAction(
            EventSource.WndFortuneRouletteSkipAnimation,
            () =>
            {
                if (View.CanSkip)
                    View.Wheel.SkipSpinAnimation();
            },
            WindowId
        );
        binder.BindAction(
            EventSource.WndFortuneRouletteSchedule,
            () => LobbyUIManager.Show(new RouletteSchedule(RouletteManager, Wheels[Own].Wheel)),
            WindowId
        );
    }

    /// <summary>Puts on the buttons what can be done now.</summary>
    protected abstract void ShowButtons();

    void UpdateViewState()
    {
        if (IsSpinning)
            return;
        View.Note.ShowEmpty(false);
        // A new day has a wheel of its own.
        if (!_pies.SequenceEqual(RouletteManager.Rewards))
        {
            _pies = RouletteManager.Rewards;
            View.Wheel.PopulateElements([.. _pies.Select(Describe)]);
        }
        View.ShowTurning(false);
        ShowButtons();
    }

    /// <summary>The rarer a prize comes, the finer is its field.</summary>
    Thing Describe(RoulettePie pie) =>
        SkinIndicatorFactory.Describe(pie.Type, (ulong)pie.Value)! with
        {
            Picture = Picture.At(SkinIndicatorFactory.GetDefinition(pie.Type)!.RoulettePreviewPath),
            Glaze = RarityLook.Glazes[
                pie.Weight switch
                {
                    >= 20 => 1,
                    >= 8 => 2,
                    >= 3 => 3,
                    _ => 4,
                }
            ],
        };

    protected virtual void Spin() => Turn(RouletteManager.GetRouletteReward);

    /// <param name="ask">Has the backend draw, with what to do then and what else.</param>
    protected void Turn(Action<Action<IReadOnlyList<Reward>>, Action> ask)
    {
        if (IsSpinning || !RouletteManager.CanSpin)
            return;
        IReadOnlyList<Reward>? prizes = null;
        IsSpinning = true;
        View.ShowTurning(true);
        ShowButtons();
        View.Wheel.PrepareToSpin();
        AudioManager?.PlayFx(Sounds.FortuneSpinParticle);
        bool isOpen = true;
        AtClose(() =>
        {
            isOpen = false;
            HandOver();
        });
        ask(
            given =>
            {
                prizes = given;
                if (isOpen && FindPie(given) is { } pie)
                    View.Wheel.SpinTheWheel(pie, ShowPrize);
                else
                    HandOver();
            },
            () =>
            {
                Log.Error("Failed to spin a roulette");
                if (isOpen)
                    View.Wheel.SpinTheWheel(null, WhileOpen(GiveUp));
            }
        );

        void ShowPrize()
        {
            AudioManager?.PlayFx(Sounds.FortuneRewardSelected);
            View.World.Tweens.Sequence(View).Call(Look, HandOver);
        }

        // Once, whatever comes first.
        void HandOver()
        {
            if (prizes is not { } won)
                return;
            prizes = null;
            if (isOpen)
                View.ShowWords(false);
            if (isOpen && won is [var prize] && SkinIndicatorFactory.Describe(prize.Type) != null)
            {
                LobbyUIManager.Show(new WheelPrize(prize, WhileOpen(EndSpin)));
                new ProcessRewardsCommand(Context, new Dictionary<string, ulong> { [prize.Type] = (ulong)prize.Value }).Execute();
            }
            // There may be nothing that this version can show.
            else if (!RewardsDisplayer.HandOver(won, isOpen ? WhileOpen(EndSpin) : null) && isOpen)
                EndSpin();
        }
    }

    /// <summary>
    /// Of several prizes the rarest. Null when the day has changed meanwhile, and what was won isn't on the wheel that is seen.
    /// </summary>
    int? FindPie(IReadOnlyList<Reward> prizes) =>
        _pies
            .Index()
            .Where(pie => prizes.Any(prize => prize.Type == pie.Item.Type))
            .OrderByDescending(pie => prizes is [var only] && only.Value == pie.Item.Value)
            .ThenBy(pie => pie.Item.Weight)
            .Select(pie => (int?)pie.Index)
            .FirstOrDefault();

    void GiveUp()
    {
        EndSpin();
        LobbyUIManager.SomethingWentWrong();
    }

    void EndSpin()
    {
        IsSpinning = false;
        View.ShowWords(true);
        UpdateViewState();
    }
}
