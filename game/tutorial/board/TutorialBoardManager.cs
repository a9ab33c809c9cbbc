namespace Mercavia;

/// <summary>The board of the lesson. Bots play on it as ever; what the person does begins with the lesson's script.</summary>
/// <inheritdoc/>
public sealed class TutorialBoardManager(
    IContext context,
    IRoomSettings room,
    MatchContent content,
    int seed,
    IPlayerDecisionReceiver receiver
) : BoardManagerBase(context, room, content, seed, receiver)
{
    public override bool IsTutorialBoard => true;

    public override bool CanCreateCommand(Player player) => player.IsBot;

    protected override bool CheckIsTimeGameOver() => false;
}
