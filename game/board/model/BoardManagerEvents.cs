/*
 * Carries news from the board's model to its listeners through C# events. Outside code can
 * subscribe but can't raise, so the model calls the Inform, Show and Invoke methods, which pass
 * their arguments on at once. Handlers run one after another in the order they subscribed, on the
 * caller's thread; without any, the call does nothing, and an exception in one skips the rest and
 * reaches the caller. A few methods choose between events or use the map to turn dice sums into
 * cell ids. The object holds no match state, only its subscriptions and the map.
 */
using System.Reflection;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// All that a board tells: what happened, for the view, the achievements and everybody else who listens. Handlers run inside the call
/// that raises the event, and the match never waits for them, except for the answer that <see cref="PlayerInCell"/> gives.
/// </summary>
public sealed class BoardManagerEvents(Map map)
{
    /// <summary>
    /// C# keeps the handlers of an event declared this way in a private instance field of the
    /// event's delegate type, and this query finds those fields. The captured map may be a private
    /// field too, but the type test drops it. The list is built once for the class, and a newly
    /// declared event joins it without further work.
    /// </summary>
    static readonly FieldInfo[] Handlers =
    [
        .. typeof(BoardManagerEvents)
            .GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
            .Where(field => field.FieldType.IsSubclassOf(typeof(Delegate))),
    ];

    /// <summary>Tells an object nothing more, whatever it listened to with its own methods.</summary>
    public void Forget(object listener)
    {
        // Delegates are immutable, so GetInvocationList gives a fixed array and removing inside
        // the loop is allowed. The field is read again for each removal because the one before has
        // replaced its value. From handlers A, B, A, where A belongs to the listener, two removals
        // leave B; when nothing is left the field becomes null. The match is by Target, so a
        // lambda that captures local variables stays subscribed, as its target is the closure and
        // not the listener.
        foreach (var field in Handlers)
        foreach (var handler in ((Delegate?)field.GetValue(this))?.GetInvocationList() ?? [])
            if (handler.Target == listener)
                field.SetValue(this, Delegate.Remove((Delegate?)field.GetValue(this), handler));
    }

    // Turns.

    public event Action<Player>? PlayerCreated;

    /// <summary>
    /// Initialize raises this once for each player, after all of them are seated and before
    /// PreInitView assigns the places. A handler can therefore find the other players, but must not
    /// read PlaceInView yet.
    /// </summary>
    public void InformPlayerCreated(Player player) => PlayerCreated?.Invoke(player);

    /// <summary>Every player has his place on the screen.</summary>
    public event Action<PlayersHolder>? PlayersPlacementsAssigned;

    /// <summary>
    /// PreInitView raises this when the loop over the places is done and before it updates the
    /// inventories, so the view can map places to players before the first money figures arrive.
    /// </summary>
    public void InformPlayersPlacementsAssigned(PlayersHolder players) => PlayersPlacementsAssigned?.Invoke(players);

    public event Action<Player>? FirstPlayerSelected;

    /// <summary>
    /// During the layout this comes after the map rules, the win conditions and the waiting money
    /// are set up, and before BeforePlayerStartsTurn is raised for the same player.
    /// </summary>
    public void InformFirstPlayerSelected(Player player) => FirstPlayerSelected?.Invoke(player);

    public event Action<Player>? BeforePlayerStartsTurn;

    /// <summary>
    /// StartCurrentPlayerTurn raises this before it runs the commands that precede a turn and
    /// before it processes the player's cards, so handlers see the state the previous turn left.
    /// </summary>
    public void InformBeforePlayerStartsTurn(Player player) => BeforePlayerStartsTurn?.Invoke(player);

    /// <summary>A player must decide: what, and from which choice.</summary>
    public event Action<Player, TurnType, TurnConfigBase>? ActivePlayerChanged;

    /// <summary>
    /// SetActivePlayer changes BoardPlayers first and raises this afterwards, so a handler that
    /// asks the board for the active player gets the same one as in the argument.
    /// </summary>
    public void InformActivePlayerChanged(Player player, TurnType turnType, TurnConfigBase config) =>
        ActivePlayerChanged?.Invoke(player, turnType, config);

    /// <summary>This client has decided for him.</summary>
    public event Action<Player>? ActivePlayerFinishedAction;

    public void InformPlayerFinishedAction(Player player) => ActivePlayerFinishedAction?.Invoke(player);

