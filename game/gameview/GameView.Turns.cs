/*
 * Shows the course of the turns: who is playing, the dice with their sum, and the time running
 * out. Start finds the handlers of board events by name, so a renamed one is silently no longer
 * called; the two for the timer are attached in MakeTimer. What must follow earlier pictures is
 * queued on Timeline. _shownDiceSumPlayer links ShowDiceSum with CloseDiceSum, and
 * _strategySelector comes from the latest window opened for a turn.
 */
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class GameView
{
    const double DelayFirstPlayer = 3;

    const float TransparencyCharacter = .6f, TransparencyActiveCharacter = 1;

    /// <summary>Turns that a player slept through before he is asked whether he is still there.</summary>
    const uint SkipsCountToShow = 2;

    /// <summary>Whose panel tells what he threw; null while nobody's does.</summary>
    Player? _shownDiceSumPlayer;

    /// <summary>
    /// Needs Board and Timeline, so the constructor sets both before it calls this.
    /// </summary>
    GameTurnTimer MakeTimer()
    {
        var times = World.Assets.Load<GameConfig>("Configs/GameConfig")!;
        var timer = new GameTurnTimer(Timeline, times.GetTurnDuration(Board.RoomSettings.GameModeSettings.TimeMode));
        timer.ProgressAlmostEnded += OnTimeAlmostOver;
        timer.ProgressEnded += OnTimeOver;
        return timer;
    }

    void OnActivePlayerChanged(Player player, TurnType turnType, TurnConfig config)
    {
        HandlePlayerBubble(player, turnType);
        // The last test goes for all three types, as the pattern ends before the &&: a further
        // throw after equal rolls plays no sound.
        bool begins = turnType is TurnType.EscapeIsland or TurnType.ThrowDice or TurnType.Travel && player.EqualRollsInARow == 0;
        if (begins && player == Board.PlayersHolder.SelfPlayer)
            Timeline.Add(() => AudioManager?.PlayUnmutableFx("player_turn"));
        // Waits until what came before has been shown, so the player's time starts only when his
        // turn is visible.
        Timeline.Add(() =>
        {
            HintsManager.ShowArrow(player);
            foreach (var (other, pawn) in _pawns)
                pawn.SetAlpha(other == player ? TransparencyActiveCharacter : TransparencyCharacter, Pace.Change);
            DiceThrowManager.HideDice();
            CloseDiceSum();
            StopPlayFx(Timer);
            TurnTimer.Start(player);
            Events.InvokeViewOfActivePlayerChanged(player);
            _traps.SwitchViewToPlayer(player);
        });
    }

    /// <summary>
    /// The player isn't used, but the parameter must stay: Start binds this method to the event's
    /// delegate type.
    /// </summary>
    void OnActivePlayerFinishedAction(Player player) => HideBubble();

    void OnPlayerThrowDice(Player player, IDiceRollResult result, int cellId, bool doBlink, GadgetID lastUsedGadget)
    {
        if (player.NetPlayer.RoomInfo == null)
            return;
        DiceThrowManager.ThrowDice(player, result, BeforeRoll, AfterRoll, Events.ShowDicePair);

        void BeforeRoll()
        {
            MapView.SetForAllBlinkOff();
            HintsManager.HideBubble();
            StopPlayFx(Timer);
            PlayFx("dices_throw");
            CloseDiceSum();
        }

        void AfterRoll()
        {
            ShowDiceSum(player, result.Sum);
            if (!doBlink)
                return;
            var target = MapView.GetCellViewById(cellId);
            target.SetBlink(true);
            target.ShowDiceNumber(result.Sum);
        }
    }

    void ShowDiceSum(Player player, int sum)
    {
        // While zoomed, and with a Hud, the sum goes to the player's panel, otherwise to a window;
        // the field records which one CloseDiceSum has to hide.
        if (ZoomService.IsZoomed && Hud is { } hud)
        {
            hud.ShowDiceSumText(player, Formatter.FormatInt(sum));
            _shownDiceSumPlayer = player;
            return;
        }
        Open(LogicAtomWindowGameplay.WndDiceSum, sum);
        _shownDiceSumPlayer = null;
    }

    void CloseDiceSum()
    {
        if (_shownDiceSumPlayer != null)
            Hud?.HideDiceSumText(_shownDiceSumPlayer);
        else if (UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndDiceSum))
            UIManager.CloseWindow(LogicAtomWindowGameplay.WndDiceSum);
        _shownDiceSumPlayer = null;
    }

    // The match waits for this window.
    void OnFirstPlayerSelected(Player player)
    {
        // Without the window a step raises the event instead, or the match would wait on.
        if (UIManager.HasWindow(LogicAtomWindowGameplay.WndFirstPlayerSelect))
            ShowWindow(LogicAtomWindowGameplay.WndFirstPlayerSelect, player).OnAfterClosed(Events.WindowSelectFirstPlayerClosed);
        else
            Timeline.Add(Events.WindowSelectFirstPlayerClosed);
        Timeline.AddDelay(DelayFirstPlayer);
    }

    void OnPlayerSkippedTurns(uint skipsInARow)
    {
        // Equal, not at least: a third skip in a row brings no second dialog.
        if (skipsInARow == SkipsCountToShow)
            LobbyUIManager.ShowWindow(
                LogicAtomWindowLobby.WndModalDialog,
                new DialogData().WithDescription(GetText(LocalesTypes.AFK_Warning)).WithButton(GetText(LocalesTypes.GUI_Button_Ok), ButtonCommands.Close)
            );
    }

    void OnGameTimeChanged(string time) => _background.LocationBackgroundTime.SetText(time);

    void OnTimeAlmostOver(int place)
    {
        if (Board.PlayersHolder.Players.Any(player => player.PlaceInView == place && player is { IsBot: false, NetPlayer.IsLocal: true }))
            PlayFx(Timer);
    }

    void OnTimeOver(Player player)
    {
        Log.Info($"Player (id: {player.Id}, slot: {player.NetPlayer.SlotIndex}) turn timer is over");
        StopPlayFx(Timer);
        // Until a window for a turn has been opened there is no selector, and nothing is forced.
        _strategySelector?.ForceStrategy(player);
    }
}
