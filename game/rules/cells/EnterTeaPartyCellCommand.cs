namespace Mercavia;

/// <summary>A move ended at the tea party.</summary>
[OnCell(CellCommand.SelectTeaParty)]
public sealed class EnterTeaPartyCellCommand : GameplayCommand
{
    public EnterTeaPartyCellCommand(IBoardManager board, Cell cell)
        : base(board) { }

    protected override void OnExecute(object?[] args) => Run(new TeaPartyTurnCommand(BoardManager), EndTurn);
}
