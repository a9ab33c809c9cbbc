/*
 * Checks when a player whose rivals are all gone may end the match in his favour. The tests set
 * the states of the other three by their place in view, let time pass, press the cup and answer
 * the dialog, and then look in the list of received message codes for ForceGameEnd. The wait is
 * two minutes and counts from the moment the last rival went.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.GameView;

namespace Mercavia.Tests.Ingame;

/// <summary>A person among others who lose the line one after another.</summary>
public sealed class ClaimTests : IDisposable
{
    readonly World _world = new(new WorldOptions { Seed = 1 });
    readonly WatchedMatch _match;
    readonly List<MessageCode> _sent = [];

    public ClaimTests()
    {
        _match = new WatchedMatch(_world, CellSkin.Classic).WithPerson().WithWindows().Start();
        // Subscribed after Start, so whatever is received during the start isn't in the list.
        _match.Messages.EventReceived += message => _sent.Add(message.Code);
        Step(1);
    }

    public void Dispose()
    {
        _match.Dispose();
        _world.Dispose();
    }

    IUIManager<LogicAtomWindowLobby> Menus => _match.View.Context.Get<IUIManager<LogicAtomWindowLobby>>()!;

    UIClaimVictoryView? Cup =>
        _world.Scenes.Top.Select(root => root.GetInChildren<UIClaimVictoryView>()).FirstOrDefault(cup => cup != null);

    void Step(double seconds)
    {
        for (double time = 0; time < seconds; time += .1)
            _world.Step(.1);
    }

    void Set(int place, PlayerState state) =>
        _world.Do(() => _match.Board.PlayersHolder.Players.Single(player => player.PlaceInView == place).PlayerState = state);

    void PressCup() => _world.Do(() => _match.Windows.UIBinder.GetBindedSource(EventSource.ClaimVictory, "0")!.Invoke());

    /// <summary>
    /// Half a second before lets the dialog open, and half a second after lets the answer take
    /// effect. One answer therefore adds a second to the wait.
    /// </summary>
    void Answer(WindowResult result)
    {
        Step(.5);
        _world.Do(() =>
        {
            Assert.True(Menus.IsWindowOpened(LogicAtomWindowLobby.WndModalDialog));
            Menus.CloseWindow(LogicAtomWindowLobby.WndModalDialog, result);
        });
        Step(.5);
    }

    [Fact]
    public void Who_has_nobody_left_to_play_against_may_take_the_cup_after_two_minutes()
    {
        Set(1, PlayerState.Left);
        Set(2, PlayerState.Disconnected);
        Assert.Null(Cup);
        Set(3, PlayerState.Disconnected);
        Assert.NotNull(Cup);
        Step(100);
        PressCup();
        Answer(WindowResult.Yes);
        // Only about 101 seconds have passed, so even a yes ends nothing.
        Assert.DoesNotContain(MessageCode.ForceGameEnd, _sent);

        // Whoever comes back starts the wait anew.
        Set(3, PlayerState.Reconnecting);
        Assert.Null(Cup);
        Set(3, PlayerState.Disconnected);
        // The wait stands at about 111 seconds here, answer included. Had the return not reset it,
        // it would be past 200 and the match would end.
        Step(110);
        PressCup();
        Answer(WindowResult.Yes);
        Assert.DoesNotContain(MessageCode.ForceGameEnd, _sent);
        Step(10);
        PressCup();
        // Now the two minutes are over, about 121 seconds, and only the no holds the end back.
        Answer(WindowResult.No);
        Assert.DoesNotContain(MessageCode.ForceGameEnd, _sent);
        // Somebody comes back while the answer is on its way.
        PressCup();
        Step(.5);
        _world.Do(() => Menus.CloseWindow(LogicAtomWindowLobby.WndModalDialog, WindowResult.Yes));
        Set(3, PlayerState.Reconnecting);
        Step(.5);
        Set(3, PlayerState.Disconnected);
        // The time is enough again, but the earlier yes was lost with the return: without a new
        // press nothing is sent.
        Step(125);
        Assert.DoesNotContain(MessageCode.ForceGameEnd, _sent);
        PressCup();
        Answer(WindowResult.Yes);
        Assert.Single(_sent, MessageCode.ForceGameEnd);
    }

    [Fact]
    public void Who_sleeps_gets_the_cup_for_which_he_has_waited()
    {
        for (int place = 1; place < 4; place++)
            Set(place, PlayerState.Disconnected);
        Step(100);
        // Falling asleep claims the cup without a dialog, but only after the same two minutes: not
        // at 100 seconds, but at 125.
        _world.Do(_match.Board.Events.InformPlayerSleeps);
        Assert.DoesNotContain(MessageCode.ForceGameEnd, _sent);
        Step(25);
        _world.Do(_match.Board.Events.InformPlayerSleeps);
        Step(.5);
        Assert.Single(_sent, MessageCode.ForceGameEnd);
    }
}
