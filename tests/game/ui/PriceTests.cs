/*
 * Checks price buttons and countdowns in a running TestGame. Services is an entity whose currency
 * provider is a Purse made for the tests, so a test sets the sum and the button hears of it
 * through CurrencyDataUpdated. Countdowns run against a ServerClock on the game's world and move
 * on with Step. Both parts also check that a destroyed view no longer listens or reports.
 */
using Mercavia.Engine;

namespace Mercavia.Tests.UI;

public sealed class PriceTests : IDisposable
{
    readonly TestGame _game = new();
    readonly SceneObject _canvas;

    public PriceTests() => _canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(_game.World);

    public void Dispose() => _game.Dispose();

    static Price In(VirtualCurrency currency, uint sum) => new(currency.ID, "", sum);

    /// <summary>
    /// 1,250,000 of 3,000,000 is 41.7 percent, so 58 are saved. A price that hasn't fallen shows
    /// neither the old sum nor a saving, and a free one shows the old sum without a percentage.
    /// </summary>
    [Theory]
    [InlineData(80, 100, "80", "100", "−20 %")]
    [InlineData(1_250_000, 3_000_000, "1 250 000", "3 000 000", "−58 %")]
    [InlineData(100, 100, "100", "", "")]
    [InlineData(120, 100, "120", "", "")]
    [InlineData(0, 50, "Free", "50", "")]
    public void A_price_tells_what_is_saved(uint now, uint before, string sum, string old, string less) =>
        _game.Do(() =>
        {
            var button = Kit.PriceButton(_canvas, Glaze.Sea);
            button.Show(In(VirtualCurrency.Gold, now), In(VirtualCurrency.Gold, before));
            Assert.Equal((sum, old, less), (button.Price.Sum, button.Price.Old, button.Less.Content));
        });

    [Fact]
    public void A_button_follows_the_purse_for_its_last_price() =>
        _game.Do(() =>
        {
            var services = new Services(_game.Context);
            var button = Kit.PriceButton(_canvas, Glaze.Sea);
            services.ShowPrice(button, In(VirtualCurrency.Chips, 500));
            // The purse starts with no chips. With exactly 500 the price can be paid.
            Assert.True(button.TooDear);
            services.Purse.Set(500);
            Assert.False(button.TooDear);
            services.ShowPrice(button, In(VirtualCurrency.Chips, 800));
            services.Purse.Set(600);
            // 600 would do for the earlier price of 500, so this shows that only the 800 counts
            // now.
            Assert.True(button.TooDear);
            // Money of the world outside isn't in the purse.
            services.ShowPrice(button, new Price(VirtualCurrency.RealMoney.ID, "USD", 199));
            // The sum is in hundredths. The purse has 0 for this currency, and still the button
            // isn't too dear.
            Assert.Equal(("1.99 USD", false), (button.Price.Sum, button.TooDear));
            button.Object.Destroy();
            // One more change is sent before the count, so a listener may also leave on hearing
            // it.
            services.Purse.Set(0);
            Assert.Equal(0, services.Purse.Listeners);
        });

    [Fact]
    public void A_countdown_says_two_units_and_ends_once()
    {
        var clock = new ServerClock(_game.World);
        TimerView timer = null!;
        int ends = 0;
        var said = new List<string>();
        // Each call sets a new end on the same timer and replaces the one before.
        void Run(TimeSpan left) => _game.Do(() => timer.Run(clock, clock.GetTime() + left, () => ends++));
        _game.Do(() => timer = TimerView.OnWater(_canvas, "Ends in"));
        // Four numbers start with days, three with hours. The smaller units are dropped, a second
        // unit of zero is left out, and below an hour the clock form takes over.
        foreach (var left in new TimeSpan[] { new(2, 4, 59, 0), new(3, 0, 0, 0), new(23, 14, 59), new(1, 0, 0), new(0, 4, 59) })
        {
            Run(left);
            said.Add(timer.Time!.Content);
        }
        Assert.Equal(["2 d 4 h", "3 d", "23 h 14 min", "1 h", "4:59"], said);
        // Only the last end counts.
        Run(TimeSpan.FromSeconds(1.55));
        // Seconds are rounded up: 1.55 left reads as 0:02.
        Assert.Equal("0:02", timer.Time!.Content);
        _game.Step(10);
        Assert.Equal(("0:01", 0), (timer.Time!.Content, ends));
        // A hidden timer still runs to its end and reports it.
        _game.Do(() => timer.Object.Active = false);
        _game.Step(30);
        Assert.Equal(("0:00", 1), (timer.Time!.Content, ends));
        // An end that has already passed is reported too, and just once in five steps.
        Run(-TimeSpan.FromDays(1));
        _game.Step(5);
        Assert.Equal(2, ends);
        Run(TimeSpan.FromSeconds(1));
        // Destroyed before its second is over, the timer reports nothing more, and the count stays
        // at 2.
        _game.Do(timer.Object.Destroy);
        _game.Step(30);
        Assert.Equal(2, ends);
    }

    sealed class Services(IContext context) : Entity(context)
    {
        public Purse Purse { get; } = new();

        public override ICurrencyDataProvider CurrencyDataProvider => Purse;
    }

    /// <summary>
    /// Knows chips only and has 0 of everything else. Set is the one way to change the sum;
    /// requests call neither callback, and Subtract refuses.
    /// </summary>
    sealed class Purse : ICurrencyDataProvider
    {
        int _chips;

        public event EventHandler<bool>? CurrencyDataUpdated;

        public int Listeners => CurrencyDataUpdated?.GetInvocationList().Length ?? 0;

        public void Set(int chips)
        {
            _chips = chips;
            // Comes after the new sum is stored, so listeners that ask for it get the new one.
            CurrencyDataUpdated?.Invoke(this, false);
        }

        public IReadOnlyCollection<string> GetAllCurrencies() => [VirtualCurrency.Chips.ID];

        public int GetCurrencyValue(string currencyCode) => currencyCode == VirtualCurrency.Chips.ID ? _chips : 0;

        public void RequestUpdatedData() { }

        public void RequestUpdatedData(Action? onSuccess, Action? onFailure) { }

        public void SetWage(string currencyCode, int wage) { }

        public bool CanSubtract(string currencyCode, int delta) => GetCurrencyValue(currencyCode) >= delta;

        public bool Subtract(string currencyCode, int delta) => false;
    }
}