    public event Action<uint>? PlayerSkippedTurns;

    /// <summary>In a match with a price the player has let his time to throw run out, and nobody is there who waits for him.</summary>
    public event Action? PlayerSleeps;

    public void InformPlayerSkippedTurns(uint skipsInARow) => PlayerSkippedTurns?.Invoke(skipsInARow);

    public void InformPlayerSleeps() => PlayerSleeps?.Invoke();

    /// <summary>Who is here has changed for some players, or was told for the first time.</summary>
    public event Action? SeatsChanged;

    public void InformSeatsChanged() => SeatsChanged?.Invoke();

    /// <summary>What the match clock shows.</summary>
    public event Action<string>? GameTimeChanged;

    /// <summary>
    /// The text comes ready formatted from the clock subscription in BoardManagerBase. Its
    /// separator changes between a colon and a space, so it is meant for showing and not for
    /// parsing.
    /// </summary>
    public void InformGameTimeChanged(string time) => GameTimeChanged?.Invoke(time);

    public event Action<MapConfig>? LocationLoaded;

    /// <summary>
    /// PreinitModel raises this before it creates any player, so a handler can build the location
    /// but finds nobody seated by that method yet.
    /// </summary>
    public void InformLocationLoaded(MapConfig map) => LocationLoaded?.Invoke(map);

    // Dice and boosters.

    /// <summary>The id is that of the cell to which the throw leads.</summary>
    public event Action<Player, IDiceRollResult, int, bool, GadgetID>? PlayerThrowDice;

    /// <summary>Shows a throw and where it leads.</summary>
    /// <param name="doBlink">The pawn will go there.</param>
    /// <param name="lastUsedGadget">Empty when no booster helped.</param>
    public void ShowDiceAnimation(Player player, IDiceRollResult result, bool doBlink, GadgetID lastUsedGadget) =>
        PlayerThrowDice?.Invoke(
            player,
            result,
            map.PathFinder.GetPathByOffset(player.CurrentCellId, result.Sum)[^1].Id,
            doBlink,
            lastUsedGadget
        );

    /// <summary>Shows a throw that leads to jail unless the pawn can go where the dice lead.</summary>
    /// <inheritdoc cref="ShowDiceAnimation"/>
    public void ShowThrow(Player player, IDiceRollResult result, bool canMove, GadgetID lastUsedGadget)
    {
        // The pattern also checks that the map has a trap cell at all. If the pawn can't move and
        // there is one, its id is sent with the blink on, because the pawn does go there. In the
        // other cases ShowDiceAnimation takes the last cell of the path for the dice sum, and
        // canMove decides the blink: a 3 and a 4 lead to the cell 7 steps ahead.
        if (!canMove && map.GetCell(CellsUtils.IsTrap) is { } jail)
            PlayerThrowDice?.Invoke(player, result, jail.Id, true, lastUsedGadget);
        else
            ShowDiceAnimation(player, result, canMove, lastUsedGadget);
    }

    /// <summary>What a throw is in the end, once on every client: its player may have seen others before it.</summary>
    public event Action<Player, IDiceRollResult>? DiceThrown;

    public void InformDiceThrown(Player player, IDiceRollResult result) => DiceThrown?.Invoke(player, result);

    public event Action<Player, int>? PlayerTooManyPairs;

    public void InformTooManyPairs(Player player, int pairsAllowed) => PlayerTooManyPairs?.Invoke(player, pairsAllowed);

    public event Action? TwoPairsInaRow;

    public void InformTwoPairsInaRow() => TwoPairsInaRow?.Invoke();

    public event Action<bool>? Double;

    /// <summary>
    /// One event serves for both directions: true shows the pair and false takes it away, so a
    /// handler must look at the flag.
    /// </summary>
    public void ShowDicePair(bool isShow) => Double?.Invoke(isShow);

    public event Action<int>? GadgetsApplied;

    public void InformGadgetsWereApplied(int gadgetsNumber) => GadgetsApplied?.Invoke(gadgetsNumber);

    /// <summary>What a player gets who has landed on the start.</summary>
    public event Action<Player, Cell, StartCellEffectType>? StartCellEffectDrawn;

    public void InformStartCellEffect(Player player, Cell cell, StartCellEffectType effect) =>
        StartCellEffectDrawn?.Invoke(player, cell, effect);

    public event Action<Player>? StartCellExtraDiceThrow;

