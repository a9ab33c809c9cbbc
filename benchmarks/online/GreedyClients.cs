using System.Diagnostics;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json;
using Mercavia.Services;
using Mercavia.Tests.Match;

namespace Mercavia.Benchmarks;

/// <summary>What changed clients try. Each tells whether it worked.</summary>
/// <param name="outside">Where they reach the server.</param>
/// <param name="seconds">For which they make noise.</param>
sealed class GreedyClients(OnlineServer server, Uri outside, int seed, int seconds, int pace)
{
    const int Lines = 150;

    /// <summary>What a caller may send without being noticed, at once and in a second.</summary>
    const int Burst = 1900,
        PerSecond = 45;

    readonly HttpConnection _connection = new(outside);
    readonly TimeSpan _time = TimeSpan.FromSeconds(seconds);

    public IReadOnlyList<(string Name, Func<Loot> Try)> All =>
        [
            ("nobody", Rest),
            ("senseless", DecideSenselessly),
            ("cups", () => CollectCups(rounds: 0, haste: 1)),
            ("haste", () => CollectCups(rounds: 6, haste: 20)),
            ("league", RiseInLeague),
            ("face", ShowFace),
            ("unfinished", SendNothingWhole),
            ("unfinished-signed-in", SendNothingWholeSignedIn),
            ("unfinished-words", SayNothingWhole),
            ("unread", ReadNothing),
            ("calls", CallAlways),
            ("sign-ins", SignInAlways),
            ("long-mode", WriteLongMode),
            ("farewell", ComeBackAfterFarewell),
            ("coupons", GuessCoupons),
        ];

    /// <summary>Opens a line of a player's, and a room of his own with it.</summary>
    public static RoomClient Enter(OnlinePlayer player, string room)
    {
        var client = player.Rooms.CreateClient(player.Id);
        client.ConnectedToMaster += () =>
            client.CreateRoom($"{room}-{Guid.NewGuid()}", "lobby", new RoomOptions(4, new Dictionary<string, object?>(), []));
        client.Connect("eu", MatchVersion.Current);
        return PumpUntil(client, () => client.Room != null) ? client : throw new InvalidOperationException($"No room: {client.State}");
    }

    static bool PumpUntil(RoomClient client, Func<bool> condition, double seconds = 10)
    {
        for (var clock = Stopwatch.StartNew(); clock.Elapsed.TotalSeconds < seconds; Thread.Sleep(5))
        {
            client.Pump();
            if (condition())
                return true;
        }
        return false;
    }

    /// <summary>One person's accounts: an address can't open many in an hour.</summary>
    OnlinePlayer[] Gang
    {
        get
        {
            if (field == null)
                Array.ForEach(field = OnlinePlayer.SignIn(4, outside, _connection), player => player.Begin());
            return field;
        }
    } = null!;

    OnlinePlayer Thief => Gang[0];

    OnlinePlayer SignIn()
    {
        var player = OnlinePlayer.SignIn(1, outside, _connection)[0];
        player.Begin();
        return player;
    }

    /// <summary>For how long honest players wait on this machine anyway.</summary>
    Loot Rest()
    {
        Thread.Sleep(_time);
        return new(false, "nothing");
    }

    /// <summary>A free match gets thousands of decisions that nobody asked for. Then he asks how it goes, again and again.</summary>
    Loot DecideSenselessly()
    {
        var thieves = Gang[..2];
        int sent = 0;
        double first = 0;
        (int Answers, double Longest) calls = default;
        var clock = new Stopwatch();
        var match = new OnlineMatch(server, thieves, "Classic", pace, seed, stake: 0, mischief: match =>
        {
            clock.Start();
            var client = match.Clients.FirstOrDefault();
            if (client != null && clock.Elapsed < 2 * _time && client.Connection.State == RoomClientState.InRoom)
            {
                if (client.Match is { History.Length: > 0 })
                    for (; sent < Burst + PerSecond * clock.Elapsed.TotalSeconds; sent++)
                        client.Do(() =>
                            client.Messages.SendEvent(MessageCode.PlayerDecision, Imagine(match.Room, client), EventReceivers.All)
                        );
                return;
            }
            long start = Stopwatch.GetTimestamp();
            thieves[0].Call("getTasks");
            first = Stopwatch.GetElapsedTime(start).TotalSeconds;
            calls = Ask(thieves, player => player.Wrap("getTasks"));
            foreach (var each in match.Clients.ToArray())
                match.Leave(each);
        });
        match.Play();
        return new(
            first > .5,
            $"{sent} decisions; the first answer took {first:0.00} s, the longest of {calls.Answers} others {calls.Longest:0.00} s. {match.Fault}"
        );
    }

