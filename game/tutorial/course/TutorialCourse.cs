using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One run of the lesson: goes through its script in the match, from the beginning or from where it was interrupted.</summary>
public sealed partial class TutorialCourse(
    IContext context,
    TutorialConfig config,
    TutorialModelReConstructor script,
    GameplayManager match
) : Entity(context)
{
    UITutorialController _captain = null!;

    /// <summary>What he said last.</summary>
    string? _said;
    double _saidAt;

    /// <summary>A step begins from which the lesson can go on later.</summary>
    public event Action<int>? CheckpointReached;

    /// <summary>The step that runs; null before the first.</summary>
    public int? Step { get; private set; }

    IUIManager<LogicAtomWindowGameplay> Windows => match.UIManager;

    GameView View => (GameView)match.GameView!;

    IBoardManager Board => match.BoardManager;

    /// <param name="checkpoint">Where to go on; any other number begins at the beginning.</param>
    public IEnumerator Play(int checkpoint)
    {
        int first = config.IndexOf(checkpoint);
        foreach (var step in config.Steps.Take(first))
            yield return script.Replay(step, Board);
        match.ShowTutorial();
        // Cells are pressed only when they are asked for.
        LetPick();
        Windows.ShowWindow(LogicAtomWindowGameplay.WndTutorial);
        _captain = (UITutorialController)Windows.GetWindow(LogicAtomWindowGameplay.WndTutorial);
        yield return Shown();
        foreach (var step in config.Steps.Skip(first))
        {
            Step = step.Id;
            if (step == config.Steps[^1])
                Celebrate();
            if (step.IsCheckpoint)
                CheckpointReached?.Invoke(step.Id);
            yield return Do(step);
        }
    }

    void Celebrate()
    {
        View.GetCharacterView(Board.PlayersHolder.Players[0])?.LoopVictoryAnimation();
        // Until the player has taken his leave.
        const float Duration = 3600;
        var look = new FeedbackData(FeedbackType.Positive, "trophy");
        Windows.Show(new TextFeedbackParameter(Localization.GetRxLocale("Tutorial_new_win_MV_Sprout")!, look, Duration));
    }

    IEnumerator Do(TutorialStepData step) =>
        step.Type switch
        {
            TutorialStepType.Introductory => Read(step),
            TutorialStepType.ArrowToUIElement => ShowElement(step),
            TutorialStepType.ArrowToCell => ShowCell(step),
            TutorialStepType.ShowWindowInfo => OpenInfo(step),
            TutorialStepType.CloseWindowInfo => CloseInfo(step),
            TutorialStepType.BlinkingCells => BlinkCells(step),
            TutorialStepType.SetupFestivals => BeginFestivals(step),
            TutorialStepType.IntroductoryGadgets => ShowBoosters(step),
            TutorialStepType.ThrowDice => ThrowDice(step),
            TutorialStepType.GetCard => DrawCard(step),
            TutorialStepType.PurchaseWindow => ChooseLevel(step),
            TutorialStepType.RepurchaseWindow => BuyOut(step),
            TutorialStepType.SelectCell => PickCell(step),
            TutorialStepType.ApplyModification => Watch(step),
            TutorialStepType.ShowTimer => ShowTimer(step),
            TutorialStepType.ElementManagement => SwitchControls(step),
            TutorialStepType.ShowDialog => ShowDialog(step),
            TutorialStepType.ShowIndicatorBankrupt => ShowBankrupt(step),
            _ => throw new TutorialScriptException(step.Id, $"nobody knows how to do {step.Type}"),
        };

    /// <summary>Lets the captain say one of the things that a step has to say; what it lacks he doesn't.</summary>
    /// <param name="waits">Until the player has read it.</param>
    void Say(TutorialStepData step, int index = 0, bool waits = false)
    {
        (_said, _saidAt) = (step.Says.ElementAtOrDefault(index), World.Clock.Time);
        _captain.Say(InputLocaleConfig.GetRxLocale(_said, SumsOf(step)), waits);
    }

    void FallSilent()
    {
        _said = null;
        _captain.Say(default, waits: false);
    }

    /// <summary>What a step's words name of the match.</summary>
    object[] SumsOf(TutorialStepData step)
    {
        var player = Board.PlayersHolder.Players[step.Player];
        var cell = Board.Map.GetCellById(Math.Max(0, step.Cell))!;
        return
        [
            .. step.Sums.Select(sum =>
                sum switch
                {
                    TutorialSum.Purse => Formatter.FormatUint(player.PlayerInventory.Money),
                    TutorialSum.Lap => Formatter.FormatDouble(
                        StartRewardUtils.GetStartMoneyReward(player, Board.Map.GetCellsByCondition(CellsUtils.IsStartCell)[0], Board)
                    ),
                    TutorialSum.Fee => SpecialCells.FeeOf(cell.CellData)!,
                    _ => Formatter.FormatDouble(cell.GetCurrentRent()),
                }
            ),
        ];
    }

    /// <summary>Seconds to look up, and letters that are read in one.</summary>
    const double LookTime = .8,
        LettersASecond = 18;

    /// <summary>Until what the captain says by the way can have been read.</summary>
    IEnumerator Heard()
    {
        double needed = _said is { } key ? LookTime + Localization.GetTranslation(key).Length / LettersASecond : 0;
        yield return Wait.Until(() => World.Clock.Time >= _saidAt + needed);
    }

    /// <summary>Until everything that has happened on the board has been seen, and somebody is asked again.</summary>
    IEnumerator Shown()
    {
        yield return Wait.Until(() => script.Request != null);
        bool isShown = false;
        View.WhenShown(() => isShown = true);
        var purses = (UIGameInventoryController)Windows.GetWindow(LogicAtomWindowGameplay.WndGamePlayInventory);
        yield return Wait.Until(() => isShown && !purses.IsPaying);
    }

    IEnumerator Decide(TutorialStepData step)
    {
        var walker = script.Request!.Player;
        var way = Board.Map.PathFinder.GetPathByOffset(walker.CurrentCellId, step.Dice.Sum());
        _captain.MakeRoom(way.Count > 0 ? [walker.CurrentCellId, way[^1].Id] : []);
        script.Apply(step, Board);
        yield return Shown();
        yield return Heard();
    }

    /// <summary>Points at the one control that answers, and waits for it.</summary>
    /// <param name="window">Where it stands.</param>
    IEnumerator Press(
        TutorialStepData step,
        LogicAtomWindowGameplay window,
        EventSource control,
        int id = 0,
        ArrowSide side = ArrowSide.Beside
    )
    {
        _captain.PointAt(Find(step, window, control, id), isOpen: true, side);
        return Pressed(control, id == 0 ? null : id);
    }

    IEnumerator Pressed(EventSource control, int? id = null)
    {
        bool isPressed = false;
        void OnEvent(EventSource source, string element) => isPressed |= source == control && (id == null || element == $"{id}");
        Windows.EventFromEventSource += OnEvent;
        try
        {
            yield return Wait.Until(() => isPressed);
        }
        finally
        {
            Windows.EventFromEventSource -= OnEvent;
        }
    }

    SceneObject Find(TutorialStepData step, LogicAtomWindowGameplay window, EventSource control, int id) =>
        Windows.GetWindow(window).GetElement(control, id)
        ?? throw new TutorialScriptException(step.Id, $"{window} has no {control} with the number {id}");
}
