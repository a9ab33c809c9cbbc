namespace Mercavia;

/// <summary>
/// The board of the lesson: its script decides for everybody, and says what the dice show. Nobody wins by the rules, and there is no haste.
/// </summary>
/// <param name="script">Decides.</param>
public sealed class TutorialBoardManager(IContext context, IRoomSettings room, MatchContent content, IPlayerDecisionReceiver script)
    : BoardManagerBase(context, room, content, seed: 0, script)
{
    public override bool IsTutorialBoard => true;

    /// <summary>Seats the players, puts their pawns on the start, and begins the first one's turn.</summary>
    public void Begin()
    {
        PreinitModel();
        PreInitView();
        // The captain says what happens.
        foreach (var player in PlayersHolder.Players)
            player.HintDisplayStrategy(new DisplayHintTutorial());
        new SpawnCharactersCommand(this, doTrack: false).Execute();
        BoardPlayers.InitializeFirstPlayer(0);
        StartCurrentPlayerTurn();
    }

    protected override bool CheckIsTimeGameOver() => false;
}