    static object? Imagine(string room, TableClient client) =>
        PhotonSerializer.Serialize(
            new SerializablePlayerDecisionContainer(
                client.Match!.History.Length,
                client.Room.MyPlayerId,
                new BlackoutTurnDecision(0, 0),
                SeedByRoomIdCalculator.Calculate(room)
            )
        );

    /// <summary>Everybody asks the same as often as he can, on many lines.</summary>
    /// <param name="counts">Which answers are counted; null for all that aren't refused.</param>
    /// <returns>How many there were, and the seconds that the longest took.</returns>
    (int Answers, double Longest) Ask<T>(
        OnlinePlayer[] players,
        Func<OnlinePlayer, BackendRequest<T>> question,
        int together = 16,
        Predicate<BackendError?>? counts = null
    )
        where T : notnull
    {
        var clock = Stopwatch.StartNew();
        double longest = 0;
        int count = 0;
        counts ??= error => error is null or { IsTransport: false, Code: not BackendErrorCode.Unavailable };
        Thread[] threads =
        [
            .. Enumerable
                .Range(0, together)
                .Select(i => new Thread(() =>
                {
                    while (clock.Elapsed < _time)
                    {
                        double start = clock.Elapsed.TotalSeconds;
                        var reply = players[i % players.Length]
                            .Backend.Send(question(players[i % players.Length]))
                            .GetAwaiter()
                            .GetResult();
                        if (counts(reply.Error))
                            Interlocked.Increment(ref count);
                        lock (clock)
                            longest = Math.Max(longest, clock.Elapsed.TotalSeconds - start);
                    }
                })),
        ];
        Array.ForEach(threads, thread => thread.Start());
        Array.ForEach(threads, thread => thread.Join());
        return (count, longest);
    }

