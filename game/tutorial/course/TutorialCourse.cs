using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One run of the lesson: goes through its script in the match, from the beginning or from where it was interrupted.</summary>
public sealed partial class TutorialCourse(IContext context, TutorialConfig config, TutorialModelReConstructor script, GameplayManager match)
    : Entity(context)
{
    UITutorialController _captain = null!;

    /// <summary>What he said last, and whether he waits until it's read. Other hands need other words.</summary>
    (string? Text, bool Waits) _said;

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
        var input = InputProvider.Of(World).InputModule;
        if (input != null)
            input.StateChangeEvent += OnInputChanged;
        try
        {
            yield return Shown();
            foreach (var step in config.Steps.Skip(first))
            {
                Step = step.Id;
                if (step.IsCheckpoint)
                    CheckpointReached?.Invoke(step.Id);
                yield return Do(step);
            }
        }
        finally
        {
            if (input != null)
                input.StateChangeEvent -= OnInputChanged;
        }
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
            TutorialStepType.SelectCell => PickCell(step),
            TutorialStepType.ApplyModification => Watch(step),
            _ => throw new TutorialScriptException(step.Id, $"nobody knows how to do {step.Type}"),
        };

    /// <summary>Lets the captain say one of the things that a step has to say; what it lacks he doesn't.</summary>
    /// <param name="waits">Until the player has read it.</param>
    void Say(TutorialStepData step, int index = 0, bool waits = false)
    {
        _said = (step.Says.ElementAtOrDefault(index), waits);
        Speak();
    }

    void Speak() =>
        _captain.Say(
            _said.Text is { } key ? config.GetPhrase(key, hasGamepad: InputProvider.Of(World).InputModule?.IsStandartInput == false) : default,
            _said.Waits
        );

    void OnInputChanged(InputType type) => Speak();

    /// <summary>Until everything that has happened on the board has been seen, and somebody is asked again.</summary>
    IEnumerator Shown()
    {
        yield return Wait.Until(() => script.Request != null);
        bool isShown = false;
        View.WhenShown(() => isShown = true);
        yield return Wait.Until(() => isShown);
    }

    IEnumerator Decide(TutorialStepData step)
    {
        _captain.PointNowhere();
        script.Apply(step, Board);
        return Shown();
    }

    /// <summary>Points at the one control that answers, and waits for it.</summary>
    IEnumerator Press(TutorialStepData step, LogicAtomWindowGameplay window, EventSource control, int id = 0, SceneObject? frame = null)
    {
        _captain.PointAt(Find(step, window, control, id), isOpen: true, frame);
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
