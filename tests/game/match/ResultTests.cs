/*
 * Checks who wins a match, in which order the players are listed and what the result then says.
 * Start sets up a match with given money; a test then changes seats, property or time, and Rank
 * turns the answer of GameEndResolver.GetWinners into text such as "1:Last 2:None". The seats in
 * that text count from 1, while match[0] is the first one. Where a lost connection matters, its
 * time is weighed against match.Board.PlayedTime, so those tests set both. Others put
 * ResultWindowData through JSON or settle it with the backend's answer.
 */
using Mercavia.Services;

namespace Mercavia.Tests.Match;

public class ResultTests
{
    /// <summary>Seats with their win types, in the order of the result.</summary>
    static string Rank(TestMatch match, GameEndResolver resolver, WinType winType) =>
        string.Join(' ', resolver.GetWinners(winType)!.Select(line => $"{line.PlayerSlot![^1..]}:{line.WinType}"));

    /// <summary>
    /// Makes one player per amount. Teams are chosen before Start, money is handed out after it,
    /// and the caller has to dispose of the match.
    /// </summary>
    static TestMatch Start(bool teams, params uint[] money)
    {
        var match = new TestMatch(money.Length) { Map = TestMaps.Classic() };
        match.Room.GameModeSettings.ModeTwoWithTwo = teams;
        match.Start();
        for (int seat = 0; seat < money.Length; seat++)
            match[seat].PlayerInventory.Money = money[seat];
        return match;
    }

    /// <summary>A team match's result as the client of that seat has it.</summary>
    static ResultWindowData See(TestMatch match, GameEndResolver resolver, WinType winType, int seat) =>
        new([.. resolver.GetWinners(winType)!.Select(line => line with { IsMine = line.PlayerSlot == match[seat].Id })], true, true, null);

    /// <summary>
    /// Sets the state without a time, whereas BreakLine also says when it happened.
    /// </summary>
    static void Lose(TestMatch match, int seat) => match[seat].PlayerState = PlayerState.Disconnected;

    /// <summary>That of the first one, a person, at this time of the match's clock.</summary>
    static void BreakLine(TestMatch match, long time)
    {
        // Only the first seat becomes a person here; a test that needs a second one has to clear
        // IsBot itself.
        match[0].NetPlayer.RoomInfo!.IsBot = false;
        new SeatStates((int)PlayerState.Disconnected).ApplyTo(match.Board, time);
    }

    [Fact]
    public void The_richest_who_is_still_there_wins_and_the_absent_come_last()
    {
        using var match = Start(false, 300, 900, 300, 100);
        var resolver = new GameEndResolver(match.Board);
        Lose(match, 1);
        // Seat 2 has 900 but is absent, so he comes last. Of the two with 300 the lower seat goes
        // first.
        Assert.Equal("1:Last 3:None 4:None 2:None", Rank(match, resolver, WinType.Last));
        // Property counts at what it has cost.
        match.Do(() => match.Board.SetCellLevelAndOwner(1, 1, match[3]));
        // With the price of the city added to his 100, seat 4 is now worth more than the 300 of
        // the others.
        Assert.Equal("4:Last 1:None 3:None 2:None", Rank(match, resolver, WinType.Last));
    }

    [Fact]
    public void A_stored_result_reads_back_unchanged()
    {
        var mode = new GameModeSettings(mapSettings: new("Wonderland", "", "", "")) { ModeWithBet = true, BetValue = 500 };
        var lines = new[]
        {
            new Winner
            {
                NickName = "Marina",
                IsMine = true,
                WinType = WinType.Line,
                Award_count = -1,
            },
            new Winner { NickName = "Kiko", TeamId = 1 },
        };
        // By now it would be counted differently.
        var stored = new ResultWindowData(lines, false, true, mode) { IsMyWin = false };
        var read = JsonParser.DeepCopy(stored);
        Assert.Equal(lines, read.Winners);
        // IsMyWin was set to false although the player's own line has a win type, so it must come
        // from the stored text and not be worked out from the lines.
        Assert.Equal((false, true, false), (read.IsTeamMode, read.IsPublicTable, read.IsMyWin));
        Assert.Equal(
            (true, 500, "Wonderland"),
            (read.GameModeSettings!.ModeWithBet, read.GameModeSettings.BetValue, read.GameModeSettings.MapSettings.TableName)
        );
    }

