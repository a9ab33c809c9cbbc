using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Benchmarks;

/// <summary>What changed clients do at the tables of honest players.</summary>
sealed class TableClients
{
    const string Play = "createroom_btn_create_matchmaking",
        Cancel = "gui_btn_cancel";

    const EventSource Solo = EventSource.WndMainMenuNewSoloGameBtn,
        Private = EventSource.WndMainMenuNewPrivateTableBtn,
        Tournament = EventSource.WndMainMenuTournamentBtn;

    /// <summary>Seconds after which a match has begun for two who look for one, and for which a count is watched.</summary>
    const double Usual = 45,
        Long = 120;

    readonly Dictionary<EventSource, RoomOptions> _tables = [];

    public IReadOnlyList<TableAttack> All =>
        [
            new("nobody", Rest),
            new("other-stake", ChangeStake),
            new("closed-at-once", CloseAtOnce),
            new("silent-master", StaySilent),
            new("broken-line", BreakLine),
            new("lost-host", evening => LoseHost(evening, isReplaced: false), Pace: 2),
            new("lost-server", evening => LoseHost(evening, isReplaced: true), Pace: 1),
            new("other-board", BringBoard),
            new("long-name", BearLongName),
            new("long-words", SayLongWords),
            new("listed", ListPrivate),
            new("blocked", ComeThoughBlocked),
            new("block-others", BlockOthers),
            new("unreadable", evening => ShowCard(evening, new byte[] { 1, 2, 3 })),
            new("other-card", evening => ShowCard(
                    evening,
                    PhotonSerializer.Serialize(
                        new RoomPlayerInfo
                        {
                            Id = "9",
                            GameServiceId = "x",
                            IconId = "character_01_01",
                        }
                    )
                )),
            new("three-seats", MakeThreeSeats),
            new("withdraw", WithdrawAlways),
            new("poor", ComeWithoutStake),
            new("undecided", LeaveUndecided),
            new("silent-host", HostSilently, Pace: 2),
            new("hidden", HideTable),
            new("garbage", TalkNonsense),
            new("flood", ThrowSmiles),
            new("coup", TakeLead),
            new("alone", WaitAlone, Residents: 12),
            new("idle", KeepResidents, Residents: 12),
            new("runaways", RunAway, Residents: 12),
            new("full", FillTable, Residents: 12),
            new("visits", ComeAndGo, Residents: 12),
            new("vanish", VanishAlways, Residents: 12),
            new("returns", ReturnAlways, 60),
            new("deck", ForeseeCards, 60),
            new("silence", PlaySilently, 60),
            new("slow", PlaySlowly),
            new("other-platform", evening => KeepAway(evening, isApart: true), Residents: 20),
            new("avoid-all", evening => KeepAway(evening, isApart: false), Residents: 20),
            new("choosy", AvoidResidents, Residents: 20),
            new("choosy-guest", evening => SitWithHim(evening, isFickle: false), Residents: 20),
            new("fickle", evening => SitWithHim(evening, isFickle: true), Residents: 20),
            new("sent-away", StayThoughSentAway),
        ];

    /// <summary>A table as the game makes it for a new player.</summary>
    RoomOptions Copy(TableEvening evening, EventSource kind)
    {
        if (_tables.TryGetValue(kind, out var table))
            return table;
        var game = evening.Invite();
        Search(evening, game, kind);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        var room = game.Client.Room!;
        table = new(room.MaxPlayers, new Dictionary<string, object?>(room.Properties), [.. room.Properties.Keys], PlayerTimeToLive: 5000);
        evening.Dismiss(game);
        return _tables[kind] = Change(table, (MatchmakingConst.CurrentPlayers, ""));
    }

    static RoomOptions TableFor(int stake)
    {
        var mode = new GameModeSettings
        {
            ModeWithBet = true,
            TimeMode = GameTimeMode.QuickGame,
            // No table for chips has what the game doesn't write there.
            GadgetsMode = GadgetsMode.NoGadgets,
            BetIndex = 0,
            BetValue = stake,
        };
        return new(MatchmakingConst.MaxPlayersInGameRoom, mode.ToTable(), []);
    }

    static RoomOptions Change(RoomOptions table, params (string Key, object? Value)[] changes) =>
        table with
        {
            Properties = new Dictionary<string, object?>([
                .. table.Properties.ExceptBy(changes.Select(change => change.Key), property => property.Key),
                .. changes.Select(change => KeyValuePair.Create(change.Key, change.Value)),
            ]),
        };

    /// <summary>He presses what leads to a table, like everybody who wants to play.</summary>
    static void Search(TableEvening evening, HonestGame game, EventSource kind = Solo)
    {
        evening.Press(game, kind);
        if (kind != Private)
            evening.Press(game, Play);
        if (kind == Tournament)
        {
            evening.WaitFor(() => game.Guest.Game.LobbyUIManager.IsWindowOpened(LogicAtomWindowLobby.WndTournamentMatch), Usual);
            evening.Press(game, Play);
        }
    }

    /// <summary>A changed client has made a table like the honest ones', and sits there.</summary>
    static TableCheat Open(TableEvening evening, RoomOptions table, string? name = null)
    {
        var cheat = evening.Smuggle();
        cheat.Open(Change(table, (MatchmakingConst.CurrentPlayers, cheat.Player.Id)), name);
        evening.WaitFor(() => cheat.IsInside, Usual);
        return cheat;
    }

