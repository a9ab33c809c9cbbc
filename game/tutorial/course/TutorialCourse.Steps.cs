/*
 * Plays out each kind of lesson step on the screen. Do picks one of these routines by the step's
 * type, and Play runs it to its end before the next step begins. Steps that only tell something
 * wait for the confirm button, while those that decide rehearse the player's presses first and
 * then go through Decide, which has the script answer the board's open request. What the player
 * presses is therefore only a cue: the outcome comes from the step's data. The routines share the
 * captain, which Play fetches before the first of them, and the cell selector, which has to be
 * locked again after each pick.
 */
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

    /// <summary>Seconds that a card at work is seen.</summary>
    const float CardTime = 2;

    IEnumerator Read(TutorialStepData step)
    {
        // The last words are said below the trophy.
        _captain.PointNowhere(isMiddleTaken: step == config.Steps[^1]);
        return WaitForReader(step);
    }

    /// <summary>
    /// Not an iterator, so the words appear as soon as it's called, and only the wait for the
    /// button is left to the returned routine. Callers must therefore have the arrow and windows in
    /// place before calling it.
    /// </summary>
    IEnumerator WaitForReader(TutorialStepData step)
    {
        Say(step, waits: true);
        return Pressed(EventSource.TutorialInfoConfirm);
    }

    IEnumerator ShowElement(TutorialStepData step)
    {
        var side = step.Window == LogicAtomWindowGameplay.WndGameHud ? ArrowSide.Above : ArrowSide.Beside;
        _captain.PointAt(Find(step, step.Window, step.Element, step.ElementId), isOpen: false, side);
        return WaitForReader(step);
    }

    IEnumerator ShowCell(TutorialStepData step)
    {
        bool isPicked = false;
        _captain.PointAt(step.Cell);
        Say(step, waits: step.HasNext);
        LetPick(step.Cell, () => isPicked = true);
        // The wait for the button runs beside the wait for the cell, so that either one ends the
        // step. The loser is stopped below, or it would go on listening into the next steps.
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
        // The pick only moves the lesson on. The board gets its cell from the step through Decide,
        // and the selector was limited to that same cell, so both agree.
        yield return Decide(step);
    }

    void LetPick(int cell, Action picked) =>
        Board.CellsSelectorController.SelectStrategy(TypeOfSelectCellsStrategy.Single, [cell], _ => picked());

    /// <summary>
    /// Locks the board: with an empty list and no callback, a press on a cell leads to nothing.
    /// Play calls it before the first step, and each step that opened a cell calls it again
    /// afterwards.
    /// </summary>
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
        // This CellInfo is built only to learn which window such information opens in; it isn't
        // shown.
        Windows.CloseWindow(new CellInfo(Board.Map.GetCellById(step.Cell)!).Window);
        _captain.PointNowhere();
        Say(step);
        yield return Wait.Seconds(Glance);
    }

    IEnumerator BlinkCells(TutorialStepData step)
    {
        _captain.Light([.. step.Groups.SelectMany(static group => group)]);
        var blinking = World.Routines.Start(Blink(step.Groups));
        yield return WaitForReader(step);
        blinking.Stop();
    }

    /// <summary>
    /// Goes round the groups until it's stopped, one at a time: with three groups i runs 0, 1, 2,
    /// 0, and a round takes 3.6 seconds. There must be at least one group, which FindFault sees to
    /// when the script is loaded.
    /// </summary>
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
            // Puts out the group that was lit when the routine was broken off. That is why i is
            // declared outside the try: it still names that group here.
            Board.Events.ShowBlinkCells(groups[i], false);
        }
    }

    IEnumerator BeginFestivals(TutorialStepData step)
    {
        _captain.PointNowhere();
        // The same command that Replay executes, so a lesson that goes on from a later checkpoint
        // has these festivals too.
        new SetupFestivalCommand(Board, step.Cells).Execute();
        return WaitForReader(step);
    }

    IEnumerator ShowBoosters(TutorialStepData step)
    {
        // The tray is left open when this step ends. OpenDice checks for that, so a throw that
        // follows uses the same tray instead of showing a second one.
        FallSilent();
        OpenDice(step);
        yield return Wait.Seconds(Glance);
        ShowSums(step);
        _captain.PointAt(Find(step, LogicAtomWindowGameplay.WndDiceThrowTutorial, ButtonOf(step), 0), isOpen: false, ArrowSide.Above);
        yield return WaitForReader(step);
    }

    /// <summary>Cells that a booster can lead to say with which sum.</summary>
    void ShowSums(TutorialStepData step)
    {
        if (step.Booster == GadgetID.Odd || step.Booster == GadgetID.Even)
            Board.Events.StartHighlightingCells(Board.CurrentActivePlayer, isOdd: step.Booster == GadgetID.Odd, isBlink: false);
    }

    void OpenDice(TutorialStepData step)
    {
        if (!Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceThrowTutorial))
            Windows.Show(new TutorialDice(Board.CurrentActivePlayer, step.Booster));
    }

    /// <summary>
    /// Any other booster, ThrowAgain among them, begins with the plain throw button; the button for
    /// throwing again is asked for separately in ThrowDice.
    /// </summary>
    static EventSource ButtonOf(TutorialStepData step) =>
        step.Booster == GadgetID.Odd ? EventSource.WndDiceThrowOddBtn
        : step.Booster == GadgetID.Even ? EventSource.WndDiceThrowEvenBtn
        : step.Booster == GadgetID.Double ? EventSource.WndDiceThrowPairBtn
        : EventSource.WndDiceThrowThrowBtn;

    IEnumerator ThrowDice(TutorialStepData step)
    {
        const LogicAtomWindowGameplay Tray = LogicAtomWindowGameplay.WndDiceThrowTutorial;
        OpenDice(step);
        var tray = (UIThrowDiceTutorialController)Windows.GetWindow(Tray);
        // Counts the texts used so far, as their number depends on the throws. With a first throw,
        // Says[0] comes before it, Says[1] with the offer to throw again and Says[2] after the
        // last; without one, Says[1] already follows the only throw.
        int said = 0;
        Say(step, said++);
        ShowSums(step);
        yield return Press(step, Tray, ButtonOf(step), side: ArrowSide.Above);
        if (step.FirstDice.Length > 0)
        {
            // Only shown: the board never hears of these dice, since Decide answers with Dice
            // alone. The booster is left out here because it belongs to the second throw.
            yield return Throw(tray, step.FirstDice, GadgetID.Empty);
            // The tray comes back where the sum stands.
            if (Windows.IsWindowOpened(LogicAtomWindowGameplay.WndDiceSum))
                Windows.CloseWindow(LogicAtomWindowGameplay.WndDiceSum);
            tray.ShowOffer();
            Say(step, said++);
            yield return Press(step, Tray, EventSource.WndDiceThrowReRollBtn, side: ArrowSide.Above);
        }
        yield return Throw(tray, step.Dice, step.Booster);
        Windows.CloseWindow(Tray);
        Say(step, said);
        yield return Decide(step);
    }

    /// <summary>Until the dice lie still.</summary>
    IEnumerator Throw(UIThrowDiceTutorialController tray, int[] dice, GadgetID booster)
    {
        bool isThrown = false;
        void OnShown(Player player, IDiceRollResult roll) => isThrown = true;
        FallSilent();
        _captain.PointNowhere(isMiddleTaken: true);
        tray.ShowThrown();
        Board.Events.StopHighlightingCells();
        // Subscribed before the animation is asked for, so that its result can't be missed, and
        // removed in the finally, so that a later throw doesn't call a handler of this one.
        View.DiceThrowManager.DiceResultShown += OnShown;
        try
        {
            Board.Events.ShowDiceAnimation(Board.CurrentActivePlayer, new DiceRollResult(dice), doBlink: true, booster);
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
        const CardDeckType Deck = CardDeckType.Classic;
        var cards = step.Cards.Select(card => new CardData(card, 1, Board.CardsCatalog.GetViewData(card, Deck), Deck));
        Windows.Show(new TutorialCards([.. cards]));
        var drawn = (UICardViewTutorialController)Windows.GetWindow(Window);
        for (int i = 0; i < step.Cards.Length; i++)
        {
            FallSilent();
            // Starts listening before the card is turned over, so a quick press isn't lost. With
            // three cards the first two wait for the swap button and the last for the accept
            // button; only that last card reaches the board, as the step's Card.
            var answer = World.Routines.Start(
                Press(step, Window, i < step.Cards.Length - 1 ? EventSource.WndCardSwap : EventSource.WndCardAccept)
            );
            yield return Wait.Until(() => drawn.IsCardSeen);
            Say(step, i);
            yield return Wait.Until(() => answer.Ended);
        }
        FallSilent();
        yield return Decide(step);
    }

    /// <summary>
    /// Rehearses the purchase without making it: the window's callback does nothing and Decide
    /// isn't called. The board's request is answered by a later step that decides, with the Level
    /// of that step.
    /// </summary>
    IEnumerator ChooseLevel(TutorialStepData step)
    {
        const LogicAtomWindowGameplay Window = LogicAtomWindowGameplay.WndGamePlayBuyCity;
        if (script.Request?.Config is not BuyCityTurnConfig city)
            throw new TutorialScriptException(step.Id, "no city is for sale");
        Say(step);
        Windows.ShowWindow(Window, city, (Action<int, bool>)((_, _) => { }), true);
        yield return Wait.Seconds(Glance);
        yield return Press(step, Window, EventSource.WndGamePlayBuyCityLevelSelect, step.Level, ArrowSide.Below);
        Say(step, index: 1);
        yield return Press(step, Window, EventSource.WndGamePlayBuyCityConfirm);
        _captain.PointNowhere(isMiddleTaken: true);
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
            // Cleared on each round, or the refusal from the last one would end the wait below at
            // once. As with a purchase, the board isn't told here; the answer comes from the
            // BuysOut of a step that decides.
            answer = null;
            Windows.ShowWindow(Window, city)!.OnAfterClosed(result => answer = result);
            _captain.Rise();
            _captain.PointAt(Find(step, Window, EventSource.WndBuyoutBuyBtn, 0), isOpen: true, ArrowSide.Beside);
            yield return Wait.Until(() => answer != null);
        }
        _captain.PointNowhere(isMiddleTaken: true);
    }

    /// <summary>The lesson has no time limit, and so no clock but while the captain speaks of it.</summary>
    IEnumerator ShowTimer(TutorialStepData step)
    {
        // Held in a local, so that the handler removed at the end belongs to the same clock as the
        // one added.
        var clock = View.Clock;
        clock.Object.Active = true;
        // It stands there before its next second begins.
        clock.SetText($@"{Board.TimeProgress.CurrentValue:mm\:ss}");
        Board.Events.GameTimeChanged += clock.SetText;
        _captain.PointAt(clock.Transform, LocationBackgroundTimer.Size);
        try
        {
            yield return WaitForReader(step);
        }
        finally
        {
            Board.Events.GameTimeChanged -= clock.SetText;
        }
        clock.Object.Active = false;
    }

    /// <summary>Windows that aren't open have nothing to switch.</summary>
    IEnumerator SwitchControls(TutorialStepData step)
    {
        foreach (var control in step.Controls)
            if (
                Windows.IsWindowOpened(control.Window)
                && Windows.GetWindow(control.Window).GetElement(control.Element, control.Id) is { } part
            )
            {
                part.Active = control.IsVisible;
                // A part without a Selectable is only shown or hidden.
                part.Get<Selectable>()?.Interactable = control.IsInteractable;
            }
        // Makes the method an iterator, though it waits for nothing.
        yield break;
    }

    IEnumerator ShowDialog(TutorialStepData step)
    {
        bool isClosed = false;
        FallSilent();
        _captain.PointNowhere();
        // Says[0] is there, because FindFault demands exactly one text for a dialog.
        LobbyUIManager.Tell(
            Emoji.Parrot,
            Localization.GetRxLocale("tutorial_txt_bot_name"),
            InputLocaleConfig.GetRxLocale(step.Says[0], SumsOf(step)),
            () => isClosed = true
        );
        yield return Wait.Until(() => isClosed);
    }

    IEnumerator ShowBankrupt(TutorialStepData step)
    {
        var panel = Find(step, LogicAtomWindowGameplay.WndGameHud, EventSource.WndGameHudPlayer, step.Player);
        var sign = panel.Get<PlayerView>()!;
        _captain.PointAt(panel, isOpen: false, ArrowSide.Above);
        sign.ActivateBankruptIndicator(true, isBlinking: true);
        yield return WaitForReader(step);
        // The blinking was only for show, so the sign goes back to what the match says of this
        // player.
        sign.ActivateBankruptIndicator(Board.PlayersHolder.Players[step.Player].IsBankrupt);
    }

    IEnumerator Watch(TutorialStepData step)
    {
        if (step.Card == CardType.None)
        {
            // Said before deciding, because Decide ends with Heard, which gives time to read the
            // last words: 36 letters take .8 + 36 / 18 = 2.8 seconds, counted from when they were
            // said.
            Say(step);
            yield return Decide(step);
            yield break;
        }
        FallSilent();
        // Runs beside Decide, since the card is turned over only while the board carries out the
        // answer. It's stopped afterwards in case the card was never seen, so that its words don't
        // burst into a later step.
        var telling = World.Routines.Start(TellOfCard(step));
        try
        {
            yield return Decide(step);
        }
        finally
        {
            telling.Stop();
        }
        // What a card does is seen where it is drawn, and then where it strikes.
        yield return Wait.Seconds(CardTime);
    }

    /// <summary>Nobody knows it before it's turned over.</summary>
    IEnumerator TellOfCard(TutorialStepData step)
    {
        var card = (UICardDisplayController)Windows.GetWindow(LogicAtomWindowGameplay.DrawCard);
        yield return Wait.Until(() => card.IsCardSeen);
        Say(step);
    }
}