    public void InformStartCellExtraDiceThrow(Player player) => StartCellExtraDiceThrow?.Invoke(player);

    /// <summary>A player throws, and only a double moves him.</summary>
    public event Action<Player>? RoyalCroquetApplied;

    public void InformRoyalCroquetApplied(Player player) => RoyalCroquetApplied?.Invoke(player);

    // Pawns.

    public event Action<Player>? PlayerSetupToField;

    public void SetupPlayerToField(Player player) => PlayerSetupToField?.Invoke(player);

    /// <summary>Answer with <see cref="PlayerInCell"/> when the pawn stands there.</summary>
    public event Action<Player, int>? PlayerSetupToCell;

    /// <summary>
    /// The other half of a two-way exchange: the listener that places the pawn must call
    /// PlayerInCell for the same player afterwards. Without that answer, whoever waits for
    /// PlayerSetupInCell isn't told that the pawn has arrived.
    /// </summary>
    public void SetupPlayerToCell(Player player, int cellId) => PlayerSetupToCell?.Invoke(player, cellId);

    public event Action<Player>? PlayerSetupInCell;

    /// <summary>
    /// Called from the listening side and not from the model, as the answer to SetupPlayerToCell.
    /// It may come inside that call if the pawn is placed at once, so whoever waits for it should
    /// subscribe before asking.
    /// </summary>
    public void PlayerInCell(Player player) => PlayerSetupInCell?.Invoke(player);

    /// <summary>The last cell is where the pawn stands now.</summary>
    public event Action<Player, Cell, IReadOnlyList<Cell>>? PlayerMoved;

    /// <summary>
    /// The start is passed apart from the path because the pawn's own position has already changed
    /// when this is raised, so a handler can't get the start from the player.
    /// </summary>
    public void MovePlayer(Player player, Cell startCell, IReadOnlyList<Cell> cells) => PlayerMoved?.Invoke(player, startCell, cells);

    public event Action<Player, Cell, Cell>? PlayerTeleported;

    public void InformPlayerTeleported(Player player, Cell from, Cell to) => PlayerTeleported?.Invoke(player, from, to);

    public event Action<Player, Cell>? PlayerTraveled;

    public void InformPlayerTraveled(Player player, Cell cell) => PlayerTraveled?.Invoke(player, cell);

    public event Action<Player>? PlayerTravelFailed;

    public void InformTravelFailed(Player player) => PlayerTravelFailed?.Invoke(player);

    public event Action<Player>? PlayerMoveToTournamentFailed;

    public void InformMoveToTournamentFailed(Player player) => PlayerMoveToTournamentFailed?.Invoke(player);

    public event Action? StartPassed;

    public void InformStartPassed() => StartPassed?.Invoke();

    public event Action? PlayerLandedOnTournamentCell;

    public void InformPlayerLandedOnTournamentCell() => PlayerLandedOnTournamentCell?.Invoke();

    public event Action? EscapedJailFirstTry;

    public void InformEscapedJailFirstTry() => EscapedJailFirstTry?.Invoke();

    public event Action<Player>? EscapesJail;

    public void InformPlayerEscapesJail(Player player) => EscapesJail?.Invoke(player);

    public event Action<Player>? TripAroundtheWorld;

    public void InformTripAroundtheWorld(Player player) => TripAroundtheWorld?.Invoke(player);

    public event Action<Player>? RandomTripAroundtheWorld;

    public void InformRandomTripAroundtheWorld(Player player) => RandomTripAroundtheWorld?.Invoke(player);

    // Money.

    public event Action<int, uint, int>? PlayerInventoryUpdated;

    /// <summary>
    /// The player is named by his place on the screen and not by his index in the room. With four
    /// players and this client's own at index 2, index 2 has place 0, index 3 place 1, index 0
    /// place 2 and index 1 place 3. Calls made before the places are assigned would name the wrong
    /// seat.
    /// </summary>
    public void InformPlayerInventoryUpdated(int placeInView, uint money, int cards) =>
        PlayerInventoryUpdated?.Invoke(placeInView, money, cards);

    public event Action<PlayerToPlayerPayment>? PlayerPayedMoneyToPlayer;
    public event Action<uint, Player, Player>? AchievementMoneyPaid;

