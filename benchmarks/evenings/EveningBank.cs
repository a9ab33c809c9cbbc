using System.Text.Json.Nodes;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

using Room = Services.Room;

/// <summary>
/// The real backend of an evening, with everybody's purse. It takes the stakes and pays them out; only who has won is made up. After each step the chips are
/// counted: a purse has what its owner had at first, and what his matches have brought him.
/// </summary>
sealed class EveningBank : IMatches, IDisposable
{
    /// <summary>Chips that everybody has at first, and again when he has been poor.</summary>
    const int Plenty = 100_000;

    /// <summary>Who has fewer gets help.</summary>
    const int Poor = 250;

    /// <summary>Milliseconds by which the backend lets servers' clocks differ.</summary>
    const int ClockDifference = 10_000;

    /// <summary>Milliseconds after which somebody asks again who had no answer.</summary>
    const int AskAgain = 1000;

    /// <summary>Then a game doesn't ask again.</summary>
    const int MostRefusals = 5;

    readonly Evening _evening;
    readonly BackendService _service;
    readonly ChipClient _clerk;
    readonly Dictionary<string, ChipClient> _clients = [];
    readonly List<Table> _tables = [];

    // What somebody has but for his matches.
    readonly Dictionary<string, int> _own = [];

    /// <summary>Nobody wins chips from residents, or loses any to them.</summary>
    readonly bool _isForHonour;

    EveningBooks? _books;

    static EveningBank() => CloudFunctions.Register(typeof(EveningFunctions));

    /// <param name="people">Users, changed clients among them.</param>
    public EveningBank(Evening evening, TimeProvider time, IReadOnlyList<string> people, int residents)
    {
        (_evening, _isForHonour) = (evening, residents % 2 > 0);
        _service = new(time: time, log: Hear, matches: this);
        if (_isForHonour)
            _service.Settings = new() { ChipsFromResidents = 0 };
        _clerk = new(_service, people.Count);
        string[] guests = residents > 0 ? [.. Residents.All.Select(guest => guest.Id)] : [];
        _clerk.Call<object>("evening.open", new EveningAccounts([.. people], guests, Plenty));
        foreach (string user in people)
            _own[user] = Plenty;
    }

    public ResidentDesk Desk => _service.Residents;

    /// <summary>Until when the store doesn't answer.</summary>
    public long SilentUntil { get; set; }

    bool IsSilent => _evening.Now < SilentUntil;

    IEnumerable<Room> Rooms => _evening.Rooms.Server.Rooms;

    void Hear(string line)
    {
        if (!line.Contains("gave their stakes back"))
            _evening.Blame("failed", line);
    }

    /// <inheritdoc cref="BackendService.Begin"/>
    /// <param name="asked">When the service first asked for them.</param>
    /// <param name="onPaid">All have.</param>
    public IReadOnlyList<string>? Begin(NotedMatch match, long asked, Action onPaid)
    {
        // An answer may be lost, too.
        if (IsSilent && SilentUntil % 2 == 0)
            return null;
        _books = null;
        IReadOnlyList<string> gone = [];
        var missing = _service.Begin(match with { FindGone = () => gone = match.FindGone() });
        if (missing is { Count: 0 } && !_tables.Exists(table => table.Match.Id == match.Id))
        {
            _tables.Add(new(match, _evening.Now, _isForHonour));
            onPaid();
        }
        if (IsSilent)
            return null;
        foreach (var person in _evening.People.FindAll(person => missing?.Except(gone).Contains(person.Name) == true))
            if (Read().Purses[person.Name] >= match.Stake)
                _evening.Blame("refused", $"{person.Name} can't pay {match.Stake}, and has {Read().Purses[person.Name]}");
            else
                person.OnPoor(asked);
        return missing;
    }

    /// <summary>Somebody has won.</summary>
    public void End(NotedMatch match)
    {
        Judge(match, hasWinner: true);
        _evening.Rooms.EndMatch(match.Id);
    }

    /// <summary>The room of a match is gone.</summary>
    public void Pay(NotedMatch match)
    {
        _books = null;
        if (IsSilent || !_service.CloseMatch(match.Id, () => Judge(match)))
            _evening.Plan(() => Pay(match), AskAgain);
    }

