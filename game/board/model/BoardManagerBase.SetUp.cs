namespace Mercavia;

public partial class BoardManagerBase
{
    // By the distance from the first player.
    static readonly uint[] WaitingMoney = [0, 100_000, 200_000, 300_000];

    /// <summary>
    /// Loads the map and seats the players. The lesson lays its board out itself; for all others <see cref="Initialize"/> does it all.
    /// </summary>
    public void PreinitModel()
    {
        Events.InformLocationLoaded(Map.MapConfig);
        foreach (var seat in RoomSettings.RoomPlayersSettings.RoomPlayerInfos)
            PlayersHolder.CreateAndAddPlayer(RoomSettings, seat, RulesConfig.GeneralSettings.PlayerStartingMoney);
    }

    /// <summary>
    /// Seats the players, lays the board out and begins the first turn. <see cref="BoardManagerEvents.PlayerCreated"/> is the moment to
    /// give a player his behaviour.
    /// </summary>
    /// <param name="isRebuild">The match runs already: nothing waits for the view.</param>
    public void Initialize(bool isRebuild = false)
    {
        PreinitModel();
        foreach (var player in PlayersHolder.Players)
            Events.InformPlayerCreated(player);
        PreInitView();
        InitialLayout(withSpawn: !isRebuild);
    }

    public void InitializeFirstPlayer(int index) => Events.InformFirstPlayerSelected(BoardPlayers.InitializeFirstPlayer(index));

    /// <summary>Seats the players round the view: this client's own sits in front, the others follow.</summary>
    public void PreInitView()
    {
        var players = PlayersHolder.Players;
        int own = Math.Max(0, players.ToList().FindIndex(player => player.NetPlayer.IsMine));
        for (int i = 0; i < players.Count; i++)
            players[(own + i) % players.Count].PlaceInView = i;
        Events.InformPlayersPlacementsAssigned(PlayersHolder);
        foreach (var player in players)
            GameplayInventory.UpdateWithPlayer(player);
    }

    void InitialLayout(bool withSpawn)
    {
        int first = Chance.Common.Next(0, PlayersHolder.Players.Count);
        void Begin()
        {
            InitializeMapRules();
            GiveStartMoneyBonus(first);
            InitializeFirstPlayer(first);
            if (withSpawn)
                TimeProgress.Value = PlayedTime.Duration;
            if (!IsStopped)
                StartCurrentPlayerTurn();
        }
        new SpawnCharactersCommand(this, doTrack: withSpawn).OnDone(Begin).Execute();
    }

    void InitializeMapRules()
    {
        var modifyers = new MapModifyRulesFactory(this, Chance.Map);
        foreach (var rule in RulesConfig.MapModifyRules)
            modifyers.Create(rule).Initialize();
        var conditions = new WinConditionsFactory(this, _updates);
        _winConditions = [.. RulesConfig.WinConditions.Select(conditions.Create)];
    }

    void GiveStartMoneyBonus(int first)
    {
        if (!RoomSettings.GameModeSettings.StartsWithWaitingMoney)
            return;
        var players = PlayersHolder.Players;
        for (int i = 0; i < players.Count; i++)
        {
            int index = (first + i) % players.Count;
            GameplayInventory.BankPayToPlayer(players[index], WaitingMoney[i], silent: true);
            Log.Info($"Player with ID = {index}; granted the bonus Start Money = {WaitingMoney[i]}");
        }
    }
}