    public void InformPlayerPayedMoneyToPlayer(PlayerToPlayerPayment payment, Player to, Player from)
    {
        // One payment raises two events, this one first, with the bare amount and the two players,
        // then the one with the whole payment. The receiver stands before the payer here. Both are
        // of type Player, so a handler that swaps them still compiles.
        AchievementMoneyPaid?.Invoke(payment.MoneyAmount, to, from);
        PlayerPayedMoneyToPlayer?.Invoke(payment);
    }

    public event Action<BankPayment>? PlayerPayedMoneyToBank;

    public void InformPlayerPayedMoneyToBank(BankPayment payment) => PlayerPayedMoneyToBank?.Invoke(payment);

    public event Action<BankPayment>? BankPayedMoneyToPlayer;

    public void InformBankPayedMoneyToPlayer(BankPayment payment) => BankPayedMoneyToPlayer?.Invoke(payment);

    public event Action<Player, int>? PlayerSpentMoneyOnProperty;

    public void InformPlayerSpentMoneyOnProperty(Player player, int money) => PlayerSpentMoneyOnProperty?.Invoke(player, money);

    public event Action<Player, Player, uint>? RentPayed;

    /// <summary>
    /// The payer comes first and the owner second, the reverse of the order in
    /// AchievementMoneyPaid.
    /// </summary>
    public void InformRentPayed(Player player, Player owner, uint value) => RentPayed?.Invoke(player, owner, value);

    public event Action<Player, uint>? PlayerPayedTaxes;

    public void InformTaxesPayed(Player player, uint fee) => PlayerPayedTaxes?.Invoke(player, fee);

    public event Action<Player>? NoPropertyToTax;

    public void InformNoPropertyToTax(Player player) => NoPropertyToTax?.Invoke(player);

    public event Action<Player, Player, uint>? PlayerPaysBirthdayPresent;

    /// <summary>
    /// The birthday boy who receives the present comes first and the player who pays comes second.
    /// </summary>
    public void InformPlayerPaysBirthdayPresent(Player birthdayBoy, Player player, uint money) =>
        PlayerPaysBirthdayPresent?.Invoke(birthdayBoy, player, money);

    public event Action<Player, Cell>? PlayerIgnoresRent;

    public void InformPlayerIgnoresRent(Player player, Cell cell) => PlayerIgnoresRent?.Invoke(player, cell);

    public event Action<Player, Cell>? PlayerPaysExtra;

    public void InformPlayerPaysExtra(Player player, Cell cell) => PlayerPaysExtra?.Invoke(player, cell);

    public event Action<Player, Cell>? PlayerPaysDiscount;

    public void InformPlayerPaysDiscount(Player player, Cell cell) => PlayerPaysDiscount?.Invoke(player, cell);

    /// <summary>No landlord when he owed the bank.</summary>
    public event Action<Player, Player?, bool>? PlayerBankrupted;

    /// <summary>
    /// A null landlord is a regular value here, so handlers must test for it before they use him.
    /// The flag tells whether the player gave up by his own decision.
    /// </summary>
    public void InformPlayerBankrupted(Player player, Player? landlord, bool selfDecision) =>
        PlayerBankrupted?.Invoke(player, landlord, selfDecision);

    // Cells.

    /// <summary>Raised before the cell has its new level, like the three below.</summary>
    public event Action<int>? HouseBuilt;

    /// <summary>
    /// Passes only the level before the building, with neither the cell nor the player, so a
    /// handler that needs those must listen to another event.
    /// </summary>
    public void InformHouseBuilt(int oldLevel) => HouseBuilt?.Invoke(oldLevel);

    public event Action<Cell, Player, PlayerColor>? HotelBuilt;

    public void InformHotelBuilt(Cell cell, Player player, PlayerColor ownerColor) => HotelBuilt?.Invoke(cell, player, ownerColor);

    public event Action<int, int, Player>? ResortBuilt;

    public void InformResortBuilt(int cellId, int level, Player player) => ResortBuilt?.Invoke(cellId, level, player);

    public event Action<int, int, PlayerColor>? CellLevelIncreased;

    public void InformCellLevelIncreased(int cellId, int level, PlayerColor ownerColor) =>
        CellLevelIncreased?.Invoke(cellId, level, ownerColor);

    public event Action<Cell, Player, Player, int>? RepurchasedCell;