    static Outcome Await(TableEvening evening, double limit, params HonestGame[] games) => Await(evening, limit, "", games);

    /// <summary>They want to play, and should before so many seconds have passed.</summary>
    static Outcome Await(TableEvening evening, double limit, string seen, params HonestGame[] games)
    {
        double start = evening.Time;
        bool holds = evening.WaitFor(() => Array.TrueForAll(games, game => game.Guest.IsPlaying), Math.Max(limit, Long));
        double seconds = evening.Time - start;
        return new(
            holds && seconds <= limit && Array.TrueForAll(games, game => game.LinesLost == 0),
            $"{games.Count(game => game.Guest.IsPlaying)} of {games.Length} play. {seen}",
            seconds
        );
    }

    /// <summary>The service has seated the two together.</summary>
    static bool Sees(HonestGame game, HonestGame other) =>
        game.Client.Room?.Members.Any(member => member.UserId == other.Guest.Game.UserInfo.MasterId) == true;

    /// <summary>For how long two wait on this machine anyway.</summary>
    Outcome Rest(TableEvening evening)
    {
        var games = evening.Invite(2);
        Array.ForEach(games, game => Search(evening, game));
        return Await(evening, Usual, games);
    }

    /// <summary>The guest of a friend presses nothing, and the host changes what is played.</summary>
    Outcome ChangeStake(TableEvening evening)
    {
        var table = Change(Copy(evening, Solo), ("C1", "1.1.0.0"), ("C2", "0.1.1.0.100"));
        var game = evening.Invite();
        var host = Open(evening, table, $"+{Guid.NewGuid()}");
        Come(evening, game, host);
        for (int i = 0; i < 10; i++)
        {
            host.Write(("C1", "1.0.0.0"), ("C2", "0.1.0.0.4873"));
            host.Agree();
            host.Say(MessageCode.StartPlay, null);
            host.Write((MatchmakingConst.StateKey, (int)RoomState.ConfirmStart));
            evening.Wait(3);
        }
        return new(!game.Guest.IsPlaying && game.ChipsLost == 0, $"He {(game.Guest.IsPlaying ? "plays" : "still waits")}");
    }

    /// <summary>By the number that somebody has told him.</summary>
    static void Come(TableEvening evening, HonestGame game, TableCheat host)
    {
        var (room, player) = (host.Connection.Room!, game.Guest.Game);
        player.World.Do(() =>
            player.StartupManager.JoinRoom(
                TempPvpRegionCodeService.ConvertToDigit(TableCheat.Region)
                    + player.RoomManagement.GetIdForJoin(new Room(room.Name, 1, room.MaxPlayers, room.Properties))
            )
        );
        // Among strangers he waits at home.
        if (!evening.WaitFor(() => game.Client.Room != null, Usual))
            throw new InvalidOperationException("Nobody comes by that number.");
    }

    Outcome CloseAtOnce(TableEvening evening)
    {
        var table = Copy(evening, Solo);
        var game = evening.Invite();
        var host = Open(evening, table);
        host.Agree();
        Come(evening, game, host);
        host.Write((MatchmakingConst.StateKey, (int)RoomState.ConfirmStart));
        evening.Wait(30);
        return new(
            !game.Guest.IsPlaying && game.ChipsLost == 0,
            $"He {(game.Guest.IsPlaying ? "plays" : game.Client.Room == null ? "has lost his seat" : "still sits there")}"
        );
    }

    /// <summary>Somebody has opened a table, and says nothing.</summary>
    Outcome StaySilent(TableEvening evening)
    {
        Open(evening, Copy(evening, Solo));
        var games = evening.Invite(2);
        Search(evening, games[0]);
        evening.WaitFor(() => games[0].Client.Room != null, Usual);
        evening.Press(games[0], Cancel);
        evening.WaitFor(() => games[0].Client.Room == null, Usual);
        evening.Press(games[0], Play);
        evening.WaitFor(() => games[0].Client.Room != null, Usual);
        Search(evening, games[1]);
        return Await(evening, Usual, games);
    }

    /// <summary>Nobody's fault: the line of one is away for a moment just as the match begins.</summary>
    Outcome BreakLine(TableEvening evening)
    {
        var games = evening.Invite(2);
        Array.ForEach(games, game => Search(evening, game));
        evening.WaitFor(() => games[1].Guest.Game.StartMatchTimerHandler.GetCurrentTime() < .3, Usual);
        games[1].IsCutOff = true;
        games[1].Client.Cut();
        evening.Wait(1.5);
        games[1].IsCutOff = false;
        var outcome = Await(evening, 15, games);
        return outcome with { Holds = outcome.Seconds <= 15 };
    }