    [Fact]
    public void Teams_win_together_but_for_those_who_are_out()
    {
        using var match = Start(true, 500, 500, 900, 0);
        var resolver = new GameEndResolver(match.Board);
        // The sum of a team decides: 500 + 500 beats 900 + 0, though seat 3 is the richest alone.
        Assert.Equal("1:Last 2:Last 3:None 4:None", Rank(match, resolver, WinType.Last));
        match[0].IsBankrupt = true;
        // A bankrupt's money does not help his partner: the 500 that remain are less than 900.
        Assert.Equal("3:Last 4:Last 2:None 1:None", Rank(match, resolver, WinType.Last));
        match[3].IsBankrupt = true;
        // Seat 4 loses the win type by being out, but keeps his place beside his partner, ahead of
        // the side that has lost.
        Assert.Equal("3:Last 4:None 2:None 1:None", Rank(match, resolver, WinType.Last));
        // His partner has won for him, too.
        Assert.Equal([false, false, true, true], Enumerable.Range(0, 4).Select(seat => See(match, resolver, WinType.Last, seat).IsMyWin));
        match[3].PlayerInventory.Money = 0;
        var shown = ResultScreenTable.Order(new(resolver.GetWinners(WinType.Last)!, true, false, null));
        Assert.Equal([1, 1, 0, 0], shown.Select(line => line.TeamId));
    }

    [Fact]
    public void A_line_wins_for_the_whole_team_even_when_its_owner_is_gone()
    {
        using var match = Start(true, 0, 0, 900, 900);
        var resolver = new GameEndResolver(match.Board);
        // Without a completed line the answer is null, not an empty list, so Rank may only be
        // called for a win that somebody has.
        Assert.Null(resolver.GetWinners(WinType.Line));
        match.Do(() =>
        {
            foreach (var cell in match.Board.Map.GetAllCells().Where(cell => cell.CellData.LineId == 1 && cell.Building != null))
                match.Board.SetCellLevelAndOwner(cell.Id, 0, match[1]);
        });
        Lose(match, 0);
        Lose(match, 1);
        Assert.Equal("1:Line 2:Line 3:None 4:None", Rank(match, resolver, WinType.Line));
        // Who is here has lost all the same.
        Assert.Equal([true, true, false, false], Enumerable.Range(0, 4).Select(seat => See(match, resolver, WinType.Line, seat).IsMyWin));
    }

    [Fact]
    public void Who_is_out_keeps_the_place_to_which_he_has_played()
    {
        using var match = Start(false, 0, 0, 500, 0);
        var resolver = new GameEndResolver(match.Board);
        match.Do(() =>
        {
            // The later one goes out, the better his place: seats 2, 1 and 4 go in this order and
            // are listed as 4, 1, 2 behind the winner. The second argument does not change that.
            match.Board.SetPlayerBankrupt(match[1], false, null);
            match.Board.SetPlayerBankrupt(match[0], true, null);
            match.Board.SetPlayerBankrupt(match[3], false, null);
        });
        Assert.Equal("3:Last 4:None 1:None 2:None", Rank(match, resolver, WinType.Last));
        // He leaves only after he was out, so he keeps his place. Leaving before that is punished,
        // as the last test shows.
        match[3].PlayerState = PlayerState.Left;
        Assert.Equal("3:Last 4:None 1:None 2:None", Rank(match, resolver, WinType.Last));
    }

    /// <param name="seconds">For how long his line has been broken when the match ends.</param>
    /// <param name="isPlayed">Somebody has decided something. Until then the match has no clock.</param>
    [Theory, InlineData(4, "1:Last 2:None"), InlineData(40, "2:Last 1:None"), InlineData(4, "1:Last 2:None", false)]
    public void A_line_that_breaks_as_a_match_ends_costs_nobody_his_victory(int seconds, string rank, bool isPlayed = true)
    {
        using var match = Start(false, 900, 500);
        match.Do(() =>
        {
            // Times are in milliseconds. A line broken 40 s before this decision, at 960,000,
            // costs the victory; one broken 4 s before it, at 996,000, does not.
            if (isPlayed)
                match.Board.PlayedTime.Add(new ThrowDiceTurnDecision([], 1_000_000));
            BreakLine(match, 1_000_000 - seconds * 1000);
        });
        Assert.Equal(rank, Rank(match, new GameEndResolver(match.Board), WinType.Last));
    }