    /// <summary>
    /// The new owner comes before the previous one. Handlers should take both from the arguments
    /// and not from the cell, whose owner may be either of them, depending on when the caller
    /// raises this.
    /// </summary>
    public void InformRepurchasedCell(Cell cell, Player player, Player previousOwner, int price) =>
        RepurchasedCell?.Invoke(cell, player, previousOwner, price);

    public event Action<IReadOnlyList<int>, Player>? PlayerSoldCells;

    public void InformPlayerSoldCells(IReadOnlyList<int> cellIds, Player player) => PlayerSoldCells?.Invoke(cellIds, player);

    public event Action<Cell, Player>? RoyalGiftApplyed;

    public void InformRoyalGiftApplyed(Cell cell, Player newOwner) => RoyalGiftApplyed?.Invoke(cell, newOwner);

    public event Action<Cell>? ForceSellApplied;

    public void InformForceSellApplied(Cell cell) => ForceSellApplied?.Invoke(cell);

    public event Action<Cell>? EarthQuackeDestroyedCell;

    public void InformEarthQuackeDestroyedCell(Cell cell) => EarthQuackeDestroyedCell?.Invoke(cell);

    public event Action<Cell, Player>? PlayerDestroyedCellViaDowngrade;

    public void InformPlayerDestroyedCellViaDowngrade(Cell cell, Player attacker) =>
        PlayerDestroyedCellViaDowngrade?.Invoke(cell, attacker);

    public event Action<Cell, Player>? PlayerDowngradedCell;

    public void InformPlayerDowngradedCell(Cell cell, Player attacker) => PlayerDowngradedCell?.Invoke(cell, attacker);

    public event Action<Cell>? BlackoutApplied;

    public void InformBlackoutApplied(Cell cell) => BlackoutApplied?.Invoke(cell);

    public event Action<Player, Cell>? PlayerEnteredCellWithBlackout;

    public void InformPlayerEnteredCellWithBlackout(Player player, Cell cell) => PlayerEnteredCellWithBlackout?.Invoke(player, cell);

    public event Action<Cell>? ShieldExpired;

    public void InformShieldExpired(Cell cell) => ShieldExpired?.Invoke(cell);

    public event Action<IReadOnlyList<int>>? FestivalsSet;

    public void InformFestivalsSet(IReadOnlyList<int> cellIds) => FestivalsSet?.Invoke(cellIds);

    public event Action<TournamentInfo>? TournamentSet;

    public void InformTournamentSet(TournamentInfo tournament) => TournamentSet?.Invoke(tournament);

    public event Action<Cell>? CellRentMultiplierSetted;

    public void InformCellRentMultiplerChanged(Cell cell) => CellRentMultiplierSetted?.Invoke(cell);

    public event Action? BasicMonopolyBuilt;

    public void InformBasicMonopolyBuilt() => BasicMonopolyBuilt?.Invoke();

    /// <summary>All cells of a suit, and whether one side owns them.</summary>
    public event Action<Player?, IReadOnlyList<int>, bool>? MonopolyChanged;

    /// <summary>
    /// The flag, and not the owner, tells whether the monopoly exists: the same event reports one
    /// that is made and one that is lost, and the owner may be null. The ids are those of the whole
    /// suit in both cases, so a handler can switch all its cells on or off together.
    /// </summary>
    public void InformMonopolyChanged(Player? owner, IReadOnlyList<int> cellIds, bool isMonopoly) =>
        MonopolyChanged?.Invoke(owner, cellIds, isMonopoly);

    /// <summary>Teams and the ids of their cells of one type.</summary>
    public event Action<IReadOnlyDictionary<int, IReadOnlyList<int>>>? ResortsUpdated;

    public void InformResortsUpdated(IReadOnlyDictionary<int, IReadOnlyList<int>> resorts) => ResortsUpdated?.Invoke(resorts);

    // Cards.

    public event Action<Player, CardData>? PlayerDrawnCard;

    public void InformPlayerDrawnCard(Player player, CardData card) => PlayerDrawnCard?.Invoke(player, card);

    public event Action<CardData>? CardApplied;

    public void InformCardApplied(CardData card) => CardApplied?.Invoke(card);

    public event Action<CardType, Player>? CardTypeApplied;

    /// <summary>
    /// Shares its name with the method above but raises a different event. The argument types
    /// choose: a CardData alone raises CardApplied, and a CardType with a player raises
    /// CardTypeApplied. Neither raises the other, so a listener to one isn't told of calls to the
    /// other.
    /// </summary>
    public void InformCardApplied(CardType card, Player player) => CardTypeApplied?.Invoke(card, player);

