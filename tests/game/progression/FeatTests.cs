/*
 * Runs a match of two players and records which achievements its events count for. FeatWatch
 * listens to the board and reports player, group and amount into _feats; the tests raise events or
 * change the board, and AssertFeats compares and empties the list for the next step. The last test
 * goes one level up, to BoardAchievementsSubscriber, and counts what reaches an achievement
 * manager and when.
 */
using Mercavia.Services;
using Mercavia.Tests.Match;
using static Mercavia.Services.AchievementGroup;

namespace Mercavia.Tests.Progression;

/// <summary>What a match tells, and the achievements that count it.</summary>
public sealed class FeatTests : IDisposable
{
    readonly TestMatch _match;
    readonly Player _player,
        _other;
    readonly FeatWatch _watch;
    readonly List<(Player Who, AchievementGroup What, long HowMuch)> _feats = [];

    public FeatTests()
    {
        _match = TestMatch.Open(out _player, out _other, CellType.City, CellType.City);
        // Has to exist before a test touches the board, since it hears only what happens from then
        // on.
        _watch = new FeatWatch(_match.Board, (player, group, value) => _feats.Add((player, group, value)));
    }

    public void Dispose() => _match.Dispose();

    BoardManagerEvents Events => _match.Board.Events;

    /// <summary>
    /// Both sides are sorted, so order doesn't matter, but a group reported twice fails. Feats of
    /// the other player aren't compared, yet they are cleared too.
    /// </summary>
    void AssertFeats(Player player, params AchievementGroup[] expected)
    {
        Assert.Equal(expected.Order(), _feats.Where(feat => feat.Who == player).Select(feat => feat.What).Order());
        _feats.Clear();
    }

    [Fact]
    public void Dice_count_by_what_they_show()
    {
        void Throw(int first, int second) => Events.InformDiceThrown(_player, new DiceRollResult(first, second));
        // One throw can count for several groups: 6 and 6 is a throw, a pair, the pair of sixes
        // and an even sum, 12.
        Throw(6, 6);
        AssertFeats(_player, DiceThrower, AnyPair, SixSixPair, Even);
        Throw(1, 2);
        AssertFeats(_player, DiceThrower, ThreeSum, Odd);
        // He tries to leave the island, and fails; the next double isn't his first try any more.
        Events.InformEscapedJailFirstTry();
        Throw(5, 6);
        AssertFeats(_player, DiceThrower, ElevenSum, Odd);
        Throw(2, 2);
        AssertFeats(_player, DiceThrower, FourSum, AnyPair, TwoTwoPair, Even);
        // Announced again right before a double, so this one is Lucky. The 2 and 2 above wasn't,
        // because the 5 and 6 had come in between.
        Events.InformEscapedJailFirstTry();
        Throw(1, 1);
        AssertFeats(_player, DiceThrower, AnyPair, OneOnePair, Even, Lucky);
    }

    [Fact]
    public void Deeds_count_for_who_did_them()
    {
        _match.Do(() => _match.Board.GameplayInventory.PlayerPayToPlayer(_player, _other, 700, new(PaymentReason.Rent)));
        // One payment counts twice, with its full amount each time: for the payer as Investor, for
        // the receiver as Billionaire.
        Assert.Equal([(_player, Investor, 700), (_other, Billionaire, 700)], _feats);
        _feats.Clear();
        _match.Do(() => _match.Board.SetCellLevelAndOwner(1, 0, _player));
        AssertFeats(_player, Builder);
        _match.Do(() => _match.Board.ApplyBlackout(1));
        AssertFeats(_player, Light, EstateRuiner);
        _match.Do(() => _match.Board.SetPlayerBankrupt(_player, false, _other));
        // The feat goes to the player named last in the call, not to the one who went bankrupt.
        AssertFeats(_other, BankruptcyInstigator);
    }