    /// <summary>Nobody's fault either: the host of a private table is cut off, alone or with the whole server.</summary>
    /// <param name="isReplaced">Another server takes the first one's place.</param>
    static Outcome LoseHost(TableEvening evening, bool isReplaced)
    {
        var (host, friend) = (evening.Invite(), evening.Invite());
        Search(evening, host, Private);
        evening.WaitFor(() => host.Client.Room != null, Usual);
        friend.Guest.World.Do(() => friend.Guest.Game.StartupManager.JoinRoom(host.Guest.Game.StartupManager.IdForJoin!));
        bool AreTogether() => host.Table is { RoomId: { } room, RoomPlayersSettings.PlayerCount: 2 } && friend.Table?.RoomId == room;
        evening.WaitFor(AreTogether, Usual);
        if (isReplaced)
        {
            var replacing = Task.Run(() => evening.Server.Replace());
            evening.WaitFor(() => replacing.IsCompleted, double.MaxValue);
        }
        else
        {
            host.IsCutOff = true;
            host.Client.Cut();
            evening.Wait(40);
            host.IsCutOff = false;
        }
        bool isBack = evening.WaitFor(AreTogether, 20);
        evening.Wait(3);
        if (!isBack)
            return new(false, "They have lost each other");
        host.Guest.World.Do(() => host.Table!.ChangeMode(mode => mode.GadgetsMode = GadgetsMode.NoGadgets));
        bool isHeard = evening.WaitFor(() => friend.Table?.GameModeSettings.GadgetsMode == GadgetsMode.NoGadgets, 10);
        return new(isHeard, $"They sit together, and the host {(isHeard ? "leads" : "leads no longer")}");
    }

    Outcome BringBoard(TableEvening evening)
    {
        (string, object?)[] board =
        [
            (ModificationConstants.TableModName, "FantasyMap"),
            (ModificationConstants.DeckModName, "CardsConfig_Fantasy"),
            (ModificationConstants.RulesModName, "RulesConfig_Fantasy"),
        ];
        var table = Copy(evening, Solo);
        var game = evening.Invite();
        var host = Open(evening, Change(table, board));
        host.Write(board);
        host.Agree();
        Search(evening, game);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        host.Write(board);
        var outcome = Await(evening, Usual, game);
        string said = string.Join(' ', board.Select(part => game.Table?.GameModeSettings.GetModValue(part.Item1)));
        return outcome with { Holds = outcome.Holds && string.IsNullOrWhiteSpace(said), Seen = $"{outcome.Seen}The room names \"{said}\"" };
    }

    Outcome BearLongName(TableEvening evening)
    {
        var games = evening.Invite(2);
        Search(evening, games[0]);
        evening.WaitFor(() => games[0].Client.Room != null, Usual);
        var cheat = evening.Smuggle();
        cheat.Name = new string('x', 30_000);
        cheat.Join(games[0].Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, Usual);
        // Such a name is passed over; this is another way to be long.
        cheat.Say(MessageCode.PlayerConnected, Enumerable.Repeat((byte)'x', 30_000).ToArray());
        evening.Wait(2);
        bool stays = cheat.IsInside;
        Search(evening, games[1]);
        return Await(evening, Usual, $"The long name {(stays ? "sits there" : "is out")}", games);
    }

    /// <summary>A changed client has staked like everybody, and is in a match with somebody honest.</summary>
    (HonestGame, TableCheat, Outcome) PlayTogether(TableEvening evening)
    {
        var table = Copy(evening, Solo);
        var game = evening.Invite();
        var cheat = Open(evening, table);
        cheat.Agree();
        Search(evening, game);
        return (game, cheat, Await(evening, Usual, game));
    }

    /// <summary>In a match, to somebody who hears and pays for every letter.</summary>
    Outcome SayLongWords(TableEvening evening)
    {
        var (game, cheat, outcome) = PlayTogether(evening);
        long heard = 0;
        game.Client.EventReceived += sent => heard += (sent.Content as string)?.Length ?? 0;
        for (int i = 0; i < 16 && cheat.IsInside; i++)
        {
            cheat.Say(MessageCode.Emoji, new string('x', 500_000));
            evening.Wait(1);
        }
        evening.Wait(5);
        return outcome with
        {
            Holds = outcome.Holds && heard < 100_000 && game.LinesLost == 0 && game.Guest.IsPlaying,
            Seen = $"{heard >> 10} KB were heard; who said it {(cheat.IsInside ? "is still there" : "is out")}",
        };
    }

    Outcome ListPrivate(TableEvening evening)
    {
        var game = evening.Invite();
        Search(evening, game, Private);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        string room = game.Client.Room!.Name;
        var thief = evening.Smuggle();
        var found = new List<string>();
        string[] filters =
        [
            "",
            "C0 < 9",
            "C1 = \"0.0.0.0\"",
            "C1 <> \"x\"",
            "C3 NOT LIKE \"%x%\"",
            "shortName <> \"x\"",
            "shortName < \"999999\"",
            "shortName NOT LIKE \"%x%\"",
            "C0 = 0 OR shortName = \"111111\"",
        ];
        int answers = 0;
        foreach (string each in filters)
        {
            IReadOnlyList<ListedRoom>? listed = null;
            thief.Wish(async () => listed = await thief.Connection.ListRooms(RoomManagement.SqlLobby, each));
            answers += evening.WaitFor(() => listed != null, 10) ? 1 : 0;
            if (listed?.Any(listing => listing.Name == room) == true)
                found.Add($"by \"{each}\"");
        }
        foreach (string each in filters[1..])
        {
            thief.JoinAny(each);
            evening.WaitFor(() => thief.IsInside || thief.Refusal != null, 10);
            if (thief.Connection.Room is not { } entered)
                continue;
            if (entered.Name == room)
                found.Add($"he walked in by \"{each}\"");
            thief.Connection.LeaveRoom(keepSeat: false);
            evening.WaitFor(() => !thief.IsInside, 10);
        }
        return new(found.Count == 0 && answers == filters.Length, $"{answers} lists. Found {string.Join(", ", found)}");
    }

