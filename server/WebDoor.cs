using System.Net;
using System.Net.Http.Headers;
using System.Net.WebSockets;
using System.Text;
using Mercavia.Services;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace Mercavia.Server;

/// <summary>The web server in front of the services: it carries texts in and out and knows nothing of their meaning.</summary>
/// <param name="id">As in <see cref="ServerNote"/>.</param>
/// <param name="hangUp">Ends all lines of players.</param>
sealed class WebDoor(
    ServerOptions options,
    Certificate? certificate,
    string id,
    Presence presence,
    BackendService backend,
    RoomHost rooms,
    StoreThreads threads,
    Turnstile turnstile,
    CancellationToken hangUp
)
{
    /// <summary>In bytes. Nobody who hasn't signed in yet has much to say.</summary>
    const int MaxFirstRequest = 16 << 10;

    /// <summary>In bytes. A game's heads take less than one thousand.</summary>
    const int LineBuffer = 16 << 10;

    const int PartLength = 4096;

    /// <summary>For a first word, and for all that an encrypted line needs to begin.</summary>
    static readonly TimeSpan GreetingLimit = TimeSpan.FromSeconds(5);

    /// <summary>For hearing a request, answering it and being heard. Games give up sooner.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    public WebApplication Build()
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.ClearProviders();
        builder.Services.AddRequestTimeouts(timeouts => timeouts.DefaultPolicy = new() { Timeout = Patience });
        builder.WebHost.UseKestrelHttpsConfiguration();
        builder.WebHost.UseSockets(static sockets => sockets.WaitForDataBeforeAllocatingBuffer = false);
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = MaxFirstRequest;
            // What has come and isn't read yet, or waits to be read, on each of thousands of lines.
            (kestrel.Limits.MaxRequestBufferSize, kestrel.Limits.MaxResponseBufferSize) = (LineBuffer, LineBuffer);
            (kestrel.Limits.MaxRequestHeadersTotalSize, kestrel.Limits.MaxRequestLineSize) = (LineBuffer / 2, LineBuffer / 4);
            kestrel.Listen(options.Address, listen =>
            {
                // One request at a time on each line.
                listen.Protocols = HttpProtocols.Http1;
                listen.Use(next =>
                    async line =>
                    {
                        var address = (line.RemoteEndPoint as IPEndPoint)?.Address;
                        // What comes past the proxy could be read on its way.
                        if (certificate == null && !IsProxy(address) && !IsOfThisMachine(line))
                        {
                            turnstile.TurnAway($"{address}");
                            return;
                        }
                        var guest = IsProxy(address) ? null : address;
                        using var place = turnstile.TakeLine(guest);
                        if (!place.IsAcquired)
                            return;
                        if (certificate == null)
                        {
                            await next(line);
                            return;
                        }
                        await Hear(line);
                        using var greeting = await turnstile.Greet(guest, line.ConnectionClosed);
                        line.Items[nameof(Turnstile.Greet)] = greeting;
                        if (greeting.IsAcquired)
                            await next(line);
                    }
                );
                if (certificate == null)
                    return;
                listen.UseHttps(
                    new TlsHandshakeCallbackOptions { OnConnection = _ => new(certificate.Options), HandshakeTimeout = GreetingLimit }
                );
                listen.Use(next =>
                    line =>
                    {
                        (line.Items[nameof(Turnstile.Greet)] as IDisposable)?.Dispose();
                        return next(line);
                    }
                );
            });
        });
        var app = builder.Build();
        if (options.Proxy is { } proxy)
            app.UseForwardedHeaders(new() { ForwardedHeaders = ForwardedHeaders.XForwardedFor, KnownProxies = { proxy } });
        app.Use(
            async (context, next) =>
            {
                var player = Ticket(context) is { } ticket ? backend.Recall(ticket) : null;
                if (!turnstile.MayAsk(player, context.Connection.RemoteIpAddress))
                {
                    context.Abort();
                    return;
                }
                // The proxy has many lines, and says whose each is.
                bool isForwarded = context.Request.Headers.ContainsKey(ForwardedHeadersDefaults.XOriginalForHeaderName);
                using var place = turnstile.TakeLine(isForwarded ? context.Connection.RemoteIpAddress : null);
                // Browsers name the page that calls. No page has any business here, least of all on the player's own machine.
                var refusal =
                    context.Request.Headers.ContainsKey("Origin") ? StatusCodes.Status403Forbidden
                    // Whatever the caller wrote before the proxy's word can make it unreadable.
                    : IsProxy(context.Connection.RemoteIpAddress)
                    && context.Request.Headers.ContainsKey(ForwardedHeadersDefaults.XForwardedForHeaderName)
                        ? StatusCodes.Status400BadRequest
                    : !presence.Greet() ? StatusCodes.Status503ServiceUnavailable
                    : place.IsAcquired ? 0
                    : StatusCodes.Status429TooManyRequests;
                if (refusal == 0)
                    await next(context);
                else
                    context.Response.StatusCode = refusal;
            }
        );
        app.UseRequestTimeouts();
        app.MapGet(ServerNote.Path, context => context.Response.WriteAsync(id));
        app.MapDelete(ServerNote.Path, _ =>
        {
            presence.TakeLeave();
            return Task.CompletedTask;
        });
        app.MapPost(HttpConnection.Path + "{operation}", Answer);
        app.Use(
            (context, next) =>
            {
                if (context.Features.Get<IHttpUpgradeFeature>() is { } upgrade)
                    context.Features.Set<IHttpUpgradeFeature>(new GuardedUpgrade(upgrade));
                return next(context);
            }
        );
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.FromSeconds(2), KeepAliveTimeout = TimeSpan.FromSeconds(5) });
        MapSocket(RoomHost.Path, (socket, player, _) => rooms.Serve(socket, player, hangUp));
        MapSocket(RoomHost.VoicePath, (socket, player, query) => rooms.ServeVoice(socket, player, query["key"].ToString(), hangUp));
        return app;

        void MapSocket(string path, Func<WebSocket, string, IQueryCollection, Task> serve) =>
            app.MapGet(path, async context =>
                {
                    using var seat = await Recognize(context) is { } caller ? turnstile.TakeSeat(caller) : null;
                    if (seat is { IsAcquired: false })
                        context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
                    else if (seat == null || !context.WebSockets.IsWebSocketRequest || await FindPlayer(context) is not { } player)
                        context.Response.StatusCode = StatusCodes.Status401Unauthorized;
                    else
                    {
                        using var socket = await context.WebSockets.AcceptWebSocketAsync();
                        await serve(socket, player, context.Request.Query);
                    }
                })
                .DisableRequestTimeout();
    }

    /// <summary>Waits for a first word, and leaves it there: who says nothing needs no turn.</summary>
    static async Task Hear(ConnectionContext line)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(line.ConnectionClosed);
        limit.CancelAfter(GreetingLimit);
        var word = await line.Transport.Input.ReadAsync(limit.Token);
        line.Transport.Input.AdvanceTo(word.Buffer.Start);
    }

    async Task Answer(HttpContext context)
    {
        if (await Recognize(context) is { } player)
            await AnswerPlayer(context, player);
        else
            await AnswerStranger(context);
    }

    /// <summary>All strangers of an address have the same turns. Who speaks or reads slowly keeps none of them waiting.</summary>
    async Task AnswerStranger(HttpContext context)
    {
        var address = context.Connection.RemoteIpAddress;
        string body = await Read(context);
        string? reply;
        using (var turn = await turnstile.TakeTurn(null, address, context.RequestAborted))
            reply = turn.IsAcquired ? await Handle(context, body) : TurnAway(context);
        await Send(context, AddressName.Of(address) ?? "", reply);
    }

    async Task AnswerPlayer(HttpContext context, string player)
    {
        using var turn = await turnstile.TakeTurn(player, context.Connection.RemoteIpAddress, context.RequestAborted);
        if (!turn.IsAcquired)
        {
            TurnAway(context);
            return;
        }
        const int Longest = 4 * BackendService.MaxRequestLength; // up to four bytes a character
        string? reply;
        using (var place = rooms.Backlog.Hold(player, Math.Min(context.Request.ContentLength ?? Longest, Longest)))
        {
            if (place == null)
            {
                TurnAway(context);
                return;
            }
            context.Features.Get<IHttpMaxRequestBodySizeFeature>()!.MaxRequestBodySize = Longest;
            reply = await Handle(context, await Read(context));
        }
        await Send(context, player, reply);
    }

    static string? TurnAway(HttpContext context)
    {
        context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
        return null;
    }

    /// <summary>Null when another server answers, as the caller then knows.</summary>
    async Task<string?> Handle(HttpContext context, string body)
    {
        var message = new BackendMessage(
            Operation(context),
            body,
            Ticket(context),
            context.Request.Headers[HttpConnection.RequestId].FirstOrDefault(),
            context.Connection.RemoteIpAddress,
            context.Request.Headers[HttpConnection.Region].FirstOrDefault()
        );
        try
        {
            return await threads.Do(() => backend.Handle(message), () => BackendService.Unavailable);
        }
        catch (ElsewhereException e)
        {
            context.Response.StatusCode = StatusCodes.Status307TemporaryRedirect;
            context.Response.Headers.Location = $"{new Uri(e.Server, HttpConnection.Path + message.Operation)}";
            return null;
        }
    }

    /// <summary>It may take long until it's read.</summary>
    /// <param name="who">Whose backlog it adds to.</param>
    /// <param name="reply">Null where the status says all.</param>
    async Task Send(HttpContext context, string who, string? reply)
    {
        if (reply == null)
            return;
        using var waiting = rooms.Backlog.Hold(who, 4L * reply.Length); // as a text, and on its way
        if (waiting == null)
        {
            context.Abort();
            return;
        }
        context.Response.ContentType = "application/json";
        await context.Response.WriteAsync(reply, context.RequestAborted);
    }

    static string Operation(HttpContext context) => (string)context.Request.RouteValues["operation"]!;

    /// <summary>Of a request that is too long only as much as shows that.</summary>
    static async Task<string> Read(HttpContext context)
    {
        using var reader = new StreamReader(context.Request.Body);
        var text = new StringBuilder();
        var part = new char[PartLength];
        int count;
        while (text.Length <= BackendService.MaxRequestLength && (count = await reader.ReadAsync(part, context.RequestAborted)) > 0)
            text.Append(part, 0, count);
        return text.ToString();
    }

    /// <summary>Who seems to call. The store is asked only about tickets that are new here.</summary>
    async Task<string?> Recognize(HttpContext context)
    {
        if (Ticket(context) is not { } ticket)
            return null;
        if (backend.Recall(ticket) is { } player)
            return player;
        using var turn = await turnstile.TakeTurn(null, context.Connection.RemoteIpAddress, context.RequestAborted);
        return turn.IsAcquired ? await FindPlayer(context) : null;
    }

    async Task<string?> FindPlayer(HttpContext context)
    {
        try
        {
            return Ticket(context) is { } ticket ? await threads.Do(() => backend.FindPlayer(ticket), () => null) : null;
        }
        catch (IOException)
        {
            return null;
        }
    }

    bool IsProxy(IPAddress? address) => options.Proxy != null && address?.MapToIPv6().Equals(options.Proxy.MapToIPv6()) == true;

    /// <summary>Also by the address that it has in the network.</summary>
    static bool IsOfThisMachine(ConnectionContext line) =>
        line.RemoteEndPoint is IPEndPoint { Address: var address }
        && (IPAddress.IsLoopback(address) || address.Equals((line.LocalEndPoint as IPEndPoint)?.Address));

    /// <summary>Whatever is sent there goes past the limits for messages as long as none is complete.</summary>
    sealed class GuardedUpgrade(IHttpUpgradeFeature upgrade) : IHttpUpgradeFeature
    {
        public bool IsUpgradableRequest => upgrade.IsUpgradableRequest;

        public async Task<Stream> UpgradeAsync() => new FrameGuard(await upgrade.UpgradeAsync());
    }

    static string? Ticket(HttpContext context) =>
        AuthenticationHeaderValue.TryParse(context.Request.Headers.Authorization, out var header) && header.Scheme == "Bearer"
            ? header.Parameter
            : null;
}
