using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

// What the player sees and does in each kind of step.
public sealed partial class TutorialCourse
{
    /// <summary>Seconds that a group of cells blinks before the next one does.</summary>
    const float BlinkTime = 1.2f;

    /// <summary>Seconds to see that something new stands there, such as a window.</summary>
    const float Glance = .5f;

    IEnumerator Read(TutorialStepData step)
    {
        _captain.PointNowhere();
        return WaitForReader(step);
    }

    IEnumerator WaitForReader(TutorialStepData step)
    {
        Say(step, waits: true);
        return Pressed(EventSource.TutorialInfoConfirm);
    }

    IEnumerator ShowElement(TutorialStepData step)
    {
        bool fromSide = step.Window != LogicAtomWindowGameplay.WndGameHud;
        _captain.PointAt(Find(step, step.Window, step.Element, step.ElementId), isOpen: false, isDark: false, fromSide);
        return WaitForReader(step);
    }

    IEnumerator ShowCell(TutorialStepData step)
    {
        bool isPicked = false;
        _captain.PointAt(step.Cell);
        Say(step, waits: step.HasNext);
        LetPick(step.Cell, () => isPicked = true);
        var read = World.Routines.Start(Pressed(EventSource.TutorialInfoConfirm));
        yield return Wait.Until(() => isPicked || read.Ended);
        read.Stop();
        LetPick();
        _captain.PointNowhere();
    }

    IEnumerator PickCell(TutorialStepData step)
    {
        bool isPicked = false;
        _captain.PointAt(step.Cell);
        Say(step);
        LetPick(step.Cell, () => isPicked = true);
        yield return Wait.Until(() => isPicked);
        LetPick();
        Say(step, index: 1);
        yield return Decide(step);
    }

    void LetPick(int cell, Action picked) =>
        Board.CellsSelectorController.SelectStrategy(TypeOfSelectCellsStrategy.Single, [cell], _ => picked());

    void LetPick()
    {
        Board.CellsSelectorController.ResetStrategy();
        Board.CellsSelectorController.SelectStrategy(TypeOfSelectCellsStrategy.Undefined, [], null, highlightGivenCells: false);
    }

    IEnumerator OpenInfo(TutorialStepData step)
    {
        Say(step);
        Windows.Show(new CellInfo(Board.Map.GetCellById(step.Cell)!, IsLesson: true));
        yield return Wait.Seconds(Glance);
    }

    IEnumerator CloseInfo(TutorialStepData step)
    {
        Windows.CloseWindow(new CellInfo(Board.Map.GetCellById(step.Cell)!).Window);
        _captain.PointNowhere();
        Say(step);
        yield return Wait.Seconds(Glance);
    }

    IEnumerator BlinkCells(TutorialStepData step)
    {
        _captain.PointNowhere();
        var blinking = World.Routines.Start(Blink(step.Groups));
        yield return WaitForReader(step);
        blinking.Stop();
    }

    IEnumerator Blink(int[][] groups)
    {
        int i = 0;
        try
        {
            for (; ; i = (i + 1) % groups.Length)
            {
                Board.Events.ShowBlinkCells(groups[i], true);
                yield return Wait.Seconds(BlinkTime);
                Board.Events.ShowBlinkCells(groups[i], false);
            }
        }
        finally
        {
            Board.Events.ShowBlinkCells(groups[i], false);
        }
    }

    IEnumerator BeginFestivals(TutorialStepData step)
    {
        _captain.PointNowhere();
        new SetupFestivalCommand(Board, step.Cells).Execute();
        return WaitForReader(step);
    }

    IEnumerator ShowBoosters(TutorialStepData step)
    {
        OpenDice(hasBoosters: true);
        yield return Wait.Seconds(Glance);
        Board.Events.StartHighlightingCells(Board.CurrentActivePlayer, isOdd: step.Booster == GadgetID.Odd, isBlink: false);
        _captain.PointAt(
            Find(step, LogicAtomWindowGameplay.WndDiceThrowTutorial, ButtonOf(step), 0),
            isOpen: false,
            isDark: false,
            fromSide: false
        );
        yield return WaitForReader(step);
    }