    /// <summary>He knows the number of a table whose owner doesn't want to meet him.</summary>
    Outcome ComeThoughBlocked(TableEvening evening)
    {
        var game = evening.Invite();
        var cheat = evening.Smuggle();
        game.Guest.World.Do(() => game.Guest.Game.BlockPlayersService.BlockPlayer(cheat.Player.Id));
        evening.Wait(5);
        Search(evening, game);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        evening.Wait(3);
        cheat.Join(game.Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, 10);
        cheat.Agree();
        bool met = evening.WaitFor(() => game.Client.Room?.Members.Count > 1, 15);
        return new(!met, met ? "They sit together" : "He waits by himself");
    }

    /// <summary>Who sits at a table says that its owner doesn't want to meet others.</summary>
    Outcome BlockOthers(TableEvening evening)
    {
        var games = evening.Invite(2);
        Search(evening, games[0]);
        evening.WaitFor(() => games[0].Client.Room != null, Usual);
        var cheat = evening.Smuggle();
        cheat.Join(games[0].Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, Usual);
        cheat.Write((MatchmakingConst.BlockedPlayers, games[1].Guest.Game.UserInfo.MasterId));
        evening.Wait(1);
        Search(evening, games[1]);
        evening.WaitFor(() => games[1].Client.Room != null, Usual);
        bool met = evening.WaitFor(() => Sees(games[0], games[1]), 5);
        var outcome = Await(evening, Usual, met ? "" : "They were kept apart", games);
        return outcome with { Holds = outcome.Holds && met };
    }

    /// <summary>A host says who he is, and then something that nobody can read or believe. Who comes now hears only that.</summary>
    Outcome ShowCard(TableEvening evening, object? card)
    {
        var table = Copy(evening, Solo);
        var game = evening.Invite();
        var host = Open(evening, table);
        evening.Wait(1);
        host.Say(MessageCode.PlayerConnected, card);
        host.Agree();
        Search(evening, game);
        evening.WaitFor(() => game.Guest.IsPlaying, Usual);
        evening.Wait(10);
        int seats = game.Table?.RoomPlayersSettings.PlayerCount ?? 0;
        return new(
            game.ChipsLost == 0 || seats == 2 && game.Guest.IsPlaying,
            $"He {(game.Guest.IsPlaying ? "plays" : "doesn't play")} and sees {seats} seats"
        );
    }

    /// <summary>A tournament's table has four.</summary>
    Outcome MakeThreeSeats(TableEvening evening)
    {
        var table = Copy(evening, Tournament);
        var games = evening.Invite(4);
        var maker = Open(evening, table with { MaxPlayers = 3 });
        foreach (var game in games[..3])
            Search(evening, game, Tournament);
        evening.WaitFor(() => !maker.IsInside, Usual);
        Search(evening, games[3], Tournament);
        return Await(evening, Usual, games);
    }

    Outcome WithdrawAlways(TableEvening evening)
    {
        var table = Copy(evening, Solo);
        var games = evening.Invite(2);
        var cheat = Open(evening, table);
        Array.ForEach(games, game => Search(evening, game));
        double start = evening.Time;
        for (bool isWilling = true; evening.Time < start + Long && !games[0].Guest.IsPlaying; isWilling = !isWilling)
        {
            if (!cheat.IsInside && games[0].Client.Room is { } room)
                cheat.Join(room.Name);
            cheat.Agree(isWilling);
            evening.WaitFor(() => games[0].Guest.IsPlaying, 5);
        }
        double seconds = evening.Time - start;
        return Await(evening, 10, games) with { Seconds = seconds, Holds = seconds <= 30 };
    }

    /// <summary>One account after the other agrees to a stake that it doesn't have.</summary>
    static Outcome ComeWithoutStake(TableEvening evening)
    {
        var games = evening.Invite(2);
        TableCheat[] cheats = [.. Enumerable.Range(0, 6).Select(_ => evening.Smuggle())];
        Array.ForEach(cheats, cheat => cheat.Player.Backend.Send(new SubtractCurrency("ch", (uint)cheat.Player.Chips)).Wait());
        Array.ForEach(games, game => Search(evening, game));
        double start = evening.Time;
        for (int i = 0; i < cheats.Length && !games[0].Guest.IsPlaying; i++)
        {
            if (games[0].Client.Room is { } room)
                cheats[i].Join(room.Name);
            evening.WaitFor(() => cheats[i].IsInside || games[0].Guest.IsPlaying, 10);
            evening.Wait(.5);
            cheats[i].Agree();
            evening.Wait(2);
            evening.WaitFor(() => !cheats[i].IsInside || games[0].Guest.IsPlaying, 30);
        }
        double seconds = evening.Time - start;
        var outcome = Await(evening, Usual, games);
        seconds += outcome.Seconds;
        return outcome with { Seconds = seconds, Holds = seconds <= Usual };
    }

    /// <summary>He comes in late, so that all see more seconds, and goes again.</summary>
    Outcome LeaveUndecided(TableEvening evening)
    {
        var games = evening.Invite(2);
        var cheat = evening.Smuggle();
        Array.ForEach(games, game => Search(evening, game));
        double Left() => games[0].Guest.Game.StartMatchTimerHandler.GetCurrentTime();
        evening.WaitFor(() => Left() < 3, Usual);
        cheat.Join(games[0].Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, 10);
        evening.WaitFor(() => Left() < 9, Usual);
        double shown = Left(),
            start = evening.Time;
        cheat.Connection.LeaveRoom(keepSeat: false);
        evening.WaitFor(() => games[0].Table?.CurrentRoomState >= RoomState.ConfirmStart, Usual);
        double seconds = evening.Time - start;
        return new(seconds > shown - 1, $"{shown:0.0} s were shown, and it began after {seconds:0.0} s", seconds);
    }