    /// <summary>Who gave it, who got it, and what he holds now.</summary>
    public event Action<Player, Player, CardData>? CardGiven;

    public void InformCardGiven(Player giver, Player receiver, CardData card) => CardGiven?.Invoke(giver, receiver, card);

    /// <summary>Where the effect is seen.</summary>
    public event Action<CardData, int>? CardEffectApplied;

    public void ShowCardEffect(CardData card, int cellId) => CardEffectApplied?.Invoke(card, cellId);

    public event Action<int, CardType>? PlayerUsedCard;

    /// <summary>
    /// Takes the place in the view, as PlayerInventoryUpdated does, and not a player, so it too has
    /// a meaning only after PreInitView has assigned the places.
    /// </summary>
    public void InformPlayerUsedCard(int placeInView, CardType card) => PlayerUsedCard?.Invoke(placeInView, card);

    // What can't be done.

    public event Action<Player>? CantPurchaseMoney;
    public event Action<Player>? OpponentCantPurchaseMoney;
    public event Action<Player>? CantPurchaseFirstLap;
    public event Action<Player>? CantRepurchaseMoney;
    public event Action<Player>? CantRepurchaseShield;

    public void InformCantPurchase(Player player, PurchaseOption reason)
    {
        // Only lack of money and the first lap have an event. Any other reason ends here without a
        // word, so a new PurchaseOption that players should hear about needs its own branch.
        if (reason == PurchaseOption.UnavailableMoney)
            CantPurchaseMoney?.Invoke(player);
        else if (reason == PurchaseOption.UnavailableFirstLap)
            CantPurchaseFirstLap?.Invoke(player);
    }

    /// <summary>An opponent should pay, and can't.</summary>
    public void InformOpponentCantPurchase(Player player, PurchaseOption reason)
    {
        // Only lack of money is told differently for an opponent. Every other reason goes through
        // InformCantPurchase, so the first lap raises the same event for both, and reasons unknown
        // there stay silent here too.
        if (reason == PurchaseOption.UnavailableMoney)
            OpponentCantPurchaseMoney?.Invoke(player);
        else
            InformCantPurchase(player, reason);
    }

    public void InformCantRepurchase(Player player, RepurchaseOptions reason)
    {
        // Money and the shield are the two reasons that are told; any other value raises nothing.
        if (reason == RepurchaseOptions.UnavailableMoney)
            CantRepurchaseMoney?.Invoke(player);
        else if (reason == RepurchaseOptions.UnavailableShield)
            CantRepurchaseShield?.Invoke(player);
    }

    public event Action<Player>? CantPayRent;

    public void InformCantPayRent(Player player) => CantPayRent?.Invoke(player);

    public event Action<Player>? CantPayTax;

    public void InformCantPayTax(Player player) => CantPayTax?.Invoke(player);

    public event Action<Player>? CantApplyBlackout;

    public void InformCantApplyBlackout(Player player) => CantApplyBlackout?.Invoke(player);

    public event Action<Player>? CantApplyEarthquake;

    public void InformCantApplyEarthquake(Player player) => CantApplyEarthquake?.Invoke(player);

    public event Action<Player>? CantApplyDowngrade;

    public void InformCantApplyDowngrade(Player player) => CantApplyDowngrade?.Invoke(player);

    public event Action<Player>? CantApplyShield;

    public void InformCantApplyShield(Player player) => CantApplyShield?.Invoke(player);

    public event Action<Player>? CantApplyForceSell;

    public void InformCantApplyForceSell(Player player) => CantApplyForceSell?.Invoke(player);

    public event Action<Player>? CantApplyRoyalGift;

    public void InformCantApplyRoyalGift(Player player) => CantApplyRoyalGift?.Invoke(player);

    public event Action<Player>? CantApplyUpgradeNoBuildings;

    public void InformCantUpgradeCityNoBuildings(Player player) => CantApplyUpgradeNoBuildings?.Invoke(player);

    public event Action<Player>? CantApplyUpgradeFirstRound;

    public void InformCantUpgradeCityFirstRound(Player player) => CantApplyUpgradeFirstRound?.Invoke(player);

    public event Action<Player>? CantGoToTournamentCity;

    public void InformCantGoToTournamentCity(Player player) => CantGoToTournamentCity?.Invoke(player);

