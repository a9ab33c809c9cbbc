namespace Mercavia;

/// <summary>The board of a real match.</summary>
/// <inheritdoc/>
public sealed class BoardManager(IContext context, IRoomSettings room, MatchContent content, int seed, IPlayerDecisionReceiver receiver)
    : BoardManagerBase(context, room, content, seed, receiver)
{
    protected override bool CheckIsTimeGameOver() => PlayedTime.IsOver;
}
