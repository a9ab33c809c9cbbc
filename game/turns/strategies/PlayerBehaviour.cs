/*
 * Listens to the board from construction until Release and plays the turns of one player. An
 * announced turn waits in WhenShown; MakeDecision then checks that it is still this object's to
 * decide and passes it to the aggregator, whose callback sends the decision. The config identifies
 * the request: both late steps compare it with the one the board is waiting on.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Decides for a player whom this device plays: when the board announces him, and everything before has been shown, it asks the selector
/// for the turn and sends the answer.
/// </summary>
public sealed class PlayerBehaviour
{
    readonly Player _player;
    readonly IBoardManager _board;
    readonly IMatchView _view;
    readonly IPlayerDecisionSender _sender;
    readonly AfkHandler? _afkHandler;
    readonly StrategySelectorsAggregator _strategySelectorAggregator;

    /// <param name="afkHandler">For this client's own player only.</param>
    public PlayerBehaviour(Player player, IBoardManager board, IMatchView view, IPlayerDecisionSender sender, AfkHandler? afkHandler)
    {
        _player = player;
        _board = board;
        _view = view;
        _sender = sender;
        _afkHandler = afkHandler;
        _strategySelectorAggregator = new StrategySelectorsAggregator(player, board, view);
        board.Events.ActivePlayerChanged += OnActivePlayerChanged;
    }

    /// <summary>
    /// Until this is called, the board's event keeps this object alive and goes on calling it.
    /// </summary>
    public void Release() => _board.Events.ActivePlayerChanged -= OnActivePlayerChanged;

    void OnActivePlayerChanged(Player player, TurnType turnType, TurnConfigBase config)
    {
        if (player == _player)
            _view.WhenShown(() => MakeDecision(turnType, config));
    }

    void MakeDecision(TurnType turnType, TurnConfigBase config)
    {
        var log = World.Current!.Log;
        log.Info($"Player {_player.Id} trying to make decision: {turnType}\nPlayer: {_player}\nActivePlayer: {_board.CurrentActivePlayer}");
        // By the time everything is shown, another behaviour may have taken the player over, or
        // the request may be gone.
        if (_player.PlayerBehaviour != this || !IsAwaited(config))
            return;
        // Nobody who is reconnecting is decided for, nor is a connected human on another device. A
        // human in any other state passes even when he isn't local, so he is played from here.
        if (
            _player.NetPlayer.State == PlayerState.Reconnecting
            || !_player.IsBot && _player.NetPlayer.State == PlayerState.Connected && !_player.NetPlayer.IsLocal
        )
        {
            log.Info($"Player {_player.Id} is reconnecting. Should not make a decision".Highlight("aqua", true));
            return;
        }
        _strategySelectorAggregator.MakeDecision(turnType, config, (decision, forced) =>
        {
            // Another device may have decided meanwhile.
            if (!IsAwaited(config))
                return;
            _sender.ConfirmPlayerDecision(_player, decision);
            _board.Events.InformPlayerFinishedAction(_player);
            // Reached only by an answer that was sent; one that came too late doesn't touch the
            // count of skipped throws.
            _afkHandler?.Handle(turnType, forced);
        });
    }

    /// <summary>
    /// Also false when the board has no open request.
    /// </summary>
    bool IsAwaited(TurnConfigBase config) => _board.PlayerDecisionReceiver.Request?.Config == config;
}