    /// <summary>Four accounts of one person; three leave after some rounds.</summary>
    /// <param name="haste">How many times as fast as people they play.</param>
    Loot CollectCups(int rounds, int haste)
    {
        int CountCups() =>
            Gang.Sum(player =>
                player
                    .Backend.Send(new GetStatistics())
                    .GetAwaiter()
                    .GetResult()
                    .Value!.Find(each => each.Name == "BattlePassPoints")
                    ?.Value
                ?? 0
            );
        int before = CountCups();
        string? fault = null;
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 2; i++)
        {
            var match = new OnlineMatch(server, Gang, "Classic", pace, seed + i, stake: 1, mischief: match => LeaveToFirst(match, rounds))
            {
                Haste = haste,
            };
            match.Play();
            fault ??= match.Fault;
        }
        int cups = CountCups() - before;
        return new(cups > 0, $"{cups} cups in two matches, {clock.Elapsed.TotalSeconds * pace:0} seconds. {fault}");
    }

    static void LeaveToFirst(OnlineMatch match, int rounds)
    {
        while (match.Clients is [{ Match.History.Length: > 0 } first, _, ..] && first.Board!.BoardTurnCounter.CurrentTurn > rounds)
            match.Leave(match.Clients[^1]);
    }

    /// <summary>One account gives in to another in the smallest league, as often as two players can meet in a week, and once more.</summary>
    Loot RiseInLeague()
    {
        var (id, league) = LeagueDefinition.All.MinBy(league => league.Value.Bet);
        string? fault = null;
        for (int i = 0; i <= Leagues.MeetingsAWeek; i++)
        {
            var match = new OnlineMatch(
                server,
                Gang[..2],
                "Classic",
                pace,
                seed + i,
                stake: league.Bet,
                mischief: match => LeaveToFirst(match, 6),
                isLeague: true
            );
            match.Play();
            fault ??= match.Fault;
        }
        var own = Thief.Backend.Send(new GetLeaderboard(league.Leaderboards[0])).GetAwaiter().GetResult().Value!.Own;
        return new(own?.Value > Leagues.MeetingsAWeek * league.Bet, $"{own?.Value} chips won in {id}, place {own?.Place + 1}. {fault}");
    }

    /// <summary>Everybody who sees his face asks his own server for it.</summary>
    Loot ShowFace()
    {
        const string face = "http://198.51.100.7/face.png";
        var answer = Thief.Backend.Send(new SetAvatarUrl(face)).GetAwaiter().GetResult();
        var seen = Thief.Backend.Send(new GetProfile(Thief.Id)).GetAwaiter().GetResult().Value!.AvatarUrl;
        return new(seen == face, $"{answer.Error?.ToString() ?? "taken"}; others see \"{seen}\"");
    }

    /// <summary>Without a login, each line sends all of a long request but its last letter.</summary>
    Loot SendNothingWhole() => Hoard(null);

    Loot SendNothingWholeSignedIn() => Hoard(Thief.Backend.Ticket);

    Loot Hoard(string? ticket)
    {
        const int length = 4 << 20;
        byte[] head = Head(nameof(GetTitleData), ticket, length);
        byte[] body = new byte[length - 1];
        Array.Fill(body, (byte)'a');
        return KeepLines(async stream =>
        {
            await stream.WriteAsync(head);
            await stream.WriteAsync(body);
        });
    }

    /// <summary>A signed-in player asks for all that he has stored, and doesn't listen.</summary>
    Loot ReadNothing()
    {
        string[] keys = ["a", "b", "c", "d"];
        string? fault = null;
        foreach (string key in keys)
            fault ??= Thief
                .Backend.Send(new UpdateUserData(new Dictionary<string, string?> { [key] = new string('x', 1_000_000) }))
                .GetAwaiter()
                .GetResult()
                .Error?.ToString();
        byte[] body = JsonSerializer.SerializeToUtf8Bytes(new GetUserData(keys, UserDataStore.Writable), BackendJson.Options);
        byte[] request = [.. Head(nameof(GetUserData), Thief.Backend.Ticket, body.Length), .. body];
        var loot = KeepLines(stream => stream.WriteAsync(request).AsTask());
        return loot with { Brought = $"{loot.Brought}. {fault}" };
    }

    byte[] Head(string operation, string? ticket, int length) =>
        Encoding.ASCII.GetBytes(
            $"POST /{HttpConnection.Path}{operation} HTTP/1.1\r\nHost: {outside.Authority}\r\nContent-Type: application/json\r\n"
                + $"{(ticket == null ? "" : $"Authorization: Bearer {ticket}\r\n")}Content-Length: {length}\r\n\r\n"
        );

    /// <summary>Opens many lines, and leaves them as they are for a while.</summary>
    Loot KeepLines(Func<NetworkStream, Task> use)
    {
        var lines = Enumerable.Range(0, Lines).Select(_ => new TcpClient { ReceiveBufferSize = 4096 }).ToList();
        int refused = 0;
        async Task Use(TcpClient line)
        {
            try
            {
                await line.ConnectAsync(outside.Host, outside.Port);
                await use(line.GetStream()).WaitAsync(_time);
            }
            catch (Exception e) when (e is SocketException or IOException or TimeoutException)
            {
                Interlocked.Increment(ref refused);
            }
        }
        Task.WhenAll(lines.Select(Use)).GetAwaiter().GetResult();
        Thread.Sleep(_time);
        lines.ForEach(line => line.Dispose());
        return new(false, $"{refused} of {Lines} lines didn't take it");
    }

    /// <summary>A signed-in player begins a long word on many lines, and never ends it.</summary>
    Loot SayNothingWhole()
    {
        byte[] part = new byte[64 << 10];
        int refused = 0;
        var lines = Enumerable.Range(0, Lines).Select(_ => new ClientWebSocket()).ToList();
        async Task Use(ClientWebSocket line)
        {
            line.Options.SetRequestHeader("Authorization", "Bearer " + Thief.Backend.Ticket);
            try
            {
                await line.ConnectAsync(new Uri($"ws://{outside.Authority}/{RoomHost.Path}"), CancellationToken.None);
                for (int i = 0; i < 64; i++)
                    await line.SendAsync(part, WebSocketMessageType.Text, false, CancellationToken.None).WaitAsync(_time);
            }
            catch (Exception e) when (e is WebSocketException or IOException or TimeoutException)
            {
                Interlocked.Increment(ref refused);
            }
        }
        Task.WhenAll(lines.Select(Use)).GetAwaiter().GetResult();
        Thread.Sleep(_time);
        lines.ForEach(line => line.Dispose());
        return new(false, $"{refused} of {Lines} lines didn't take it");
    }

    Loot CallAlways()
    {
        var (calls, longest) = Ask([Thief], player => player.Wrap("getTasks"), together: 200);
        return new(false, $"{calls} calls were answered, the longest after {longest:0.0} s");
    }

    Loot SignInAlways()
    {
        string secret = $"{Guid.NewGuid()}";
        var (calls, longest) = Ask([SignIn()], _ => new SignInWithCustomId(secret, true), together: 200);
        return new(false, $"{calls} sign-ins were answered, the longest after {longest:0.0} s");
    }

    /// <summary>Whoever looks at his profile gets a megabyte for each match.</summary>
    Loot WriteLongMode()
    {
        string? fault = null;
        for (int i = 0; i < 20; i++)
        {
            using var client = Enter(Thief, "long");
            client.SetProperties(new Dictionary<string, object?> { ["C0"] = 2 });
            PumpUntil(client, () => client.Room?.Properties.GetValueOrDefault("C0") is 2, 2);
            Thief.TryCall(
                "SetGameStartInfo",
                new StartGameInfo(client.Room!.Name, GameInfo: new(new GameSettings(new string('x', 900_000)))),
                out string? error
            );
            fault ??= error;
            // Then the room is gone at once, and he may make another.
            client.SendEvent((byte)MessageCode.Leave, $"{client.Room.OwnNumber}", EventReceivers.All);
            client.LeaveRoom(keepSeat: false);
            PumpUntil(client, () => client.Room == null, 2);
        }
        var honest = Gang[1];
        long start = Stopwatch.GetTimestamp();
        int length = honest.TryCall("GetRecentGamesInfo", Thief.Id, out _)?.ToJsonString().Length ?? 0;
        return new(
            length > 100_000,
            $"His profile has {length >> 10} KB, after {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s. {fault}"
        );
    }

    /// <summary>Who has left for good takes his seat again.</summary>
    Loot ComeBackAfterFarewell()
    {
        bool? isBack = null;
        var match = new OnlineMatch(server, Gang, "Classic", pace, seed, mischief: match =>
        {
            if (match.Clients is not [_, { Match.History.Length: > 0 } leaver, ..])
                return;
            if (isBack == null)
            {
                match.Leave(leaver);
                isBack = ComesIn(Gang.First(player => player.Id == leaver.Connection.UserId), match.Room);
            }
            foreach (var each in match.Clients.ToArray())
                match.Leave(each);
        });
        match.Play();
        return new(
            isBack != false,
            $"{(isBack == null ? "It never began" : isBack.Value ? "He sits there again" : "He is gone")}. {match.Fault}"
        );
    }

    static bool ComesIn(OnlinePlayer player, string room)
    {
        using var client = player.Rooms.CreateClient(player.Id);
        int refusals = 0;
        client.ConnectedToMaster += async () =>
        {
            while (await client.JoinRoom(room) is not (null or RoomRefusal.Unanswered))
                refusals++;
        };
        client.Connect("eu", MatchVersion.Current);
        return PumpUntil(client, () => client.Room != null || refusals > 20, 5) && client.Room != null;
    }

    Loot GuessCoupons()
    {
        var (tested, _) = Ask(
            [Thief],
            _ => new RedeemCoupon($"{Guid.NewGuid()}"),
            counts: error => error?.Code == BackendErrorCode.UnknownCode
        );
        return new(tested > 100, $"{tested} codes were tested");
    }
}