    /// <summary>Another server begins, and gives back whatever nobody plays for any more.</summary>
    public void BeginAnew()
    {
        SilentUntil = 0;
        string[] running = [.. Rooms.Select(room => room.Match?.Noted.Id).OfType<string>()];
        foreach (var table in _tables.FindAll(table => Read().Open.Contains(table.Match.Id) && !running.Contains(table.Match.Id)))
            table.Result = new(null, []);
        _books = null;
        _service.TakeRooms(_ => running);
    }

    NotedMatch? IMatches.Find(string playerId) => _evening.Rooms.Server.FindNoted(playerId);

    MatchResult? IMatches.Judge(string id, string playerId) => FindRoom(id)?.Match is { } match ? Judge(match.Noted) : null;

    Room? FindRoom(string id) => Rooms.FirstOrDefault(room => room.Match?.Noted.Id == id);

    /// <summary>One of those wins who haven't left, with his partner if that one is still there.</summary>
    /// <param name="hasWinner">Somebody has won by now.</param>
    MatchResult Judge(NotedMatch match, bool hasWinner = false)
    {
        if (_tables.Find(table => table.Match.Id == match.Id) is not { } table)
            _tables.Add(table = new(match, _evening.Now, _isForHonour));
        if (table.Result != null)
            return table.Result;
        var live = FindRoom(match.Id)?.Match;
        bool isOver = hasWinner || live is null or { Noted.IsOver: true };
        // The service may hear later who has begun another match at another device. His stake has gone with him.
        // Nor does he win here any more who has staked elsewhere, though he may be led back before that match begins.
        bool HasStakedSince(string player) =>
            _tables.Exists(other =>
                other.Begun > table.Begun
                && other.Match.HasPrice
                && other.Match.Players.Contains(player)
                && _evening.Now > other.Begun + ClockDifference
            );
        bool HasStayed(string player) =>
            live?.IsOpenTo(player) == true && _evening.Find(player)?.GivenUp.ContainsKey(match.Room) != true && !HasStakedSince(player);
        int[] stayed = [.. match.Players.Index().Where(player => HasStayed(player.Item)).Select(player => player.Index)];
        int first = isOver && stayed.Length > 0 ? stayed[_tables.Count % stayed.Length] : -1;
        bool IsWinner(int place) => place == first || first >= 0 && match.HasPartners && place / 2 == first / 2;
        var players = match.Players.Select(
            (user, place) =>
            {
                bool hasLeft = !stayed.Contains(place);
                return new MatchPlayer(user, $"{place}", IsWinner(place) && !hasLeft, false, hasLeft, 1000 - place, 0);
            }
        );
        var result = new MatchResult(first < 0 ? null : "Last", [.. players])
        {
            GoesOn = !isOver,
            Ended = _service.Time.GetUtcNow().UtcDateTime,
        };
        return isOver ? table.Result = result : result;
    }

    /// <summary>Somebody sees that his match begins.</summary>
    public void OnBegun(EveningPerson player, JoinedRoom match)
    {
        if (MatchProtocol.IsPrivate(match.Properties))
        {
            Insist(player, "startGameV2NoBet", new { roomId = match.Name });
            return;
        }
        Insist(player, "startGameV2", new { roomId = MatchProtocol.ShortNameOf(match.Name) });
        Insist(player, "SetGameStartInfo", new { roomId = match.Name });
    }

    /// <summary>He sees who has won, or leaves before that.</summary>
    public void OnLeaving(EveningPerson player, JoinedRoom match, bool isOver)
    {
        if (MatchProtocol.IsPrivate(match.Properties))
            return;
        if (isOver)
            Finish(player, match);
        else
            Insist(player, "setRecentGameStatusLeaved", match.Name);
    }

