/*
 * Brings the turns of a match to the screen: whose turn it is, the dice, their sum and the time
 * left. A new turn queues its changes on the Timeline, so the turn timer starts only when the
 * pictures have come that far. A throw gets HandleBeforeRoll to clear the old sum and
 * HandleAfterRoll to show the new one. The timer answers through OnTimeAlmostOver, which warns by
 * sound, and OnTimeOver, which forces a decision.
 */
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class GameView
{
    const double DELAY_FIRST_PLAYER = 3;

    const float TRANSPARENCY_CHARACTER = .6f,
        TRANSPARENCY_ACTIVE_CHARACTER = 1;

    /// <summary>Turns that a player slept through before he is asked whether he is still there.</summary>
    const uint SKIPS_COUNT_TO_SHOW = 2;

    /// <summary>Whose panel tells what he threw; null while nobody's does.</summary>
    Player? _shownDiceSumWindow;

    /// <summary>Asks a player who sleeps whether he is there, as long as it's his turn. Once he is out, he needs to hear that only.</summary>
    DialogHandle? _wakeUpCall;

    /// <summary>
    /// Called by the constructor once Board and Timeline are set, since both are read here.
    /// </summary>
    GameTurnTimer CreateTurnTimer()
    {
        var times = World.Assets.Load<GameConfig>("Configs/GameConfig")!;
        var timer = new GameTurnTimer(Timeline, times.GetTurnDuration(Board.RoomSettings.GameModeSettings.TimeMode));
        timer.ProgressAlmostEnded += OnTimeAlmostOver;
        timer.ProgressEnded += OnTimeOver;
        return timer;
    }

    void OnActivePlayerChanged(Player player, TurnType turnType, TurnConfigBase config)
    {
        // Tells a fresh turn from a further throw after equal dice: ThrowDice with
        // EqualRollsInARow at 1 gives false, so the sound of a new turn isn't repeated.
        bool begins =
            turnType is TurnType.EscapeIsland or TurnType.EscapeRogueTrap or TurnType.ThrowDice or TurnType.Travel or TurnType.RandomTravel
            && player.EqualRollsInARow == 0;
        // For a card that was passed over another one comes into the same window.
        if (turnType != TurnType.Card || _turnWindow?.Window is not ICardStrategySelector)
            EndAnsweredWindow();
        HandlePlayerBubble(player, turnType);
        if (begins && player.IsLocalPerson && player == Board.PlayersHolder.SelfPlayer && !Board.IsTutorialBoard)
            Timeline.Add(() => AudioManager?.PlayUnmutableFx(Sounds.PlayerTurn));
        // Waits for what was queued before. Done at once, this would hide dice that are still to
        // be seen and start the player's time during older moves.
        Timeline.Add(() =>
        {
            if (player != Board.PlayersHolder.SelfPlayer)
                _wakeUpCall?.Close();
            HintsManager.ShowArrow(player);
            foreach (var other in Board.PlayersHolder.Players)
                GetCharacterView(other)?.SetAlpha(other == player ? TRANSPARENCY_ACTIVE_CHARACTER : TRANSPARENCY_CHARACTER, Pace.Change);
            // He looks at what he threw.
            if (turnType != TurnType.ThrowAgain)
            {
                DiceThrowManager.HideDice();
                CloseDiceSum();
            }
            StopPlayFx(Sounds.Timer);
            TurnTimer.Start(player);
            Events.InvokeViewOfActivePlayerChanged(player);
            _trapViewController.SwitchViewToPlayer(player);
        });
    }

    void OnActivePlayerFinishedAction(Player player) => HideBubble();

    /// <summary>Somebody here throws. What, his board will tell.</summary>
    public void CastDice(Player player) => DiceThrowManager.Cast(player, HandleBeforeRoll);

    void HandleBeforeRoll()
    {
        MapView.SetForAllBlinkOff();
        HintsManager.HideBubble();
        StopPlayFx(Sounds.Timer);
        PlayFx(Sounds.DicesThrow);
        CloseDiceSum();
    }

    void OnPlayerThrowDice(Player player, IDiceRollResult result, int cellId, bool doBlink, GadgetID lastUsedGadget)
    {
        new ShowThrowDiceAnimationCommand(
            this,
            player,
            result,
            cellId,
            doBlink,
            HandleBeforeRoll,
            HandleAfterRoll,
            Events.ShowDicePair
        ).Execute();

        void HandleAfterRoll()
        {
            ShowDiceSum(player, result.Sum);
            if (result.IsEqual)
                PlayFx(Sounds.DiceDouble);
        }
    }

    /// <summary>
    /// Zoomed in, the sum goes to the thrower's panel, otherwise to a window if the match has one.
    /// The field keeps which: a player for the panel, null for the window. Close the old sum first,
    /// or a panel's text is left that CloseDiceSum no longer knows of.
    /// </summary>
    void ShowDiceSum(Player player, int sum)
    {
        if (ZoomService.IsZoomed && Hud is { } hud)
        {
            hud.ShowDiceSumText(player, Formatter.FormatInt(sum));
            _shownDiceSumWindow = player;
            return;
        }
        if (UIManager.HasWindow(LogicAtomWindowGameplay.WndDiceSum))
            UIManager.Show(new DiceSum(sum));
        _shownDiceSumWindow = null;
    }

    /// <summary>
    /// Goes by the player kept in the field, not by the zoom, which may have changed since. A
    /// second call finds null and no open window, and does nothing.
    /// </summary>
    internal void CloseDiceSum()
    {
        if (_shownDiceSumWindow != null)
            Hud?.HideDiceSumText(_shownDiceSumWindow);
        else if (UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndDiceSum))
            UIManager.CloseWindow(LogicAtomWindowGameplay.WndDiceSum);
        _shownDiceSumWindow = null;
    }

    void OnFirstPlayerSelected(Player player)
    {
        if (UIManager.HasWindow(LogicAtomWindowGameplay.WndFirstPlayerSelect))
            Show(new FirstPlayer(player));
        Timeline.AddDelay(DELAY_FIRST_PLAYER);
    }

    void OnPlayerSkippedTurns(uint skipsInARow)
    {
        // Equal, not at least: he is asked at 2 and not again at 3. The handle lets the next
        // player's turn close the question.
        if (skipsInARow == SKIPS_COUNT_TO_SHOW)
            _wakeUpCall = LobbyUIManager.Tell(
                Emoji.SleepingFace,
                Locales.GameUI.RulesTxtSection1Header,
                Localization.GetRxLocale(GetText(LocalesTypes.AFK_Warning))
            );
    }

    void OnGameTimeChanged(string time)
    {
        // The lesson takes as long as it takes.
        if (!Board.IsTutorialBoard)
            Clock.SetText(time);
    }

    void OnTimeAlmostOver(int place)
    {
        // The timer gives a place, not a player; a remote player's time runs low without a sound
        // here.
        if (Board.PlayersHolder.Players.Any(player => player.PlaceInView == place && player.IsLocalPerson))
            PlayFx(Sounds.Timer);
    }

    void OnTimeOver(Player player)
    {
        Log.Info($"Player (id: {player.Id}, slot: {player.NetPlayer.SlotIndex}) turn timer is over");
        StopPlayFx(Sounds.Timer);
        // Null until a first turn window has been asked for; then nothing is forced.
        _strategySelector?.ForceStrategy(player);
    }
}