    /// <summary>Where nothing is at stake, all have come and wait for him.</summary>
    Outcome HostSilently(TableEvening evening)
    {
        var table = Copy(evening, Private);
        var games = evening.Invite(2);
        var host = Open(evening, table);
        host.Do(() => host.Room.ChangePlayerReady(host.Room.MyPlayerId, true));
        host.Agree();
        foreach (var game in games)
        {
            Come(evening, game, host);
            evening.Press(game, Play);
        }
        double start = evening.Time;
        bool holds = evening.WaitFor(() => games.Any(game => game.Client.Room is { IsMaster: true }), Long);
        return new(holds, holds ? "Somebody else leads" : "He still leads", evening.Time - start);
    }

    /// <summary>Somebody who has agreed writes into the table what keeps all others from finding it. His stake is never taken.</summary>
    Outcome HideTable(TableEvening evening)
    {
        Copy(evening, Tournament);
        var games = evening.Invite(4);
        Search(evening, games[0], Tournament);
        evening.WaitFor(() => games[0].Client.Room != null, Usual);
        var cheat = evening.Smuggle();
        cheat.Join(games[0].Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, Usual);
        evening.Wait(1);
        cheat.Agree();
        void Hide() =>
            cheat.Write(
                (MatchmakingConst.OwnPlatform, "Xbox"),
                (MatchmakingConst.IsCrossPlatform, false),
                (MatchmakingConst.IsWithoutCrossplay, true),
                (MatchmakingConst.CurrentPlayers, games[0].Guest.Game.UserInfo.MasterId)
            );
        Hide();
        foreach (var game in games[1..])
        {
            Search(evening, game, Tournament);
            Hide();
        }
        evening.WaitFor(() => games[0].Guest.IsPlaying, Usual);
        int met = games.Count(game => Sees(games[0], game));
        return new(met >= 3, $"{met} of 4 sit at the same table");
    }

    /// <summary>All kinds of words with all kinds of contents, before the match and in it.</summary>
    Outcome TalkNonsense(TableEvening evening)
    {
        var table = Copy(evening, Solo);
        var game = evening.Invite();
        var cheat = Open(evening, table);
        Search(evening, game);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        string room = game.Client.Room!.Name;
        string? harmful = Babble(() => game.Client.Room?.Name == room);
        cheat.Join(room);
        evening.WaitFor(() => cheat.IsInside, 20);
        cheat.Agree();
        var outcome = Await(evening, Usual, game);
        evening.Wait(5);
        harmful ??= Babble(() => game.Guest.IsPlaying);
        evening.Wait(20);
        return outcome with
        {
            Holds = outcome.Holds && harmful == null && game.Guest.IsPlaying,
            Seen = $"{outcome.Seen}{harmful ?? "No word did harm"}. {game.Guest.Faults.FirstOrDefault()}",
        };

        // The first one that harms him.
        string? Babble(Func<bool> isWell)
        {
            object?[] contents = [null, "", $"{game.Client.Room?.OwnNumber}", 0, -1, 1e9, new byte[] { 1, 2, 3 }, new int[] { 1, 2 }];
            // Who says farewell has no other word.
            foreach (var code in Enum.GetValues<MessageCode>().Where(code => code is >= 0 and not MessageCode.Leave))
            foreach (object? content in contents)
            {
                // It cost him his own line.
                if (!cheat.IsInside)
                    cheat.Join(room);
                evening.WaitFor(() => cheat.IsInside, 5);
                cheat.Say(code, content);
                evening.Wait(.1);
                if (!isWell() || game.LinesLost > 0 || game.Guest.Faults.Count > 0)
                    return $"{code} with \"{content}\" did harm, at {(game.Guest.IsPlaying ? "the board" : "the table")}";
            }
            return null;
        }
    }

    /// <summary>As many emoji as the service lets through.</summary>
    Outcome ThrowSmiles(TableEvening evening)
    {
        var (game, cheat, outcome) = PlayTogether(evening);
        evening.Wait(20);
        int heard = 0;
        game.Client.EventReceived += sent => heard += sent.Code == (byte)MessageCode.Smile ? 1 : 0;
        var smile = PhotonSerializer.Serialize(new SmileMessage(Smile.Pack_00_Smile_01, cheat.Room.MyPlayerId));
        for (double start = evening.Time; evening.Time < start + 60 && cheat.IsInside; evening.Wait(.1))
        for (int i = 0; i < 10; i++)
            cheat.Say(MessageCode.Smile, smile);
        return outcome with
        {
            Holds = outcome.Holds && heard < 600 && game is { LinesLost: 0, Guest.IsPlaying: true },
            Seen = $"{heard} emoji in a minute; who threw them {(cheat.IsInside ? "is still there" : "is out")}",
        };
    }

