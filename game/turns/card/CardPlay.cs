namespace Mercavia;

/// <summary>
/// One card that was drawn, at work on every client. An effect calls exactly one of the methods that end it: <see cref="Keep"/>,
/// <see cref="PassTurn"/>, <see cref="Start"/>, <see cref="MoveTo(CellType)"/> or <see cref="Finish"/>.
/// </summary>
public sealed class CardPlay(IBoardManager board, CardData card) : TurnCommand(board)
{
    Player? _drawer;

    public CardData Card { get; } = card;

    public IBoardManager Board => BoardManager;

    /// <summary>Who drew it.</summary>
    public Player Drawer => _drawer!;

    protected override void OnExecute(object?[] args)
    {
        _drawer = CurrentActivePlayer;
        Log.Info("card applying: " + Card.CardType);
        var effect = CardEffects.OfDrawn(Card.CardType) ?? (play => play.PassTurn());
        effect(this);
    }

    /// <summary>Shows the card at work where the drawer stands.</summary>
    public void ShowEffect() => ShowEffectOn(Drawer.CurrentCellId);

    /// <summary>Shows the card at work on a cell; nothing for an id that names none.</summary>
    public void ShowEffectOn(int? cellId)
    {
        if (cellId is { } id && Map.GetCellById(id) != null)
            Events.ShowCardEffect(Card, id);
    }

    /// <summary>The drawer keeps the card for later, and his turn is over.</summary>
    public void Keep()
    {
        ShowEffect();
        Drawer.PlayerInventory.AddCard(Card);
        GameplayInventory.UpdateWithPlayer(Drawer);
        PassTurn();
    }

    /// <summary>The turn is over.</summary>
    public void PassTurn() => EndTurn();

    /// <summary>Runs a turn of its own for the card; then the drawer's turn is over.</summary>
    /// <param name="onDone">Comes before that.</param>
    public void Start(ICommand turn, Action? onDone = null) => Run(turn, () =>
        {
            onDone?.Invoke();
            PassTurn();
        });

    /// <summary>Sends the drawer to the first cell of a type, where his turn goes on.</summary>
    public void MoveTo(CellType type)
    {
        ShowEffect();
        BoardManager.PlayerMover.MoveToCell(Drawer, type);
        Complete();
    }

    /// <summary>Something else carries the turn on.</summary>
    public void Finish() => Complete();
}
