namespace Mercavia;

/// <summary>Ends a match once: works out who won and in which order the others follow. All clients come to the same result.</summary>
public sealed class GameEndResolver(BoardManagerBase board) : Entity(board.Context)
{
    /// <summary>Milliseconds for which somebody whose line has broken is still at the table.</summary>
    public const int Patience = 15_000;

    /// <summary>The same for his part in his partner's victory. After that time others could claim theirs against him.</summary>
    const int PartnerPatience = 120_000;

    const int TRIPPLE_MONOPOLY_GROUPS_COUNT = 3;

    /// <summary>The match is over, and its board stands still.</summary>
    public event Action<ResultWindowData>? GameFinished;

    /// <summary>The match should have ended, but nobody has won that way. It goes on; <see cref="WinType.None"/> would end it.</summary>
    public event Action? WinnerMissing;

    public bool IsGameOver { get; private set; }

    IReadOnlyList<Player> Players => board.PlayersHolder.Players;

    /// <summary>Ends the match, unless it's over or nobody has won.</summary>
    public void EndGame(WinType winType)
    {
        Log.Info($"END GAME {winType} {IsGameOver}");
        if (IsGameOver)
            Log.Error("Game is already over.");
        else if (GetWinners(winType) is { } winners)
            Finish(winners);
        else
        {
            Log.Info("Can't get winners!".Highlight("red", true));
            WinnerMissing?.Invoke();
        }
    }

    /// <summary>All players in the order of the result, the winners first. Null when nobody has won that way.</summary>
    public IReadOnlyList<Winner>? GetWinners(WinType winType)
    {
        List<Player> winners = winType == WinType.Last ? [.. FindBestTeam()] : FindHolders(winType);
        if (winners.Count == 0 && winType != WinType.None)
        {
            Log.Error($"Error: No winners! ({winType})");
            return null;
        }
        // Teams stay together, and of those who have lost the ones who are gone come last.
        return
        [
            .. winners
                .Concat(RankOthers(winners))
                .GroupBy(player => player.Team)
                .OrderBy(team => team.All(player => IsGone(player) && !winners.Contains(player)))
                .SelectMany(team => team, (_, player) => MakeLine(player, winners.Contains(player) ? winType : WinType.None)),
        ];
    }

    void Finish(IReadOnlyList<Winner> winners)
    {
        IsGameOver = true;
        Log.Info("FINISHED ...\n" + string.Join('\n', winners));
        board.RoomSettings.GameModeSettings.CurrentRoomState = RoomState.Finished;
        board.Stop();
        var mode = board.RoomSettings.GameModeSettings;
        var winner = winners.FirstOrDefault(line => line.WinType != WinType.None);
        GameFinished?.Invoke(
            new ResultWindowData(winners, mode.ModeTwoWithTwo, IsPublicTable: false, mode)
            {
                IsTimeOver = winner?.WinType == WinType.Last && board.PlayedTime.IsOver,
                WinningCells = winner == null ? [] : FindWinningCells(winner.TeamId, winner.WinType),
            }
        );
    }

    List<Player> FindHolders(WinType winType) =>
        Players.FirstOrDefault(player => FindWinningCells(player.Team, winType).Count > 0) is { } first
            ? [.. Players.Where(player => player.Team == first.Team)]
            : [];

    /// <summary>The cells by which a side wins that way, in the order of the board; none when it doesn't.</summary>
    List<int> FindWinningCells(int team, WinType winType)
    {
        var cells = board.Map.GetAllCells();
        bool Owns(IEnumerable<Cell> part) => part.All(cell => cell.Team == team);
        var won = winType switch
        {
            WinType.Last => cells.Where(cell => cell.Team == team),
            WinType.Line => cells
                .Where(cell => cell.CellData.SuitId != CellSuit.Service)
                .GroupBy(cell => cell.CellData.LineId)
                .FirstOrDefault(Owns)
                ?? Enumerable.Empty<Cell>(),
            WinType.Tripple => cells
                .Where(cell => cell.CellData.SuitId >= CellSuit.Suit1)
                .GroupBy(cell => cell.CellData.SuitId)
                .Where(Owns)
                .ToArray()
                is { Length: >= TRIPPLE_MONOPOLY_GROUPS_COUNT } groups
                ? groups.SelectMany(group => group)
                : [],
            WinType.Resort => cells.Where(cell => cell.CellData.CellType == CellType.Resort) is var resorts && Owns(resorts) ? resorts : [],
            _ => [],
        };
        return [.. won.Select(cell => cell.Id)];
    }