    public event Action<Player>? SetTournamentFailed_NoCities;

    /// <summary>
    /// The name is written out for the log and differs in word order from the event, so a search
    /// for a log entry leads to this method and not to the event's declaration. The event is passed
    /// as a plain delegate, which is null while nobody listens.
    /// </summary>
    public void InformTournamentSetFailed_NoCities(Player player) =>
        TellFailure("TournamentSetFailed_NoCities", SetTournamentFailed_NoCities, player);

    public event Action<Player>? SetTournamentFailed_NoMoney;

    public void InformTournamentSetFailed_NoMoney(Player player) =>
        TellFailure("TournamentSetFailed_NoMoney", SetTournamentFailed_NoMoney, player);

    public event Action<Player>? SetTournamentFailed_ZeroMultiplier;

    public void InformTournamentSetFailed_ZeroMultiplier(Player player) =>
        TellFailure("TournamentSetFailed_ZeroMultiplier", SetTournamentFailed_ZeroMultiplier, player);

    public event Action<Player>? SetTeaPartyFailed_NoCities;

    public void InformTeaPartySetFailed_NoCities(Player player) =>
        TellFailure("TeaPartySetFailed_NoCities", SetTeaPartyFailed_NoCities, player);

    public event Action<Player>? SetTeaPartyFailed_NoMoney;

    public void InformTeaPartySetFailed_NoMoney(Player player) =>
        TellFailure("TeaPartySetFailed_NoMoney", SetTeaPartyFailed_NoMoney, player);

    public event Action<Player>? SetTeaPartyFailed_FirstRound;

    public void InformTeaPartySetFailed_FirstRound(Player player) =>
        TellFailure("TeaPartySetFailed_FirstRound", SetTeaPartyFailed_FirstRound, player);

    public event Action<Player>? BuyHotelFailed_RoyalRevenge;

    public void InformBuyHotelFailed_RoyalRevenge(Player player) =>
        TellFailure("BuyHotelFailed_RoyalRevenge", BuyHotelFailed_RoyalRevenge, player);

    /// <summary>A player stands on his room that lacks only its top, which isn't sold by itself.</summary>
    public event Action<Player>? RoomTopIsClosed;

    public void InformRoomTopIsClosed(Player player) => TellFailure("RoomTopIsClosed", RoomTopIsClosed, player);

    static void TellFailure(string name, Action<Player>? failed, Player player)
    {
        // The log entry is written even when nobody listens to the event. Without a current world
        // only the log entry is left out, and the handlers are still called.
        World.Current?.Log.Info(name);
        failed?.Invoke(player);
    }

    // The end.

    public event Action? PlayerWonResorts;

    public void InformPlayerWonResorts() => PlayerWonResorts?.Invoke();

    public event Action? PlayerWonTrippleMonopoly;

    public void InformPlayerWonTrippleMonopoly() => PlayerWonTrippleMonopoly?.Invoke();

    public event Action? PlayerWonLine;

    public void InformPlayerWonLineMonopoly() => PlayerWonLine?.Invoke();

    public event Action? PlayerWonBankrupts;

    /// <summary>
    /// GoToNextPlayer raises this when there is no next player, and returns right after it without
    /// waking anybody, whether or not a handler has stopped the match.
    /// </summary>
    public void InformPlayerWonBankrupt() => PlayerWonBankrupts?.Invoke();

    public event Action? PlayerWonTime;

    /// <summary>
    /// GoToNextPlayer reads IsStopped as soon as this call returns. A handler that ends the match
    /// must therefore call Stop before it returns; if it puts that off, the next player's turn has
    /// already begun.
    /// </summary>
    public void InformPlayerWonTime() => PlayerWonTime?.Invoke();

    public event Action<Player>? PlayerAlmostWonResorts;

    public void InformPlayerAlmostWonResorts(Player player) => PlayerAlmostWonResorts?.Invoke(player);

    public event Action<Player>? PlayerAlmostWonTripple;

    public void InformPlayerAlmostWonTrippleMonopoly(Player player) => PlayerAlmostWonTripple?.Invoke(player);

    public event Action<Player>? PlayerAlmostWonLine;

    public void InformPlayerAlmostWonLineMonopoly(Player player) => PlayerAlmostWonLine?.Invoke(player);

    public event Action<ResultWindowData>? GameEnded;

    public void InformGameEnded(ResultWindowData result) => GameEnded?.Invoke(result);

