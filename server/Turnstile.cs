using System.Net;
using System.Threading.RateLimiting;
using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>Gives everybody his share of the server, and notes who wants more. The server's own machine has no limits by address.</summary>
sealed class Turnstile(LimitWatch limits) : IDisposable
{
    // New limits make new counters. Those that nobody needs any more go by themselves.
    readonly PartitionedRateLimiter<Share> _shares = PartitionedRateLimiter.Create<Share, Share>(share =>
        share.Who == null
            ? RateLimitPartition.GetNoLimiter(share)
            : RateLimitPartition.GetConcurrencyLimiter(share, share => new ConcurrencyLimiterOptions
            {
                PermitLimit = share.AtOnce,
                QueueLimit = share.Waiting,
                // Who greets again and again only holds up himself.
                QueueProcessingOrder = share.Limit == nameof(Greet) ? QueueProcessingOrder.NewestFirst : QueueProcessingOrder.OldestFirst,
            })
    );

    /// <summary>
    /// Encrypted lines that begin at the same time from one address. Each takes some milliseconds of a processor, and all that begin at once hold up
    /// everybody.
    /// </summary>
    const int GreetingsAtOnce = 50;

    /// <summary>Requests of one player, or of all strangers at an address, in a second and at once, whatever they ask for.</summary>
    const int RequestsPerSecond = 400,
        MostRequests = 4000;

    readonly PartitionedRateLimiter<string?> _paces = PartitionedRateLimiter.Create<string?, string>(who =>
        who == null
            ? RateLimitPartition.GetNoLimiter("")
            : RateLimitPartition.GetTokenBucketLimiter(who, _ => new TokenBucketRateLimiterOptions
            {
                TokenLimit = MostRequests,
                TokensPerPeriod = RequestsPerSecond / 10,
                ReplenishmentPeriod = TimeSpan.FromSeconds(.1),
            })
    );

    /// <summary>Waits until whoever has this address may begin an encrypted line. Let it go as soon as it has begun.</summary>
    public ValueTask<RateLimitLease> Greet(IPAddress? address, CancellationToken cancel) =>
        _shares.AcquireAsync(new(nameof(Greet), AddressName.Of(address), GreetingsAtOnce, limits.Now.LinesPerAddress), 1, cancel);

    /// <summary>False when so many requests come that they aren't even worth an answer.</summary>
    /// <param name="player">Null when nobody knows him yet: then his address counts.</param>
    public bool MayAsk(string? player, IPAddress? address)
    {
        string? who = player ?? AddressName.Of(address);
        bool isFew = _paces.AttemptAcquire(who).IsAcquired;
        if (!isFew)
            limits.Note(nameof(ServerLimits.CallsWaiting), who!);
        return isFew;
    }

    /// <summary>A line of whoever has this address. It's refused at once when there are too many.</summary>
    public RateLimitLease TakeLine(IPAddress? address) =>
        Take(nameof(ServerLimits.LinesPerAddress), AddressName.Of(address), limits.Now.LinesPerAddress);

    /// <summary>A line on which a player sits at tables, or speaks.</summary>
    public RateLimitLease TakeSeat(string player) => Take(nameof(ServerLimits.LinesPerPlayer), player, limits.Now.LinesPerPlayer);

    RateLimitLease Take(string limit, string? who, int most)
    {
        var lease = _shares.AttemptAcquire(new(limit, who, most));
        if (!lease.IsAcquired)
            limits.Note(limit, who!);
        return lease;
    }

    /// <summary>Somebody comes neither from this machine nor by the proxy. If that was the proxy, the operator reads its right address.</summary>
    public void TurnAway(string address) => limits.Note("--proxy", address);

    /// <summary>Waits until it's the caller's turn to be answered. It's refused when too many of his requests wait already.</summary>
    /// <param name="player">Null when nobody knows him yet: then his address counts.</param>
    public async ValueTask<RateLimitLease> TakeTurn(string? player, IPAddress? address, CancellationToken cancel)
    {
        var (who, now) = (player ?? AddressName.Of(address), limits.Now);
        // Behind one address many may want to sign in.
        int waiting = player == null ? now.LinesPerAddress : now.CallsWaiting;
        var lease = await _shares.AcquireAsync(new(nameof(ServerLimits.CallsAtOnce), who, now.CallsAtOnce, waiting), 1, cancel);
        if (!lease.IsAcquired)
            limits.Note(nameof(ServerLimits.CallsWaiting), who!);
        return lease;
    }

    public void Dispose()
    {
        _shares.Dispose();
        _paces.Dispose();
    }

    /// <param name="Who">Null for somebody without a limit.</param>
    readonly record struct Share(string Limit, string? Who, int AtOnce, int Waiting = 0);
}