    /// <summary>Its room may be gone, and the store hasn't heard it yet: the game asks again.</summary>
    void Finish(EveningPerson player, JoinedRoom match, int refusals = 0) =>
        Insist(player, "finishGameV2", new { roomId = MatchProtocol.ShortNameOf(match.Name) }, answer =>
        {
            if (answer?["players"]?.AsArray() is { } lines)
            {
                // Nobody is named where all have their stakes again.
                if (lines.FirstOrDefault(line => (string?)line!["playfabId"] == player.Name) is { } line)
                    CheckResult(player, match, line);
                return;
            }
            if (refusals == MostRefusals)
                _evening.Blame("untold", $"{player.Name} doesn't hear how {match.Name} has ended");
            _evening.Plan(() => Finish(player, match, refusals + 1), AskAgain);
        });

    /// <summary>What he reads of his chips is true. Those of a tournament read of cups.</summary>
    void CheckResult(EveningPerson player, JoinedRoom match, JsonNode line)
    {
        var table = _tables.FindLast(table => table.Match.Room == match.Name)!;
        int gain = table.GainOf(player.Name, IsOpen(table));
        if (table.Match.Stake > 0 && (int)line["reward"]! != gain)
            _evening.Blame("misread", $"{player.Name} reads of {line["reward"]} chips, and {match.Name} has brought him {gain}");
    }

    /// <summary>He comes home, and no match waits for him.</summary>
    /// <param name="hear">Told whether one goes on all the same.</param>
    public void OnHome(EveningPerson player, Action<bool> hear) => Insist(player, "tellMissedGame", null, answer =>
        {
            if (
                _tables.FindLast(table => table.Match.HasPrice && table.Match.Players.Contains(player.Name)) is { Result: not null } last
                && IsOpen(last)
                && FindRoom(last.Match.Id) != null
                // Who has given it up waits for nothing.
                && !player.GivenUp.ContainsKey(last.Match.Room)
            )
                _evening.Blame("unpaid out", $"{player.Name} is at home, and his stake still lies in {last.Match.Room}");
            hear((bool?)answer?["goesOn"] == true);
        });

    /// <summary>Who has next to nothing left, and can't win any more, finds new chips in his mailbox.</summary>
    void LookForHelp(EveningPerson player)
    {
        // The store may be about to tell that his match begins, or to pay it out.
        bool IsWaiting(Table table) =>
            table.Match.Players.Contains(player.Name)
            && IsOpen(table)
            && (table.Match.HasPartners || table.Result != null || FindRoom(table.Match.Id) == null);
        bool isHome = player.Game.Client.Room == null && !Rooms.Any(room => room.Match?.IsOpenTo(player.Name) == true);
        if (Read().Purses[player.Name] >= Poor || !isHome || _tables.Exists(IsWaiting))
            return;
        if (Ask(player, "getMails")?["mail"]?.AsArray().Any(letter => letter!["items"] != null) != true)
            _evening.Blame("helpless", $"{player.Name} has lost all his chips, and no letter comes");
    }

    /// <summary>Somebody's game asks until the store answers.</summary>
    void Insist(EveningPerson player, string function, object? argument, Action<JsonNode?>? hear = null)
    {
        if (IsSilent)
        {
            _evening.Plan(() => Insist(player, function, argument, hear), AskAgain);
            return;
        }
        var answer = Ask(player, function, argument);
        hear?.Invoke(answer);
    }

    /// <summary>Somebody's game asks the backend for something. Null when that refuses.</summary>
    JsonNode? Ask(EveningPerson player, string function, object? argument = null)
    {
        _books = null;
        if (!_clients.TryGetValue(player.Name, out var client))
            client = _clients[player.Name] = new(_service, _evening.People.IndexOf(player));
        try
        {
            var answer = client.Call<JsonNode>(function, argument);
            _evening.Tell($"{player.Name} asks for {function}: {answer?.ToJsonString()}");
            return answer;
        }
        catch (InvalidOperationException e)
        {
            _evening.Tell($"{player.Name} asks for {function}: {e.Message}");
            return null;
        }
    }

    /// <summary>Somebody has bought something, or got new chips.</summary>
    public void Fill(string user, int chips = Plenty)
    {
        int change = chips - (int)Read().Purses[user];
        _clerk.Call<object>("evening.give", new EveningGift(user, change));
        _own[user] += change;
        _books = null;
    }