    public event Action? UnableToEndGame;

    public void InformUnableToEndGame() => UnableToEndGame?.Invoke();

    // Orders to the view.

    public event Action<IReadOnlyList<int>, bool>? BlackAndWhiteCellsChanged;

    /// <summary>
    /// The flag makes this work both ways, and it concerns only the cells in the list. What happens
    /// to cells that aren't listed is up to the handler.
    /// </summary>
    public void SetBlackOrWhiteCells(IReadOnlyList<int> cellIds, bool isBlack) => BlackAndWhiteCellsChanged?.Invoke(cellIds, isBlack);

    public event Action<IReadOnlyList<int>, bool>? BlinkCells;

    public void ShowBlinkCells(IReadOnlyList<int> cellIds, bool isBlink) => BlinkCells?.Invoke(cellIds, isBlink);

    /// <summary>Ids of cells and the sums of the dice that lead there.</summary>
    public event Action<IReadOnlyDictionary<int, int>, bool>? CellsHighlightingStarted;

    /// <summary>
    /// Both overloads end here, so listeners get cell ids with sums however the cells were chosen.
    /// Handlers receive the caller's own dictionary, so a caller shouldn't change it while they may
    /// still hold it.
    /// </summary>
    public void StartHighlightingCells(IReadOnlyDictionary<int, int> steps, bool isBlink) =>
        CellsHighlightingStarted?.Invoke(steps, isBlink);

    /// <summary>Shows which cells odd or even throws of a player lead to.</summary>
    public void StartHighlightingCells(Player player, bool isOdd, bool isBlink)
    {
        // The path is asked for 12 steps, the highest sum of two dice. Its first entry is taken as
        // the cell one step ahead and not the one the player stands on, which is why the index
        // below is the sum less one.
        var path = map.PathFinder.GetPathByOffset(player.CurrentCellId, 12);
        var steps = new Dictionary<int, int>();
        // Odd throws begin at 3 because two dice can't make 1, which gives 3, 5, 7, 9 and 11; even
        // ones give 2, 4, 6, 8, 10 and 12. For a sum of 7 the cell is path[6]. The assignment by
        // key overwrites, so if two sums led to the same cell the higher one would stay and
        // nothing would be thrown.
        for (int sum = isOdd ? 3 : 2; sum <= 12; sum += 2)
            steps[path[sum - 1].Id] = sum;
        StartHighlightingCells(steps, isBlink);
    }

    public event Action? CellsHighlightingStopped;

    /// <summary>
    /// Carries no cell ids, so a handler must itself remember which cells it has highlighted and
    /// clear them all.
    /// </summary>
    public void StopHighlightingCells() => CellsHighlightingStopped?.Invoke();

    // What the view shows just now, for the camera. Durations are in seconds.

    public event Action<Player>? ViewOfActivePlayerChanged;

    /// <summary>
    /// Tells whom the view shows as active, which is apart from ActivePlayerChanged: that one is
    /// raised by the model when it sets the player, and this one must be called by the view when it
    /// gets there.
    /// </summary>
    public void InvokeViewOfActivePlayerChanged(Player player) => ViewOfActivePlayerChanged?.Invoke(player);

    public event Action<Player, IReadOnlyList<int>, float>? PlayerStartMoving;

    /// <summary>
    /// The time is for the whole way and not for one cell: with 6 cells and 3 seconds, an even pace
    /// leaves half a second for each.
    /// </summary>
    public void InvokePlayerStartMoving(Player player, IReadOnlyList<int> cellIds, float totalMoveTime) =>
        PlayerStartMoving?.Invoke(player, cellIds, totalMoveTime);

    public event Action<Player, int>? PlayerPassCell;

    public void InvokePlayerPassCell(Player player, int cellIndex) => PlayerPassCell?.Invoke(player, cellIndex);

    public event Action<Player, int, int, float>? PlayerViewIsTeleporting;

    /// <summary>
    /// Both cells are ids and of the same type, the old one first, so a handler that swaps them
    /// compiles and moves the wrong way. PlayerTeleported is the model's counterpart and passes the
    /// cells themselves without a duration.
    /// </summary>
    public void InvokePlayerViewIsTeleporting(Player player, int oldCellId, int newCellId, float duration) =>
        PlayerViewIsTeleporting?.Invoke(player, oldCellId, newCellId, duration);
}