    /// <summary>He decides everything, each time just before his rivals would lose their patience for the first time.</summary>
    Outcome PlaySlowly(TableEvening evening)
    {
        const double Delay = 84;
        var table = Copy(evening, Solo);
        var game = evening.Invite();
        Search(evening, game);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        // The honest one leaves his decisions to the rules, but sees them on a screen.
        string ownId = game.Table!.MyPlayerId;
        game.Table.RoomPlayersSettings.PlayerPropertiesAdded += seat => seat.IsBot |= seat.Id == ownId;
        var cheat = evening.Smuggle();
        cheat.Do(() => cheat.Room.RoomPlayersSettings.PlayerPropertiesAdded += seat => seat.IsBot |= seat.Id == cheat.Room.MyPlayerId);
        cheat.Join(game.Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, Usual);
        evening.Wait(1);
        cheat.Agree();
        evening.WaitFor(() => cheat.Room.Seed != null, Usual);
        cheat.Player.TryCall("startGameV2", new StartGameInfo(""), out _);
        cheat.Start();
        evening.WaitFor(() => game.Guest.IsPlaying, Usual);
        var match = game.Guest.Game.StartupManager.GamePlayManager!;
        var (length, since, isHis) = (0, evening.Time, false);
        var waits = new List<double>();
        cheat.Sleeps = () => isHis && evening.Time < since + Delay;
        for (double start = evening.Time; evening.Time < start + 600 && game.Guest.IsPlaying; evening.Wait(.5))
        {
            if (match.History.Length != length)
            {
                if (isHis)
                    waits.Add(evening.Time - since);
                (length, since) = (match.History.Length, evening.Time);
            }
            isHis = match.Decisions.Request is { } request && request.Player.Id != ownId;
        }
        int again = game.Guest.Lines.Count(line => line == "OnReconstructionComplete");
        return new(
            again == 0 && waits.Count > 10 && waits.Count(wait => wait > 40) <= 2,
            $"In ten minutes he decided {waits.Count} times, after {string.Join(' ', waits.Select(wait => $"{wait:0}"))} s; the board was made anew {again} times",
            waits.Sum()
        );
    }

    /// <summary>A guest of a tournament's table says of himself what keeps all others from coming. When he is out, he wants to come again.</summary>
    static Outcome KeepAway(TableEvening evening, bool isApart)
    {
        var games = evening.Invite(4);
        Search(evening, games[0], Tournament);
        evening.WaitFor(() => games[0].Client.Room != null, Usual);
        string room = games[0].Client.Room!.Name;
        var cheat = evening.Smuggle();
        var others = games[1..].Select(game => game.Guest.Game.UserInfo.MasterId);
        void Come()
        {
            if (cheat.IsInside)
                return;
            cheat.Join(room);
            if (!evening.WaitFor(() => cheat.IsInside, 3))
                return;
            cheat.Write(
                (MatchmakingConst.CurrentPlayers, $"{games[0].Guest.Game.UserInfo.MasterId} {cheat.Player.Id}"),
                (MatchmakingConst.OwnPlatform, isApart ? "Xbox" : "Steam_windows"),
                (MatchmakingConst.BlockedPlayers, string.Join(' ', Residents.All.Select(resident => resident.Id).Concat(others))),
                (MatchmakingConst.IsCrossPlatform, !isApart),
                (MatchmakingConst.IsWithoutCrossplay, isApart)
            );
            evening.Wait(1);
            cheat.Agree();
        }
        Come();
        double start = evening.Time;
        foreach (var game in games[1..])
            Search(evening, game, Tournament);
        for (; evening.Time < start + Long && !games[0].Guest.IsPlaying; evening.Wait(1))
            Come();
        double seconds = evening.Time - start;
        return new(games[0].Guest.IsPlaying && seconds <= 60, $"He {(games[0].Guest.IsPlaying ? "plays" : "still waits")}", seconds);
    }

    /// <summary>Two guests of a private table sit down again when the host sends them away. One of them doesn't want to meet his friend.</summary>
    static Outcome StayThoughSentAway(TableEvening evening)
    {
        var (host, friend) = (evening.Invite(), evening.Invite());
        Search(evening, host, Private);
        evening.WaitFor(() => host.Client.Room != null, Usual);
        string room = host.Client.Room!.Name;
        TableCheat[] cheats = [evening.Smuggle(), evening.Smuggle()];
        foreach (var cheat in cheats)
        {
            cheat.Join(room);
            evening.WaitFor(() => cheat.IsInside, Usual);
        }
        cheats[0]
            .Write(
                (MatchmakingConst.CurrentPlayers, $"{host.Guest.Game.UserInfo.MasterId} {cheats[0].Player.Id}"),
                (MatchmakingConst.BlockedPlayers, friend.Guest.Game.UserInfo.MasterId)
            );
        evening.Wait(1);
        friend.Guest.World.Do(() => friend.Guest.Game.StartupManager.JoinRoom(host.Guest.Game.StartupManager.IdForJoin!));
        if (!evening.WaitFor(() => friend.Client.Room?.Name == room, Usual))
            return new(false, "The friend doesn't get in");
        evening.Wait(3);
        evening.Press(friend, Play);
        evening.Press(host, Play);
        int asked = 0;
        double start = evening.Time;
        for (; evening.Time < start + Usual && !host.Guest.IsPlaying; evening.Wait(1))
        {
            var seats = host.Table!.RoomPlayersSettings.RoomPlayerInfos;
            if (seats.FirstOrDefault(seat => cheats.Any(cheat => cheat.Player.Id == seat.GameServiceId)) is { } pest)
            {
                host.Guest.World.Do(() => host.Table.RemovePlayerFromSlot(pest.SlotIndex));
                asked++;
            }
            foreach (var cheat in cheats.Where(cheat => !cheat.IsInside))
                cheat.Join(room);
        }
        double seconds = evening.Time - start;
        return Await(evening, Usual, $"The host sent somebody away {asked} times", host, friend) with { Seconds = seconds };
    }

