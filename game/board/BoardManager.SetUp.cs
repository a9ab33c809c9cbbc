namespace Mercavia;

public partial class BoardManager
{
    // By the distance from the first player.
    static readonly uint[] WaitingMoney = [0, 100_000, 200_000, 300_000];

    /// <summary>
    /// Seats the players, lays the board out and begins the first turn. <see cref="BoardManagerEvents.PlayerCreated"/> is the moment to give a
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
        PlacePawns(
            () =>
            {
                ApplyMapRules();
                GiveStartMoney(first);
                SelectFirstPlayer(first);
                if (!isRebuild)
                    TimeProgress.Start(_content.Times.GetMatchDuration(RoomSettings.GameModeSettings.TimeMode));
                StartCurrentPlayerTurn();
            },
            waitsForView: !isRebuild
        );
    }

    /// <summary>Puts every pawn on the start.</summary>
    /// <param name="cells">Other places by the ids of players, as the lesson wants them.</param>
    public void PlacePawns(Action onDone, bool waitsForView = true, IReadOnlyDictionary<string, int>? cells = null)
    {
        int waiting = PlayersHolder.Players.Count;
        if (waitsForView)
            Events.PlayerSetupInCell += OnPlaced;
        int start = Map.GetCell(CellType.Start)?.Id ?? 0;
        foreach (var player in PlayersHolder.Players)
        {
            player.CurrentCellId = cells?.GetValueOrDefault(player.Id, start) ?? start;
            Events.SetupPlayerToField(player);
            Events.SetupPlayerToCell(player, player.CurrentCellId);
        }
        if (!waitsForView)
            onDone();

        void OnPlaced(Player player)
        {
            if (--waiting > 0)
                return;
            Events.PlayerSetupInCell -= OnPlaced;
            onDone();
        }
    }

    /// <summary>Gives the first turn to a player, by his place in the order of seats, and lets everybody see who it is.</summary>
    public void SelectFirstPlayer(int index) => Events.InformFirstPlayerSelected(BoardPlayers.InitializeFirstPlayer(index));

    public void SetFestivals(IReadOnlyList<int> cellIds)
    {
        foreach (int id in cellIds)
            if (Map.GetCellById(id) is { } cell)
                cell.HasFestival = true;
        Events.InformFestivalsSet(cellIds);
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

    void ApplyMapRules()
    {
        foreach (var rule in RulesConfig.MapModifyRules)
            if (rule == MapModifyRule.Festivales)
                SetFestivals(DrawFestivals());
        _winConditions = new WinConditions(this, _updates);
    }

    List<int> DrawFestivals()
    {
        var free = Map.Cells.Where(cell => cell.IsBuilding()).Select(cell => cell.Id).ToList();
        var chosen = new List<int>();
        while (chosen.Count < RulesConfig.GeneralSettings.FestivalCount && free.Count > 0)
        {
            int place = Chance.Map.Next(0, free.Count);
            chosen.Add(free[place]);
            free.RemoveAt(place);
        }
        return chosen;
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