    /// <param name="left">Seconds that were left on the match's clock as his line broke; the last turn ended 30 s after that.</param>
    [Theory, InlineData(9, "1:Last 2:None"), InlineData(20, "2:Last 1:None")]
    public void Nobody_wins_by_a_long_last_turn(int left, string rank)
    {
        using var match = Start(false, 900, 500);
        match.Do(() =>
        {
            var time = match.Board.PlayedTime;
            // This first decision gives End its value, on which the two reads below rely.
            time.Add(new ThrowDiceTurnDecision([], 1_000_000));
            BreakLine(match, time.End!.Value - left * 1000);
            // With 9 s left this falls 21 s after End, with 20 s left 10 s after it. He is away
            // for 30 s in both cases, but only the part before End counts: 9 s are forgiven, 20 s
            // are not.
            time.Add(new ThrowDiceTurnDecision([], time.End!.Value + (30 - left) * 1000));
        });
        Assert.Equal(rank, Rank(match, new GameEndResolver(match.Board), WinType.Last));
    }

    /// <param name="seconds">Between the richer one and the other, who both close their games for the night.</param>
    [Theory, InlineData(40, "1:Last 2:None"), InlineData(130, "2:Last 1:None")]
    public void Who_starts_first_on_the_next_day_takes_nobodys_victory(int seconds, string rank)
    {
        const long Evening = 1_000_000,
            Morning = Evening + 10 * 3_600_000;
        using var match = Start(false, 900, 500);
        match[1].NetPlayer.RoomInfo!.IsBot = false;
        match.Do(() =>
        {
            match.Board.PlayedTime.Add(new ThrowDiceTurnDecision([], Evening));
            BreakLine(match, Evening);
            // BreakLine handles only the first seat, so the second one's absence is entered by
            // hand, with its start and end. The long night in which both are away does not decide;
            // the time for which seat 2 stayed on alone makes the difference between the cases.
            match[1].Absences.Add((Evening + seconds * 1000, Morning));
            // Seat 2 has been back for 20 s by now and seat 1 has not returned. In the 40 s case
            // seat 1 wins all the same.
            match.Board.PlayedTime.Add(new ThrowDiceTurnDecision([], Morning + 20_000));
        });
        Assert.Equal(rank, Rank(match, new GameEndResolver(match.Board), WinType.Last));
    }

    [Fact]
    public void Who_claims_his_victory_gets_it_though_nobody_has_decided_anything_since_the_richer_one_went()
    {
        using var match = Start(false, 900, 500);
        match.Do(() =>
        {
            BreakLine(match, 1_000_000);
            // No decision is added. Hear alone brings the clock to 120 s after the break, which is
            // enough for seat 2 to win.
            match.Board.PlayedTime.Hear(1_120_000);
        });
        Assert.Equal("2:Last 1:None", Rank(match, new GameEndResolver(match.Board), WinType.Last));
    }

    [Theory, InlineData(40, "1:Last 2:Last 3:None 4:None"), InlineData(130, "3:Last 4:Last 1:None 2:None")]
    public void A_broken_line_leaves_nobody_without_his_part_in_his_partners_victory(int seconds, string rank)
    {
        using var match = Start(true, 900, 300, 500, 0);
        match.Do(() =>
        {
            match.Board.PlayedTime.Add(new ThrowDiceTurnDecision([], 1_000_000));
            // The 40 s that lose a match of two are forgiven here, and 900 + 300 wins for both
            // partners. After 130 s the 900 no longer count, and the partner's 300 are less than
            // 500.
            BreakLine(match, 1_000_000 - seconds * 1000);
        });
        Assert.Equal(rank, Rank(match, new GameEndResolver(match.Board), WinType.Last));
    }