    // A line that breaks as the time runs out costs nobody his victory. Who claims his own has waited, whatever the others' lines did meanwhile.
    bool IsHere(Player player, int patience = Patience) =>
        player.IsConnected
        || player.PlayerState == PlayerState.Disconnected
            && (board.PlayedTime.IsClaimed ? player.MissingSince ?? player.AwaySince : player.AwaySince) is { } since
            && !(
                FindUnseenEnd() is { } end
                    ? CountWait(since, end) >= PartnerPatience
                    : (TimeEnd ?? board.PlayedTime.Now) is { } decided && CountWait(since, decided) >= patience
            );

    /// <summary>When the time ran out, however long the last turn took after that. Null where it hasn't, or somebody has claimed his victory.</summary>
    long? TimeEnd => board.PlayedTime is { IsOver: true, IsClaimed: false, End: { } end } ? end : null;

    /// <summary>For how long at least one who is here has waited for somebody who went then.</summary>
    long CountWait(long since, long until) =>
        // When all lose their lines at once, who is back first hasn't waited for the others.
        Players.Where(other => other.IsConnected).Select(other => other.CountWait(since, until)).DefaultIfEmpty(until - since).Max();

    /// <summary>
    /// When the time ran out while nobody was here; else null. All had gone home for the night, one after the other, and whoever is back first in the morning
    /// hasn't won by that.
    /// </summary>
    long? FindUnseenEnd() =>
        TimeEnd is { } end
        && Players.Where(player => player.IsConnected && !player.IsSeatedBot).ToList() is { Count: > 0 } here
        && here.TrueForAll(player => player.Absences.Exists(absence => absence.Since <= end && end + PartnerPatience < absence.Back))
            ? end
            : null;

    // Those who are out have no part in their team's victory. Nor have those who have been away for long unless nobody is here, and those who have left
    // unless everybody has.
    IEnumerable<Player> FindBestTeam()
    {
        var solvent = Players.Where(player => !player.IsBankrupt);
        var present = solvent
            .GroupBy(player =>
                IsHere(player) ? 0
                : player.PlayerState == PlayerState.Left ? 2
                : 1
            )
            .MinBy(presence => presence.Key);
        return present
            ?.Select(player => player.Team)
            .Distinct()
            .Select(team => solvent.Where(player => player.Team == team && (present.Contains(player) || IsHere(player, PartnerPatience))))
            .MaxBy(Sum)
            ?? [];
    }

    IEnumerable<Player> RankOthers(List<Player> winners) =>
        Players
            .Where(player => !winners.Contains(player))
            .GroupBy(player => board.RoomSettings.GameModeSettings.ModeTwoWithTwo ? player.Team : 0)
            .OrderByDescending(Sum)
            .SelectMany(team =>
                team.OrderBy(player => player.IsBankrupt)
                    .ThenByDescending(player => player.IsBankrupt ? 0 : CalculatePlayerScores(player))
                    .ThenByDescending(player => player.ExitNumber)
            );

    bool IsGone(Player player) => !IsHere(player) && !player.MayGo;

    long Sum(IEnumerable<Player> players) => players.Sum(player => (long)CalculatePlayerScores(player));

    uint CalculatePlayerScores(Player player) =>
        (uint)
            Math.Min(
                uint.MaxValue,
                player.PlayerInventory.Money
                    + board.Map.GetAllCells().Where(cell => cell.GetOwner() == player).Sum(cell => (long)cell.Building!.GetSellPrice())
            );

    Winner MakeLine(Player player, WinType winType)
    {
        var seat = player.NetPlayer.RoomInfo;
        return new Winner
        {
            PlayerSlot = player.Id,
            PlayfabId = seat?.GameServiceId,
            NickName = seat?.DisplayedName,
            Wealth = CalculatePlayerScores(player),
            CharacterId = player.IconId,
            IsMine = player.NetPlayer.IsMine,
            WinType = winType,
            PlayerColor = player.Color,
            PlayersTeam = new TeamFactory(board.RoomSettings.GameModeSettings).Create(player),
            TeamId = player.Team,
            Award_count = -1,
            Disconnected = IsGone(player),
            IsAway = player.PlayerState == PlayerState.Disconnected && !IsHere(player),
            IsBankrupt = player.IsBankrupt,
            PlayerPlatform = seat?.PlayerPlatform ?? 0,
            IsBot = player.IsBot,
            HotelsBuilt = player.HotelsBuilt,
            IsTeamMode = board.RoomSettings.GameModeSettings.ModeTwoWithTwo,
            AvatarUrl = seat?.AvatarUrl,
            IconId = seat?.IconId,
        };
    }
}
