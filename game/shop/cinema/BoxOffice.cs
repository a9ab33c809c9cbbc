using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>Where movie tickets come from: how many the player has, and a button that gives him another one, a few times a day.</summary>
public sealed class BoxOffice : Component
{
    Text _tickets = null!,
        _left = null!;
    IDisposable? _following;

    public TileButton Get { get; private set; } = null!;

    /// <summary>Until it's known what is for sale.</summary>
    public Placeholder Placeholder { get; private set; } = null!;

    /// <summary>Shows how many tickets the player has, now and after every change.</summary>
    public void Follow(ICurrencyDataProvider purse)
    {
        _following?.Dispose();
        void Tell(object? sender, bool isUnconfirmed) =>
            _tickets.Content = Formatter.FormatInt(purse.GetCurrencyValue(VirtualCurrency.MovieTicket.ID));
        purse.CurrencyDataUpdated += Tell;
        _following = Disposable.Create(() => purse.CurrencyDataUpdated -= Tell).AddTo(this);
        Tell(null, false);
    }

    /// <summary>Lets the player take another one.</summary>
    public void Open(int left)
    {
        Get.Object.Get<TimerView>()?.Stop();
        Get.Say(Locales.GameUI.StorecinemaBtnGetticket);
        Get.Icon.Picture = Symbol.TicketFill;
        Get.Interactable = true;
        _left.Say(Locales.GameUI.StorecinemaTxtLeft(left));
    }

    /// <summary>Gives the countdown to the next ones.</summary>
    public TimerView Wait()
    {
        _left.Say("");
        return TimerView.On(Get);
    }

    public static BoxOffice Add(SceneObject parent)
    {
        // The awning hangs over the panel, whose corners it hides.
        var office = Kit.Panel(parent).Sized(540, 892).Object.Add<BoxOffice>();
        var body = office.Object.AddRect("Body");
        body.Rect.Fill();
        body.Active = false;
        office.Placeholder = Kit.Placeholder(office.Object);
        office.Placeholder.Contents = body;
        var window = Kit.Surface(body, new PlateLook(Glaze.Sun.Light, Radius.Button, Lower: SKColor.Parse("#FFC65C")))
            .Place(20, 20, 500, 476)
            .Object;
        Kit.Surface(window, new OrnamentLook(SKColors.White, .3f, Radius.Button)).Fill();
        Kit.Surface(window, new GlowLook(SKColors.White.Faint(.9f))).At(.5f, .5f, 0, 20, 540, 540);
        Kit.Art(window, Emoji.Parrot, 340).Place(20, 112);
        Kit.Art(window, Emoji.Popcorn, 224).Place(280, 230);
        Kit.Surface(window, new TileLook(Glaze.Coral, Radius.Field, Edge.Large, Gloss: false)).Place(-10, 428, 520, 62);
        var own = Kit.Hollow(body, Radius.Button).Place(20, 534, 500, 168).Object;
        Kit.Art(own, Emoji.Ticket, 172).At(0, .5f, 28, 0);
        Kit.Label(own, Locales.GameUI.StorecinemaTxtTicketsAvailable).Place(228, 16, 250, 34);
        office._tickets = Kit.Text(own, TextStyle.Hero with { Size = 72 }).Place(226, 42, 250, 80);
        office._left = Kit.Label(own).Place(228, 120, 250, 34);
        office.Get = Kit.Button(body, Glaze.Sun, Locales.GameUI.StorecinemaBtnGetticket, Symbol.TicketFill).Place(20, 726, 500, 136);
        // It rests while the ticket comes, and the next press is for another one.
        office.Get.Object.Add(new NavigationElement { KeepsFocus = true });
        Kit.Surface(office.Object, new AwningLook(Glaze.Coral)).Place(-10, -30, 560, 156);
        return office;
    }
}
