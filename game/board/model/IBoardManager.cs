namespace Mercavia;

/// <summary>
/// The model of one match, as commands use it. Every client has its own and changes it by the same calls in the same order. What it
/// only tells goes through <see cref="Events"/>.
/// </summary>
public interface IBoardManager
{
    IContext Context { get; }

    /// <summary>The server's clock.</summary>
    TimeProvider Time { get; }

    BoardManagerEvents Events { get; }
    IRoomSettings RoomSettings { get; }
    RulesConfig RulesConfig { get; }
    PricesConfig Prices { get; }
    Map Map { get; }
    PlayersHolder PlayersHolder { get; }

    /// <summary>All chance that clients share, the dice too.</summary>
    MatchChance Chance { get; }

    ChanceCardProvider ChanceCardProvider { get; }
    CardsCatalog CardsCatalog { get; }
    GameplayInventory GameplayInventory { get; }
    GameTournamentController TournamentController { get; }
    GameplayTournaments GameplayTournaments { get; }
    TrapProcessor TrapProcessor { get; }
    PlayerMover PlayerMover { get; }
    CellsSelectorController CellsSelectorController { get; }
    BoardCommandsManager BoardCommandsFacade { get; }
    BoardPlayers BoardPlayers { get; }
    BoardTurnCounter BoardTurnCounter { get; }
    TurnBook TurnBook { get; }

    /// <summary>No further turn begins: the match is over.</summary>
    bool IsStopped { get; }

    /// <summary>What the clock shows; it ends nothing.</summary>
    BoardTimeProgress TimeProgress { get; }

    /// <summary>What ends the match when its time is over.</summary>
    PlayedTime PlayedTime { get; }

    /// <summary>Read it anew each time: a rebuild has another.</summary>
    IPlayerDecisionReceiver PlayerDecisionReceiver { get; }

    /// <summary>How many boosters each player can use in the match.</summary>
    int MaxGadgets { get; }

    bool IsTutorialBoard { get; }

    Player CurrentActivePlayer { get; }

    // Turns.

    /// <summary>Gives the first turn to a player, by his place in the order of seats, and lets everybody see who it is.</summary>
    void InitializeFirstPlayer(int index);

    /// <summary>Ends the turn, a moment later. The same player goes on while he has throws left.</summary>
    void GoToNextPlayer();

    /// <summary>Makes a player the active one and tells everybody what he must decide.</summary>
    void SetActivePlayer(Player player, TurnType turnType, TurnConfigBase config);

    /// <summary>The other players who now wait for a turn are asked anew.</summary>
    void SetPlayerDecisionReceiver(IPlayerDecisionReceiver receiver);

    // Cells. Ids that name no cell change nothing.

    /// <summary>Sets what stands on a cell and whose it is. A team-mate who builds leaves it to its owner.</summary>
    /// <param name="level">-1 for an empty plot.</param>
    void SetCellLevelAndOwner(int cellId, int level, Player? player);

    /// <summary>Buys a cell out, when its owner has to let it go.</summary>
    void RepurchaseCell(int cellId, Player player);

    /// <summary>Gives a cell to another player as it stands.</summary>
    void AcceptRoyalGift(int cellId, Player newOwner);

    /// <summary>Sells cells to the bank, those of them that are the player's.</summary>
    void SellProperty(Player player, IReadOnlyList<int> cellIds);

    void ApplyForceSell(int cellId);

    /// <summary>A shield stops it and is gone; so with the next two.</summary>
    void ApplyEarthquake(int cellId);

    void ApplyBlackout(int cellId);

    /// <summary>Takes a level off a building.</summary>
    void DowngradeCell(int cellId, Player attacker);

    void RemoveShield(int cellId);

    void RefreshCellControlBonuses(Player player);

    // Players.

    /// <summary>Pays the bank for property.</summary>
    void InvestMoney(Player player, int money, Cell cell);

    /// <param name="landlord">Whom he owed; null for the bank.</param>
    /// <param name="selfDecision">He could have sold something.</param>
    void SetPlayerBankrupt(Player player, bool selfDecision, Player? landlord);

    bool IsJailAvailable { get; }

    /// <summary>Puts a player on the first trap cell for as long as it holds him, and hands the turn on.</summary>
    void SendToJail(Player player);

    /// <param name="duration">Turns after this one.</param>
    void ArrestPlayer(Player player, int duration);

    /// <summary>Flies a player to a cell, where his turn goes on.</summary>
    void TravelToCell(Player player, Cell cell);
}