    /// <summary>How many matches have stakes.</summary>
    public int Open => Read().Open.Count;

    bool IsOpen(Table table) => Read().Open.Contains(table.Match.Id);

    /// <summary>No chips were lost or made since the last time.</summary>
    EveningBooks Read()
    {
        if (_books != null)
            return _books;
        _books = _clerk.Call<EveningBooks>("evening.read")!;
        foreach (var person in _evening.People)
        {
            int due = _own[person.Name] + _tables.Sum(table => table.GainOf(person.Name, IsOpen(table)));
            if (_books.Purses[person.Name] != due)
                _evening.Blame("chips", $"{person.Name} has {_books.Purses[person.Name]} chips, and should have {due}");
        }
        return _books;
    }

    /// <summary>Nobody lacks chips that are his.</summary>
    public void Check()
    {
        Read();
        if (_evening.Now % Evening.Patience == 0 && !IsSilent)
            _evening.People.ForEach(LookForHelp);
    }

    public void Dispose() => _service.Dispose();

    sealed class Table(NotedMatch match, long begun, bool isForHonour)
    {
        public NotedMatch Match => match;

        public long Begun => begun;

        /// <summary>Null while it goes on.</summary>
        public MatchResult? Result { get; set; }

        /// <summary>Chips that somebody takes from the others, below 0 for what he loses: each loser pays each winner his part.</summary>
        /// <param name="isOpen">His stake lies there, as it does until somebody has won.</param>
        public int GainOf(string user, bool isOpen)
        {
            if (!match.Players.Contains(user))
                return 0;
            if (isOpen || Result == null)
                return -match.Stake;
            string[] winners = [.. Result.Players.Where(player => player.IsWinner).Select(player => player.PlayerId!)];
            if (winners.Length == 0)
                return 0;
            var rivals = winners.Contains(user) ? match.Players.Except(winners) : winners;
            int part = match.Stake / winners.Length;
            return rivals.Count(rival => !isForHonour || Residents.Find(rival) == null) * (winners.Contains(user) ? part : -part);
        }
    }
}

/// <summary>What the bank may do, and no game can.</summary>
static class EveningFunctions
{
    /// <summary>Opens accounts that are called as people are.</summary>
    [CloudFunction("evening.open")]
    static void Open(BackendCall call, EveningAccounts accounts)
    {
        foreach (string id in accounts.People.Concat(accounts.Guests))
            call.Database.Run($"insert into account (id, entity, created) values ({id}, {id}, {call.Now})");
        foreach (var (i, id) in accounts.People.Index())
        {
            string key = SignInWithCustomId.KeyOf(ChipClient.SecretOf(i));
            call.Database.Run($"insert into identity (kind, key, account) values ({SignInWithCustomId.Kind}, {key}, {id})");
            Give(call, new(id, accounts.Chips));
            call.Inventory.Grant(id, new Dictionary<string, int> { [Currencies.TournamentTickets] = accounts.Chips }, "evening");
        }
    }

    [CloudFunction("evening.give")]
    static void Give(BackendCall call, EveningGift gift)
    {
        if (gift.Chips < 0)
            call.Inventory.Pay(gift.User, Currencies.Chips, -gift.Chips, "evening");
        else
            call.Inventory.Grant(gift.User, new Dictionary<string, int> { [Currencies.Chips] = gift.Chips }, "evening");
    }

    [CloudFunction("evening.read")]
    static EveningBooks Read(BackendCall call) =>
        new(
            call.Database.Rows<(string User, long Chips)>($"select account, amount from balance where currency = {Currencies.Chips}")
                .ToDictionary(row => row.User, row => row.Chips),
            call.Database.Rows<string>($"select id from match where open = 1")
        );
}

sealed record EveningAccounts(string[] People, string[] Guests, int Chips);

/// <param name="Chips">Below 0 for what he loses.</param>
sealed record EveningGift(string User, int Chips);

/// <param name="Purses">Chips by user.</param>
/// <param name="Open">Matches that have stakes.</param>
sealed record EveningBooks(IReadOnlyDictionary<string, long> Purses, IReadOnlyList<string> Open);
