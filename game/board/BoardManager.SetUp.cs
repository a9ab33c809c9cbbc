namespace Mercavia;

public partial class BoardManager
{
    // By the distance from the first player.
    static readonly uint[] WaitingMoney = [0, 100_000, 200_000, 300_000];

    /// <summary>
    /// Seats the players, lays the board out and begins the first turn. <see cref="BoardEvents.PlayerCreated"/> is the moment to give a
    /// player his behaviour.
    /// </summary>
    /// <param name="isRebuild">The match runs already: nothing waits for the view.</param>
    public void Initialize(bool isRebuild = false)
    {
        Events.InformLocationLoaded(Map.MapConfig);
        foreach (var seat in RoomSettings.RoomPlayersSettings.RoomPlayerInfos)
            PlayersHolder.Add(new Player(RoomSettings, seat.SlotIndex, RulesConfig.GeneralSettings.PlayerStartingMoney));
        foreach (var player in PlayersHolder.Players)
            Events.InformPlayerCreated(player);
        AssignPlaces();

        int first = Chance.Common.Next(0, PlayersHolder.Players.Count);
        PlacePawns(isRebuild, () =>
        {
            ApplyMapRules();
            GiveStartMoney(first);
            Events.InformFirstPlayerSelected(BoardPlayers.InitializeFirstPlayer(first));
            if (!isRebuild)
                TimeProgress.Start(_content.Times.GetMatchDuration(RoomSettings.GameModeSettings.TimeMode));
            StartCurrentPlayerTurn();
        });
    }

    // This client's own player sits in front, the others follow round the table.
    void AssignPlaces()
    {
        var players = PlayersHolder.Players;
        int own = Math.Max(0, players.ToList().FindIndex(player => player.NetPlayer.IsMine));
        for (int i = 0; i < players.Count; i++)
            players[(own + i) % players.Count].PlaceInView = i;
        Events.InformPlayersPlacementsAssigned(PlayersHolder);
        foreach (var player in players)
            GameplayInventory.UpdateWithPlayer(player);
    }

    void PlacePawns(bool isRebuild, Action onDone)
    {
        int waiting = PlayersHolder.Players.Count;
        if (!isRebuild)
            Events.PlayerSetupInCell += OnPlaced;
        int start = Map.GetCell(CellType.Start)?.Id ?? 0;
        foreach (var player in PlayersHolder.Players)
        {
            player.CurrentCellId = start;
            Events.SetupPlayerToField(player);
            Events.SetupPlayerToCell(player, start);
        }
        if (isRebuild)
            onDone();

        void OnPlaced(Player player)
        {
            if (--waiting > 0)
                return;
            Events.PlayerSetupInCell -= OnPlaced;
            onDone();
        }
    }

    void ApplyMapRules()
    {
        foreach (var rule in RulesConfig.MapModifyRules)
            if (rule == MapModifyRule.Festivales)
                SetFestivals();
        _winConditions = new WinConditions(this, _updates);
    }

    void SetFestivals()
    {
        var free = Map.Cells.Where(cell => cell.CellData.CellType.IsBuilding()).ToList();
        var chosen = new List<int>();
        while (chosen.Count < RulesConfig.GeneralSettings.FestivalCount && free.Count > 0)
        {
            int place = Chance.Map.Next(0, free.Count);
            free[place].HasFestival = true;
            chosen.Add(free[place].Id);
            free.RemoveAt(place);
        }
        Events.InformFestivalsSet(chosen);
    }

    void GiveStartMoney(int first)
    {
        if (RoomSettings.GameModeSettings.GetModification("startMoney") != "MoneyForWait")
            return;
        var players = PlayersHolder.Players;
        for (int i = 0; i < players.Count; i++)
            GameplayInventory.BankPayToPlayer(players[(first + i) % players.Count], WaitingMoney[i], silent: true);
    }
}
