/*
 * Shows the exchange and keeps its state in Choice and IsOpen. The controller first calls Show
 * with the rules and the picture, then hands over choices and cooldowns. Those calls, and Choose
 * from the cards, end in Refresh, which redraws the list, the office and the places from the two
 * properties. The button only raises an event; the controller does the exchange.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// What the player could give stands on the left. What he chose fills places on the right, and with the last of them what he gets has its
/// colours.
/// </summary>
public sealed class UIExchangeWindowView : UIWindowCommonView
{
    const float ListWidth = 832,
        OfficeWidth = 560;

    const float GainSize = 300,
        TicketsHeight = 60;

    const int Columns = 3;

    static readonly ColorEffect Grey = new() { Grey = 1, Overlay = SKColors.White.Faint(.4f) };

    readonly DynamicScroll<ExchangeStack, ExchangeStackView> _stacks = new() { Columns = Columns };
    DynamicScrollRect _list = null!;
    Surface _office = null!;
    Text _rules = null!,
        _count = null!;
    Art _gain = null!;
    Sprite _coloredGain = null!,
        _greyGain = null!;
    SceneObject _places = null!;
    TimerView _wait = null!;
    Text? _tickets;
    TileButton _exchange = null!;

    /// <summary>Whether anything can be exchanged now.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>
    /// Empty rather than null, because the controller asks it for earlier counts before it gives
    /// the first real choice.
    /// </summary>
    public ExchangeChoice Choice { get; private set; } = new([], 1, 1);

    public ExchangeOfferView Offer { get; private set; } = null!;

    /// <summary>Stands in for the office until it's known whether it's open.</summary>
    public Placeholder Note { get; private set; } = null!;

    /// <summary>
    /// Has to come before the other Show, because Refresh needs the list and both pictures made
    /// here.
    /// </summary>
    public void Show(Phrase rules, Picture gain, Phrase nothing)
    {
        _rules.Say(rules);
        _coloredGain = gain.Load(World)!;
        // Drawn once and kept, so Refresh only has to swap two sprites.
        _greyGain = Sprite.Drawn(
            _coloredGain.Name + " grey",
            GainSize,
            GainSize,
            canvas => _coloredGain.Draw(canvas, new SKRect(0, 0, GainSize, GainSize), Grey),
            fine: true
        );
        _stacks.Placeholder = Kit.Placeholder(_list.Object.Parent!, nothing, Emoji.Package);
        _stacks.Initiate(_list, [], 0, new Template(nameof(ExchangeStackView), ExchangeStackView.Build));
    }

    /// <summary>Without an offer there is more room for what can be given.</summary>
    public void LeaveOutOffer() => _list.Object.Parent!.Rect.Place(0, 0, ListWidth, 772);

    /// <summary>Tells below what he gets how many of that the player has, and may have.</summary>
    public void ShowTickets(int count, int most)
    {
        // The plate is made at the first call and later calls only change its text. It uses the
        // coloured picture, so Show with the rules must have run.
        if (_tickets == null)
        {
            var plate = Kit.Surface(_office.Object, new PlateLook(Paper.White, TicketsHeight / 2, Shadow: Shadow.Pill))
                .At(.5f, 0, 0, 378, 190, TicketsHeight)
                .Object;
            Kit.Art(plate, _coloredGain, 52).At(0, .5f, 18, 0).Shadow = null;
            _tickets = Kit.Text(plate, TextStyle.Name).Aligned(Alignment.Center).Fill(70, 0, 16, 0);
        }
        _tickets.Content = $"{count}/{most}";
    }

    public void Show(ExchangeChoice choice)
    {
        Choice = choice;
        Refresh();
    }

    /// <summary>Closed until then; null opens it.</summary>
    /// <param name="then">When it's over.</param>
    public void ShowExchangeAvailable(ITimeProvider clock, DateTime? end, Action then)
    {
        // No end means open now.
        IsOpen = end == null;
        // The timer runs only while closed. Opening stops it, so an earlier wait doesn't go on.
        if (end is { } moment)
            _wait.Run(clock, moment, then);
        else
            _wait.Stop();
        Refresh();
    }

    /// <summary>
    /// The stack has to be one of those in Choice: it's changed in place, and Count adds up the
    /// same objects. The limits are set on the card's counter, not here.
    /// </summary>
    public void Choose(ExchangeStack stack, int count)
    {
        stack.Chosen = count;
        Refresh();
    }

    void Refresh()
    {
        // Passed on even when only a count changed, since the look of a card and whether its
        // counter is full depend on the choice.
        _stacks.ChangeList(Choice.Stacks, -1);
        // The timer and the places share one plate, so just one of them is active.
        _wait.Object.Active = !IsOpen;
        _places.Active = _count.Object.Active = IsOpen;
        var glaze = IsOpen ? Glaze.Iris : Glaze.Slate;
        _office.Look = new TileLook(glaze, Radius.Panel, Edge.Button, Gloss: false, Shadow: false, Ornament: .14f);
        _rules.On(glaze);
        // With a price of 5, four chosen things leave it grey and the fifth brings the colours.
        // Seven would be grey again, as they make no whole exchange.
        _gain.Picture = IsOpen && Choice.IsComplete ? _coloredGain : _greyGain;
        _exchange.Interactable = IsOpen && Choice.IsComplete;
        // The second number is the price of one exchange, so with a higher limit this can read
        // 7/5.
        _count.Content = $"{Choice.Count}/{Choice.Price}";
        ShowChosen();
    }

    /// <summary>So many places as an exchange costs, and on them what was chosen.</summary>
    void ShowChosen()
    {
        const float Room = 390;
        // Copied first, because destroying a place may change the children being walked through.
        foreach (var place in _places.Children.ToArray())
            place.Destroy();
        // Only the last things fit when more than one exchange is chosen. With a price of 5 and
        // stacks of 3 and 4, one of the first and four of the second are shown.
        var chosen = Choice.Stacks.SelectMany(stack => Enumerable.Repeat(stack, stack.Chosen)).TakeLast(Choice.Price).ToArray();
        // Places shrink to fit the row: a price of 5 gives a pitch of 78 and a size of 72, a price
        // of 10 gives 39 and 33.
        float pitch = Math.Min(90, Room / Choice.Price),
            size = Math.Min(72, pitch - 6);
        for (int i = 0; i < Choice.Price; i++)
        {
            // Centred in the row's height of 74; a place of 72 starts at 1.
            var place = Kit.Hollow(_places, Radius.Field).Place(i * pitch, (74 - size) / 2, size, size).Object;
            // Places beyond what was chosen stay empty.
            if (i < chosen.Length)
                Kit.Art(place, chosen[i].Thing.Picture, size * 1.1f).At(.5f, .5f, 0, -4).Shadow = null;
        }
    }

    protected override void OnDestroy()
    {
        // The view made this scroll itself, so it disposes of it too.
        _stacks.Dispose();
        base.OnDestroy();
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _exchange.BindSource(binder, EventSource.WndExchangeItems, id);
    }

    [Template(WindowNames.UIExchangeWindow)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIExchangeWindowView>();
        var body = view.Frame(Locales.GameUI.ExchangeTxtHeader, 1480, 920).Body;
        view._list = Kit.Scroll<DynamicScrollRect>(Kit.Hollow(body, Radius.Panel).Place(0, 0, ListWidth, 640).Object).Fill(8);
        // Ends at 656 + 116 = 772, level with the office. LeaveOutOffer stretches the list to the
        // same height.
        view.Offer = ExchangeOfferView.Add(body).Place(0, 656, ListWidth, 116);

        var right = body.AddRect("Office");
        right.Rect.Place(ListWidth + 24, 0, OfficeWidth, 772);
        view.Note = Kit.Placeholder(body).Place(ListWidth + 24, 0, OfficeWidth, 772);
        // The note has the same rectangle as its contents, so one can take the other's place. The
        // exchange button lies in there too and comes and goes with the office.
        view.Note.Contents = right;
        // Refresh gives it its colour, by whether the exchange is open.
        view._office = Kit.Surface(right, new PlateLook(default, Radius.Panel)).Place(0, 0, OfficeWidth, 612);
        var office = view._office.Object;
        Kit.Surface(office, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, 96, 560, 560);
        view._rules = Kit.Text(office, TextStyle.Strong with { Wraps = true }).Aligned(Alignment.Center).Place(24, 18, 512, 72);
        Kit.Surface(office, new PierLook()).At(.5f, 0, 0, 248, 430, 215);
        view._gain = Kit.Art(office, default, GainSize).At(.5f, 0, 0, 84);
        var counter = Kit.Surface(office, new PlateLook(Paper.White, Radius.Button, Shadow: Shadow.Pill)).Place(20, 456, 520, 130).Object;
        view._places = counter.AddRect("Places");
        // ShowChosen counts on this width of 390 and height of 74, so change them together.
        view._places.Rect.Place(16, 28, 390, 74);
        view._count = Kit.Heading(counter, "").Aligned(Alignment.Center).Place(410, 28, 100, 74);
        view._wait = TimerView.Bare(counter, Locales.GameUI.ExchangeTxtTimeTo).Place(36, 0, 0, 130);
        view._exchange = Kit.Button(right, Glaze.Sun, Locales.GameUI.ExchangeBtnChange).Place(0, 640, OfficeWidth, 124);
    }
}