    void OpenDice(bool hasBoosters)
    {
        if (!Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrowTutorial))
            Windows.Show(new TutorialDice(hasBoosters));
    }

    static EventSource ButtonOf(TutorialStepData step) =>
        step.Booster == GadgetID.Odd ? EventSource.WndDiceThrowOddBtn
        : step.Booster == GadgetID.Even ? EventSource.WndDiceThrowEvenBtn
        : step.Booster == GadgetID.Double ? EventSource.WndDiceThrowPairBtn
        : EventSource.WndDiceThrowThrowBtn;

    IEnumerator ThrowDice(TutorialStepData step)
    {
        const LogicAtomWindowGameplay Tray = LogicAtomWindowGameplay.WndDiceThrowTutorial;
        OpenDice(hasBoosters: !step.Booster.IsEmpty);
        var tray = (UIThrowDiceTutorialController)Windows.GetWindow(Tray);
        Say(step);
        yield return Press(step, Tray, ButtonOf(step), fromSide: false);
        _captain.PointNowhere();
        tray.ShowThrown();
        yield return Throw(step);
        Windows.CloseWindow(Tray);
        Say(step, index: 1);
        yield return Decide(step);
    }

    /// <summary>Until the dice lie still.</summary>
    IEnumerator Throw(TutorialStepData step)
    {
        bool isThrown = false;
        void OnShown(Player player, IDiceRollResult roll) => isThrown = true;
        Board.Events.StopHighlightingCells();
        View.DiceThrowManager.DiceResultShown += OnShown;
        try
        {
            Board.Events.ShowDiceAnimation(Board.CurrentActivePlayer, new DiceRollResult(step.Dice), doBlink: true, step.Booster);
            yield return Wait.Until(() => isThrown);
        }
        finally
        {
            View.DiceThrowManager.DiceResultShown -= OnShown;
        }
    }

    IEnumerator DrawCard(TutorialStepData step)
    {
        const LogicAtomWindowGameplay Window = LogicAtomWindowGameplay.WndCardViewTutorial;
        var look = Board.CardsCatalog.GetViewData(step.Card, CardDeckType.Classic);
        Say(step);
        Windows.Show(new TutorialCard(new CardData(step.Card, 1, look, CardDeckType.Classic)));
        yield return Press(step, Window, EventSource.WndCardAccept, isDark: false);
        yield return Decide(step);
    }

    IEnumerator ChooseLevel(TutorialStepData step)
    {
        const LogicAtomWindowGameplay Window = LogicAtomWindowGameplay.WndGamePlayBuyCity;
        if (script.Request?.Config is not BuyCityTurnConfig city)
            throw new TutorialScriptException(step.Id, "no city is for sale");
        Say(step);
        Windows.ShowWindow(Window, city, (Action<int, bool>)((_, _) => { }), true);
        yield return Wait.Seconds(Glance);
        yield return Press(step, Window, EventSource.WndGamePlayBuyCityLevelSelect, step.Level);
        Say(step, index: 1);
        yield return Press(step, Window, EventSource.WndGamePlayBuyCityConfirm);
        _captain.PointNowhere();
    }

    IEnumerator BuyOut(TutorialStepData step)
    {
        const LogicAtomWindowGameplay Window = LogicAtomWindowGameplay.WndBuyout;
        if (script.Request?.Config is not RepurchaseTurnConfig city)
            throw new TutorialScriptException(step.Id, "no city can be bought out");
        Say(step);
        // Whoever closes it finds it there again.
        for (WindowResult? answer = null; answer != WindowResult.Yes; )
        {
            answer = null;
            Windows.ShowWindow(Window, city)!.OnAfterClosed(result => answer = result);
            _captain.Rise();
            _captain.PointAt(Find(step, Window, EventSource.WndBuyoutBuyBtn, 0), isOpen: true, isDark: true, fromSide: true);
            yield return Wait.Until(() => answer != null);
        }
        _captain.PointNowhere();
    }

    IEnumerator Watch(TutorialStepData step)
    {
        Say(step);
        return Decide(step);
    }
}
