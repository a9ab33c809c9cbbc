using System.Globalization;
using Mercavia.Engine;
using R3;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// What the player has of each currency, on one plate with one way to more. It is as wide as its sums. While prizes are on their way it
/// waits for them, and then counts.
/// </summary>
public sealed class Purse : Component
{
    /// <summary>Seconds in which a sum rises.</summary>
    const float CountTime = .5f;

    readonly Dictionary<string, (Art Coin, Text Sum)> _currencies = [];

    /// <summary>What is to be read there in the end.</summary>
    readonly Dictionary<string, string> _sums = [];
    RowLayout _row = null!;
    IDisposable? _following;
    Purse? _hidden;
    int _lifts;

    /// <summary>Leads to where the purse is filled.</summary>
    public TileButton Plus { get; private set; } = null!;

    /// <param name="coins">Code and picture of each currency.</param>
    public static Purse Add(SceneObject parent, params ReadOnlySpan<(string Code, Picture Coin)> coins)
    {
        var purse = Plates.Add(parent).Object.Add<Purse>();
        purse._row = purse.Object.Add<RowLayout>();
        (purse._row.Alignment, purse._row.Spacing) = (Alignment.Left, Space.Small);
        purse.Object.Add<SizeFitter>().FitsWidth = true;
        foreach (var (code, picture) in coins)
        {
            var coin = Kit.Art(purse.Object, picture, 64);
            coin.Shadow = null;
            purse._currencies[code] = (coin, Kit.Text(purse.Object, TextStyle.Name).Toned(SKColors.White));
        }
        purse.Plus = Kit.IconButton(purse.Object, Glaze.Leaf, Symbol.PlusBold, 46);
        (purse.Plus.Skin.Radius, purse.Plus.Skin.Edge, purse.Plus.Skin.Gloss, purse.Plus.Skin.Shadow) = (23, 3, false, false);
        purse.ShowPlus(true);
        return purse;
    }

    public void ShowPlus(bool isShown)
    {
        Plus.Object.Active = isShown;
        _row.Padding = new Padding(0, 0, isShown ? 4 : 20, 0);
    }

    /// <summary>Stands in for another one until it goes: the same money is seen once.</summary>
    public void StandInFor(Purse? other)
    {
        _hidden = other;
        other?.Object.GetOrAdd<OpacityGroup>().Opacity = 0;
    }

    protected override void OnDestroy()
    {
        if (_hidden.Alive())
            _hidden.Object.Get<OpacityGroup>()!.Opacity = 1;
    }

    /// <summary>Shows what the player has, now and after every change, while the purse stands.</summary>
    public void Follow(IUserResources? player)
    {
        _following?.Dispose();
        if (player == null)
            return;
        void Tell(object? sender, EventArgs e)
        {
            foreach (string code in _currencies.Keys)
                Show(code, Formatter.FormatInt(player.GetSubtractableResource(code).Value));
        }
        player.UserResourcesChanged += Tell;
        _following = Disposable.Create(() => player.UserResourcesChanged -= Tell).AddTo(this);
        Tell(null, EventArgs.Empty);
    }

    /// <summary>Tells the true sum of a currency. It rises when the prizes that are on their way have come; what is spent is gone at once.</summary>
    public void Show(string code, string sum)
    {
        _sums[code] = sum;
        if (PurseWatch.Of(World).Holds == 0 || !(Read(_currencies[code].Sum.Content) < Read(sum)))
            Write(code, sum);
    }

    /// <summary>Where a thing ends its way: at its coin; null where the player sees none.</summary>
    /// <param name="id">Code or name of the currency, or an item.</param>
    public static RectTransform? PlaceOf(World world, string id) => Find(world, id)?.CoinOf(id);

    /// <summary>The one that the player sees now. Others may count single things beside it.</summary>
    public static Purse? Current(World world) => Find(world, UITopPanel.Chips);

    static Purse? Find(World world, string id) =>
        PurseWatch.Of(world).Purses.LastOrDefault(purse => purse.ActiveAndEnabled && purse.CoinOf(id) != null);

    RectTransform? CoinOf(string id) =>
        _currencies.GetValueOrDefault(VirtualCurrency.GetByAlias(id) is { IsNotEmpty: true } currency ? currency.ID : id).Coin?.Rect;

    /// <summary>
    /// Lifts it out of the shade that windows lay over it, while something comes, and until its sums have risen. It can't be pressed there.
    /// </summary>
    public IDisposable Lift()
    {
        if (_lifts++ == 0)
            Object.Add<Canvas>().Order = UIRoot.OrderOf(GUILayer.Splash) - 1;
        Object.GetOrAdd<OpacityGroup>().TakesHits = false;
        return Disposable.Create(() => World.Tweens.Sequence(this).Call(CountTime, Lower));
    }

    void Lower()
    {
        if (--_lifts > 0)
            return;
        Get<Canvas>()?.Destroy();
        Get<OpacityGroup>()?.TakesHits = true;
    }

    /// <summary>Lets all purses wait for prizes that are about to come. They show the truth when it is disposed.</summary>
    public static IDisposable Hold(World world) => PurseWatch.Of(world).Hold();

    internal void CountUp()
    {
        foreach (var (code, sum) in _sums)
        {
            var text = _currencies[code].Sum;
            if (text.Content == sum)
                continue;
            if (Read(text.Content) is { } from && Read(sum) is { } to && from < to && ActiveAndEnabled)
                World
                    .Tweens.To(0f, 1f, CountTime, share => text.Content = Formatter.FormatDouble(from + (to - from) * share), this)
                    .Named(text)
                    .Then(() => Write(code, _sums[code]));
            else
                Write(code, sum);
        }
    }

    void Write(string code, string sum)
    {
        var text = _currencies[code].Sum;
        World.Tweens.Kill(text);
        text.Content = sum;
    }

    static double? Read(string sum) =>
        double.TryParse(sum.Replace(" ", ""), NumberStyles.None, CultureInfo.InvariantCulture, out double number) ? number : null;

    protected override void OnEnable() => PurseWatch.Of(World).Purses.Add(this);

    protected override void OnDisable()
    {
        PurseWatch.Of(World).Purses.Remove(this);
        foreach (var (code, sum) in _sums)
            Write(code, sum);
    }
}

/// <summary>Dark plates with a pale rim, for what is read on water.</summary>
public static class Plates
{
    public static Surface Add(SceneObject parent) => Kit.Surface(parent, Look(ControlState.Rest));

    /// <summary>As it looks where it can be pressed.</summary>
    public static Look Look(ControlState state) =>
        new PlateLook(
            Ink.Dark.Faint(
                state.HasFlag(ControlState.Pressed) ? .86f
                : state.HasFlag(ControlState.Hover) ? .76f
                : .62f
            ),
            100,
            SKColors.White.Faint(state.HasFlag(ControlState.Disabled) ? .1f : .28f),
            2,
            Shadow.Pill
        );

    /// <summary>A name below what it belongs to.</summary>
    public static Text AddName(SceneObject parent, Phrase name, float width)
    {
        var plate = Kit.Plate(parent, .78f).Sized(width, 52);
        return Kit.Text(plate.Object, TextStyle.Strong, name).Toned(SKColors.White).Aligned(Alignment.Center).Fill(18, 0, 18, 0);
    }
}
