using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Prizes on their way from where they lay to the purse over the menus, or to another place. A currency flies as several coins. The purse
/// counts when the first ones have come; it shows the truth too when they can't: nothing that flies outlives its goal.
/// </summary>
public sealed class PrizeFlight : Component
{
    const int Most = 12,
        CoinsOfOne = 5;

    /// <summary>Seconds that each thing flies, and all starts together take.</summary>
    const float FlightTime = .7f,
        StartTime = .35f;

    /// <summary>Height of the bow, in shares of the way.</summary>
    const float Bow = .22f;

    /// <summary>Of a thing that arrives, in shares of the place that it flies to.</summary>
    const float EndSize = .8f;

    readonly List<Flyer> _flyers = [];

    /// <summary>Sounds of the things that have arrived.</summary>
    readonly HashSet<string> _heard = [];
    IDisposable? _hold,
        _lift;
    float _time;

    /// <summary>Sends prizes home. Without a purse on the screen there is nothing to see.</summary>
    /// <param name="prizes">Each with the place where it lies.</param>
    /// <param name="to">Where they fly instead of the purse.</param>
    public static PrizeFlight? Begin(World world, IEnumerable<(Thing Thing, RectTransform From)> prizes, RectTransform? to = null)
    {
        var purse = Purse.Current(world);
        if ((to ?? purse?.Rect) is not { } goal)
            return null;
        // The finest ones fly in any case.
        (Thing Thing, RectTransform From)[] all = [.. prizes.OrderByDescending(prize => prize.Thing.Rank).Take(Most)];
        if (all.Length == 0)
            return null;
        var sky = goal.Object;
        for (var o = sky; o != null; o = o.Parent)
            if (o.Get<Canvas>() != null)
                sky = o;
        var flight = sky.AddRect("Flight").Add<PrizeFlight>().Fill();
        (flight.Object.Add<Canvas>().Layer, flight.Object.Get<Canvas>()!.Order) = (DrawingLayers.UI, UIRoot.OrderOf(GUILayer.Splash));
        int spare = Most - all.Length;
        foreach (var (thing, from) in all)
        {
            int more = (int)Math.Min(thing.Amount - 1, (ulong)Math.Min(spare, CoinsOfOne - 1));
            if (VirtualCurrency.GetByAlias(thing.Id).IsEmpty)
                more = 0;
            spare -= more;
            for (int i = 0; i <= more; i++)
                flight.Send(thing, from, to ?? Purse.PlaceOf(world, thing.Id));
        }
        flight._hold = Purse.Hold(world);
        flight._lift = to == null ? purse!.Lift() : null;
        return flight;
    }

    /// <param name="to">Null for what is kept out of sight: it only rises, and is gone.</param>
    void Send(Thing thing, RectTransform from, RectTransform? to)
    {
        float size = Math.Min(from.Width, from.Height) * .7f;
        var art = Kit.Art(Object, thing.Picture, size);
        art.Shadow = null;
        art.At(.5f, .5f, 0, 0, size, size);
        var flyer = new Flyer(art, Middle(from), to, _flyers.Count % 2 == 0 ? Bow : -Bow / 2, SoundOf(thing.Id));
        _flyers.Add(flyer);
        Move(flyer, 0);
    }

    /// <summary>Each currency is known by its sound.</summary>
    static string SoundOf(string id)
    {
        var currency = VirtualCurrency.GetByAlias(id);
        return currency == VirtualCurrency.Chips ? Sounds.PrizeChips
            : currency == VirtualCurrency.Gold ? Sounds.PrizeGold
            : currency == VirtualCurrency.Stardust ? Sounds.PrizeStardust
            : currency == VirtualCurrency.MovieTicket || currency == VirtualCurrency.TournamentTickets ? Sounds.PrizeTickets
            : Sounds.ThingPlaced;
    }

    Vector2 Middle(RectTransform place)
    {
        var corners = place.WorldCorners;
        return Rect.TryToLocal((corners[0] + corners[2]) / 2, out var middle) ? middle : Vector2.Zero;
    }

    protected override void OnUpdate()
    {
        _time += World.Clock.Delta;
        float between = _flyers.Count > 1 ? StartTime / (_flyers.Count - 1) : 0;
        bool flies = false;
        foreach (var (i, flyer) in _flyers.Index())
        {
            if (flyer.To?.Object.ActiveInHierarchy == false)
            {
                Object.Destroy();
                return;
            }
            float share = Math.Clamp((_time - i * between) / FlightTime, 0, 1);
            Move(flyer, Eases.InOutQuad(share));
            flyer.Art.Object.Active = share < 1;
            flies |= share < 1;
            if (share < 1 || !_heard.Add(flyer.Sound))
                continue;
            World.PlayFx(flyer.Sound);
            if (_heard.Count == 1)
                _hold?.Dispose();
        }
        if (!flies)
            Object.Destroy();
    }

    void Move(Flyer flyer, float share)
    {
        if (flyer.To == null)
        {
            flyer.Art.Rect.AnchoredPosition = flyer.From + new Vector2(0, flyer.Art.Rect.Height * share);
            flyer.Art.Opacity = 1 - share;
            return;
        }
        // The goal may move: with its window, or when the screen gets another shape.
        var to = Middle(flyer.To);
        var way = to - flyer.From;
        var top = Vector2.Clamp(flyer.From + way / 2 + new Vector2(-way.Y, way.X) * flyer.Bow * 2, Rect.Min, Rect.Max);
        float rest = 1 - share,
            end = flyer.To.Height * EndSize / flyer.Art.Rect.Height,
            size = 1 + (end - 1) * share;
        flyer.Art.Rect.AnchoredPosition = rest * rest * flyer.From + 2 * rest * share * top + share * share * to;
        flyer.Art.Rect.LocalScale = new Vector3(size, size, 1);
        flyer.Art.Opacity = Math.Clamp((1 - share) * 12, 0, 1);
    }

    protected override void OnDestroy()
    {
        _hold?.Dispose();
        _lift?.Dispose();
    }

    sealed record Flyer(Art Art, Vector2 From, RectTransform? To, float Bow, string Sound);
}