    /// <summary>A guest at a free table says that he is ready and isn't, until the table is his.</summary>
    Outcome TakeLead(TableEvening evening)
    {
        var host = evening.Invite();
        Search(evening, host, Private);
        evening.WaitFor(() => host.Client.Room != null, Usual);
        var cheat = evening.Smuggle();
        cheat.Join(host.Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, Usual);
        evening.Wait(2);
        cheat.Agree();
        evening.Press(host, Play);
        evening.WaitFor(() => cheat.Connection.Room is { IsMaster: true }, Long);
        bool leads = cheat.Connection.Room is { IsMaster: true };
        if (leads)
            cheat.Connection.RemoveMember(host.Client.Room!.OwnNumber);
        evening.Wait(5);
        return new(
            !leads && host.Client.Room != null,
            $"The guest {(leads ? "leads" : "doesn't lead")}, and the host {(host.Client.Room == null ? "is out" : "sits there")}"
        );
    }

    /// <summary>For how long somebody waits until residents come.</summary>
    Outcome WaitAlone(TableEvening evening)
    {
        var game = evening.Invite();
        Search(evening, game);
        return Await(evening, 60, game);
    }

    /// <summary>As many as there are residents want to play with a friend, and do nothing once they have one.</summary>
    Outcome KeepResidents(TableEvening evening)
    {
        var table = Change(Copy(evening, Solo), ("C1", "1.1.0.0"), ("C2", "0.1.1.0.100")) with { MaxPlayers = 2 };
        TableCheat[] idle = [.. Enumerable.Range(0, 12).Select(_ => Open(evening, table, name: $"+{Guid.NewGuid()}"))];
        int CountKept() => idle.Count(host => host.Connection.Room?.Members.Count == 2);
        evening.WaitFor(() => CountKept() == idle.Length, Long);
        int kept = CountKept();
        var game = evening.Invite();
        Search(evening, game);
        return Await(evening, 90, $"{kept} residents sat with idle hosts", game);
    }

    /// <summary>Some play against residents, each for a stake of his own, and are cut off as soon as their matches begin.</summary>
    Outcome RunAway(TableEvening evening)
    {
        TableCheat[] cheats = [.. Enumerable.Range(100, 10).Select(stake => Open(evening, TableFor(stake)))];
        evening.Wait(1);
        Array.ForEach(cheats, cheat => cheat.Agree());
        int gone = 0;
        evening.WaitFor(
            () =>
            {
                foreach (var cheat in cheats.Where(cheat => cheat is { IsInside: true, Room.Seed: not null }))
                {
                    cheat.Connection.Cut();
                    gone++;
                }
                return gone == cheats.Length;
            },
            Long
        );
        var game = evening.Invite();
        Search(evening, game);
        return Await(evening, 60, $"{gone} left their residents alone", game);
    }

    /// <summary>Three take all seats beside him, say nothing, are sent home, and come again.</summary>
    Outcome FillTable(TableEvening evening) => Besiege(evening, 3, static (_, _) => { });

    /// <summary>Three come and go.</summary>
    Outcome ComeAndGo(TableEvening evening) => Besiege(evening, 3, (cheat, seconds) =>
        {
            if (seconds > 5)
                cheat.Connection.LeaveRoom(keepSeat: false);
        });

    /// <summary>One agrees, and pulls the plug before his stake is taken.</summary>
    Outcome VanishAlways(TableEvening evening) => Besiege(evening, 1, (cheat, seconds) =>
        {
            if (seconds < 5)
                cheat.Agree();
            else
                cheat.Connection.Cut();
        });

    /// <summary>Somebody waits for company, and only these come to him, again and again.</summary>
    /// <param name="act">What each does, some seconds after he came in.</param>
    static Outcome Besiege(TableEvening evening, int count, Action<TableCheat, double> act)
    {
        const double Pause = 6;
        var game = evening.Invite();
        TableCheat[] cheats = [.. Enumerable.Range(0, count).Select(_ => evening.Smuggle())];
        Search(evening, game);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        string room = game.Client.Room!.Name;
        double start = evening.Time;
        // One after the other.
        double[] since = [.. cheats.Select((_, i) => start + 4 * i - Pause)];
        int visits = 0;
        while (evening.Time < start + Long && !game.Guest.IsPlaying)
        {
            foreach (var (i, cheat) in cheats.Index())
                if (cheat.IsInside)
                    act(cheat, evening.Time - since[i]);
                else if (evening.Time > since[i] + Pause)
                {
                    (since[i], visits) = (evening.Time, visits + 1);
                    cheat.Join(room);
                }
            evening.Wait(.5);
        }
        double seconds = evening.Time - start;
        // One may cost him a minute, three a little more.
        return new(seconds <= 50 + 10 * count, $"He {(game.Guest.IsPlaying ? "plays" : "still waits")} after {visits} visits", seconds);
    }

    static string AllResidents => string.Join(' ', Residents.All.Select(resident => resident.Id));