    /// <summary>
    /// The turns lie near the limits: 14 still brings DeliberateWin and 15 doesn't, AverageWin is
    /// gone by 30, and LongwayWin is missing at 50 but there at 51.
    /// </summary>
    [Theory]
    [InlineData(14, WinType.Line, LineMonopoly, DeliberateWin, AverageWin)]
    [InlineData(15, WinType.Tripple, TripleMonopoly, AverageWin)]
    [InlineData(30, WinType.Resort, Resorts)]
    [InlineData(50, WinType.Last, LastPlayer)]
    [InlineData(51, WinType.Last, LastPlayer, LongwayWin)]
    public void A_win_counts_by_its_way_and_its_length(int turn, WinType type, params AchievementGroup[] expected)
    {
        // The counter is moved one turn at a time until it stands exactly at the wanted turn.
        while (_match.Board.BoardTurnCounter.CurrentTurn < turn)
            _match.Board.BoardTurnCounter.IncreaseTurnNumber();
        // There are two winners, but only the feats of the first are compared. Practice comes with
        // each of these wins, whatever its way.
        _watch.Finish([new Winner { PlayerSlot = _other.Id, WinType = type }, new Winner { PlayerSlot = _player.Id }], null);
        AssertFeats(_other, [Practice, .. expected]);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_who_opened_the_table_wins_at_his_own(bool isOpened)
    {
        _match.Board.RoomSettings.GameModeSettings.IsOpenedTable = isOpened;
        // Both win once, each time with the room id of _other. Only his own win can count as
        // MyGame, and only if the table was opened.
        foreach (var player in new[] { _player, _other })
            _watch.Finish([new Winner { PlayerSlot = player.Id, WinType = WinType.Last }], _other.NetPlayer.RoomInfo!.Id);
        Assert.Equal(isOpened ? new[] { _other } : [], _feats.Where(feat => feat.What == MyGame).Select(feat => feat.Who));
    }

    [Fact]
    public void Nothing_is_announced_that_the_others_may_still_undo_by_leaving()
    {
        var told = new Achieved();
        var messages = new GameplayMessaging(new InMemoryRooms().CreateClient("me"), _match.Game.World.Log);
        _match.Do(() =>
        {
            var context = _match.Game.Context;
            context.Add<IAchievementManager>(() => told);
            context.AddSingle<IUserInfo>(() => new UserInfo(context));
            (_player.NetPlayer.RoomInfo!.IsBot, _player.NetPlayer.RoomInfo.GameServiceId) = (false, "");
            // Made after the context has its manager and user, and after the player has been
            // marked as no bot.
            using var subscriber = new BoardAchievementsSubscriber(context, _match.Board, messages);
            Play(9, _player);
            // Nine cards drawn and nothing told yet: the deeds are held back while they could
            // still be undone.
            Assert.Empty(told.Groups);
            Play(5, _other);
            // What was held back comes with the next deed.
            Play(1, _player);
            // The nine cards held back and the one just drawn. The five rounds of _other in
            // between add nothing.
            Assert.Equal(10, told.Groups.Count(group => group == CardDraw));
        });

        void Play(int rounds, Player player)
        {
            for (int round = 0; round < rounds; round++)
            {
                // Turn and played time move on before the events, so each deed belongs to a later
                // moment than the one before.
                _match.Board.BoardTurnCounter.IncreaseTurnNumber();
                _match.Board.PlayedTime.Add(new BuyHotelTurnDecision(false, _time += 20_000));
                Events.InformBeforePlayerStartsTurn(player);
                Events.InformPlayerDrawnCard(player, TestMatch.Card(CardType.Shield));
            }
        }
    }

    /// <summary>
    /// In milliseconds. A field, so the time goes on from one call of Play to the next: fifteen
    /// rounds add 300 seconds.
    /// </summary>
    long _time = DateTimeOffset.UnixEpoch.AddYears(60).ToUnixTimeMilliseconds();

    sealed class Achieved : IAchievementManager
    {
        public event Action? Changed
        {
            add { }
            remove { }
        }

        public event Action<Achievement>? Obtained
        {
            add { }
            remove { }
        }

        public List<AchievementGroup> Groups { get; } = [];

        public IReadOnlyList<Achievement> Achievements => [];

        public Achievement? Selected => null;

        public void Load() { }

        public void Select(Achievement? achievement) { }

        /// <summary>
        /// One entry a call, whatever the delta, so counting entries counts the deeds told.
        /// </summary>
        public void SetAchievementGroupProgress(AchievementGroup group, long delta) => Groups.Add(group);

        public void Upload() { }
    }
}