    [Fact]
    public void The_result_names_the_cells_that_won_it()
    {
        using var match = Start(false, 100, 100, 100);
        var resolver = new GameEndResolver(match.Board);
        ResultWindowData? result = null;
        resolver.GameFinished += ended => result = ended;
        var resorts = match.Board.Map.GetCellsByCondition(cell => cell.CellData.CellType == CellType.Resort);
        match.Do(() =>
        {
            // He owns cell 1 besides the resorts, so the result has to pick the cells of the win
            // out of his property.
            match.Board.SetCellLevelAndOwner(1, 0, match[1]);
            foreach (var cell in resorts)
                match.Board.SetCellLevelAndOwner(cell.Id, 0, match[1]);
            // GameFinished must be raised within this call, since the result is read right after
            // it.
            resolver.EndGame(WinType.Resort);
        });
        Assert.Equal(resorts.Select(cell => cell.Id), result!.WinningCells);
        Assert.Equal(match[1].Id, result.Winners[0].PlayerSlot);
    }

    [Theory]
    [InlineData(true, "ch", 50, "result_txt_uncounted_chips")]
    // For honour.
    [InlineData(true, "ch", 0, "result_txt_uncounted")]
    [InlineData(false, "ch", 0, "lobby_txt_for_honour")]
    [InlineData(true, "tournamentPointsV22", 0, "result_txt_uncounted")]
    [InlineData(false, "ch", 50, null)]
    public void Who_has_won_reads_what_the_backend_counts_of_it(bool isUncounted, string currency, int reward, string? words)
    {
        var seen = new Winner { PlayfabId = "ann", IsMine = true };
        var line = new FinishGamePlayer("1", "ann", 0, "Last", true, false, 0, reward, currency, IsUncounted: isUncounted);
        var result = new FinishGameResponse("Last", "1", [line]).Settle(new([seen], false, false, null));
        // An uncounted win mentions chips only if there were chips to gain, here 50; with 0 or
        // another currency the general words come. A counted win with no reward was for honour,
        // and one with 50 needs no remark, so the words are null.
        Assert.Equal(words, result.FindFlaw()?.Value);
    }

    [Fact]
    public void Sides_have_their_names_and_colours_and_keep_them_in_a_stored_result()
    {
        using var match = Start(true, 1, 2, 3, 4);
        var lines = new GameEndResolver(match.Board).GetWinners(WinType.None)!;
        // GetWinners lists the lines by result, so they are put back into the order of the seats
        // before the colours are compared.
        Assert.Equal(
            [Team.BlueTeam, Team.BlueTeam, Team.RedTeam, Team.RedTeam],
            lines.OrderBy(line => line.PlayerSlot).Select(line => line.PlayersTeam)
        );
        Assert.Equal(lines[0], JsonParser.DeepCopy(lines[0]));
        var stored = JsonParser.ToJObject(JsonParser.DeepCopy(new ResultWindowData(lines, true, false, null)));
        // A tuple's second member is called Item2 in JSON, whatever name the code gives it. Two
        // sides with two players each are expected, and a change in the stored shape would show
        // here.
        Assert.Equal([2, 2], stored["Teams"]!.Select(team => team["Item2"]!.Count()));
        Assert.Equal("[0,1,2]", JsonParser.Serialize(stored["Columns"]));
    }

    /// <summary>The fourth one has gone, and the bot in his place holds out for longest.</summary>
    /// <param name="comesBack">He sees that he is out, and goes again.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void Who_ran_away_takes_no_place_from_who_stayed(bool comesBack)
    {
        using var match = new TestMatch(4) { Map = TestMaps.Classic() };
        match.Start();
        foreach (int seat in Enumerable.Range(0, 4))
            match[seat].PlayerInventory.Money = seat == 2 ? 500u : 0;
        // He goes before he is out, unlike the others. That puts him last, although his seat is
        // the last to go bankrupt below.
        match[3].PlayerState = PlayerState.Left;
        match.Do(() =>
        {
            foreach (int seat in new[] { 1, 0, 3 })
                match.Board.SetPlayerBankrupt(match[seat], false, null);
        });
        // The assignments run from left to right, so the setter gets Connected and then Left.
        // Having come back after he was out, he keeps the place his bankruptcy gave him, right
        // behind the winner.
        if (comesBack)
            (match[3].PlayerState, match[3].PlayerState) = (PlayerState.Connected, PlayerState.Left);
        Assert.Equal(
            comesBack ? [match[2].Id, match[3].Id, match[0].Id, match[1].Id] : [match[2].Id, match[0].Id, match[1].Id, match[3].Id],
            new GameEndResolver(match.Board).GetWinners(WinType.Last)!.Select(line => line.PlayerSlot)
        );
    }
}