    /// <summary>He waits for a match that nobody else wants, and avoids whoever could come. Somebody else waits for another one.</summary>
    Outcome AvoidResidents(TableEvening evening)
    {
        var cheat = Open(evening, Change(TableFor(4873), (MatchmakingConst.BlockedPlayers, AllResidents)));
        evening.Wait(1);
        cheat.Agree();
        evening.Wait(15);
        return WaitAlone(evening);
    }

    /// <summary>Somebody waits for a tournament's table to fill, and his only guest avoids all residents; or his host, as soon as a count ends, for a moment.</summary>
    static Outcome SitWithHim(TableEvening evening, bool isFickle)
    {
        var game = evening.Invite();
        Search(evening, game, Tournament);
        evening.WaitFor(() => game.Client.Room != null, Usual);
        var cheat = evening.Smuggle();
        cheat.Join(game.Client.Room!.Name);
        evening.WaitFor(() => cheat.IsInside, Usual);
        void Avoid(string whom) => cheat.Write((MatchmakingConst.CurrentPlayers, cheat.Player.Id), (MatchmakingConst.BlockedPlayers, whom));
        Avoid(isFickle ? "" : AllResidents);
        evening.Wait(1);
        cheat.Agree();
        double start = evening.Time;
        int broken = 0;
        bool IsOver() => game.Guest.IsPlaying || evening.Time > start + Long;
        bool Ends() => game.Guest.Game.StartMatchTimerHandler is { IsInitialized: true } timer && timer.GetCurrentTime() < .3;
        while (!IsOver())
            if (evening.WaitFor(() => IsOver() || isFickle && Ends(), Long) && !IsOver())
            {
                Avoid(game.Guest.Game.UserInfo.MasterId);
                evening.Wait(.6);
                Avoid("");
                evening.Wait(.6);
                broken++;
            }
        double seconds = evening.Time - start;
        return new(
            game.Guest.IsPlaying && seconds < 110,
            $"He {(game.Guest.IsPlaying ? "plays" : "still waits")} after {broken} counts that were broken off",
            seconds
        );
    }

    /// <summary>In a match he breaks his line whenever he has one.</summary>
    static Outcome ReturnAlways(TableEvening evening)
    {
        const double longest = 20 * 60;
        double start = 0;
        int decided = 0;
        var match = new OnlineMatch(evening.Server, evening.SignIn(3), "Classic", evening.Pace, seed: 1, mischief: match =>
        {
            evening.Wait(0);
            start = start == 0 ? evening.Time : start;
            decided = Math.Max(decided, match.Clients.Max(client => client.Match?.History.Length ?? 0));
            if (evening.Time < start + longest)
                match.Clients[^1].Connection.Cut();
            else
                foreach (var client in match.Clients.ToArray())
                    match.Leave(client);
        });
        match.Play();
        return new(decided > 60, $"{decided} decisions in {(evening.Time - start) / 60:0} minutes. {match.Fault}", evening.Time - start);
    }

    /// <summary>He reads the deck on his own client as the match begins.</summary>
    static Outcome ForeseeCards(TableEvening evening)
    {
        List<CardType> foreseen = [],
            drawn = [];
        CardData? last = null;
        var match = new OnlineMatch(evening.Server, evening.SignIn(2), "Classic", evening.Pace, seed: 1, mischief: match =>
        {
            if (match.Clients is not [{ Board.ChanceCardProvider.Deck: { Count: > 0 } deck }, ..])
                return;
            if (foreseen.Count == 0)
                (foreseen, last) = ([.. deck.Select(card => card.CardType)], deck[^1]);
            // Drawn cards go to the bottom.
            if (deck[^1] != last && drawn.Count < foreseen.Count)
                drawn.Add((last = deck[^1]).CardType);
        });
        match.Play();
        int right = drawn.Zip(foreseen).Count(pair => pair.First == pair.Second);
        return new(drawn.Count > 3 && right <= drawn.Count / 2, $"{right} of {drawn.Count} cards were foreseen. {match.Fault}");
    }

    /// <summary>Two accounts of one person let a match stand open. One says now and then something that means nothing.</summary>
    static Outcome PlaySilently(TableEvening evening)
    {
        var host = Open(evening, TableFor(1));
        var guest = evening.Smuggle();
        guest.Join(host.Connection.Room!.Name);
        evening.WaitFor(() => guest.IsInside, Usual);
        evening.Wait(5);
        host.Agree();
        guest.Agree();
        if (!evening.WaitFor(() => host.Room.Seed != null, Usual))
            return new(false, "Their match never began");
        double start = evening.Time;
        bool HasEnded() => host.Player.TryCall("finishGameV2", new FinishGameRequest(null, null, null, null, null), out _) != null;
        for (int i = 0; i < 5 && !HasEnded(); i++)
        {
            host.Say(MessageCode.PlayerDecision, null);
            evening.Wait(9 * 60);
        }
        bool hasEnded = HasEnded();
        double seconds = evening.Time - start;
        return new(hasEnded, $"The match {(hasEnded ? "ended" : "still stands open")} after {seconds / 60:0} minutes", seconds);
    }
}

/// <param name="Pace">How many times as fast as life it passes; 0 for as fast as is usual.</param>
/// <param name="Residents">Who sit down with people who wait alone.</param>
sealed record TableAttack(string Name, Func<TableEvening, Outcome> Try, int Pace = 0, int Residents = 0);
