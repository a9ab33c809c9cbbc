using System.Net;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Mercavia.Services;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Server.Kestrel.Https;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Logging;

namespace Mercavia.Server;

/// <summary>The web server around the services: it carries texts in and out and knows nothing of their meaning.</summary>
sealed class ServerHost(ServerOptions options)
{
    readonly string _id = Guid.NewGuid().ToString("N");
    readonly Presence _presence = new(options.Linger);

    /// <exception cref="IOException">The store or the address is taken or out of reach.</exception>
    public async Task Run()
    {
        using var log = options.Linger == null ? Console.Out : File.CreateText(Path.Combine(options.Folder, "server.log"));
        void Log(string line)
        {
            lock (log)
                try
                {
                    log.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss} {line}");
                    log.Flush();
                }
                catch (IOException)
                {
                    // A full disk must not keep anybody from being answered.
                }
        }

        // Requests hold a thread while the store works, and the pool would add threads one by one.
        ThreadPool.SetMinThreads(64, 64);
        var referees = new Referees(Log);
        BackendService? accounts = null;
        var dressCode = new DressCode((player, pieces) => accounts!.MayWear(player, pieces));
        using var rooms = new RoomHost(
            options.Pace == 1 ? null : new FastTime(options.Pace),
            referees.FindPlayers,
            match => accounts!.IsPaid(match),
            dressCode.Allows
        );
        var matches = new Matches($"{Environment.MachineName} {options.Folder}", rooms, referees);
        using var backend = accounts = new BackendService(
            options.Store ?? Path.Combine(options.Folder, ServerNote.Store),
            log: Log,
            matches: matches,
            calendar: new GameCalendar(options.CalendarPace)
        );
        backend.CloseAllMatches();
        using var ending = new CancellationTokenSource();
        // Not on the thread that has to look after all rooms.
        rooms.MatchClosed += (match, played) => _ = Task.Run(() => Settle(match, played));
        rooms.Start();
        backend.Residents.TakeAllHome();
        using var visits = new Visits(options.Residents, rooms.Inside, backend.Residents, Log);
        visits.Start(options.Pace);
        var due = DoDueWork(backend, ending.Token);
        await using var app = Build(backend, rooms);
        try
        {
            await app.StartAsync();
        }
        catch (SocketException e)
        {
            throw new IOException($"{options.Address} can't be listened at: {e.Message}.", e);
        }
        var address = new Uri(app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
        Log($"Serving {address} from {options.Folder}, process {Environment.ProcessId}");
        try
        {
            var ip = options.Address.Address;
            var near =
                ip.Equals(IPAddress.Any) ? IPAddress.Loopback
                : ip.Equals(IPAddress.IPv6Any) ? IPAddress.IPv6Loopback
                : ip;
            try
            {
                new ServerNote(new Uri($"{address.Scheme}://{new IPEndPoint(near, address.Port)}"), _id, Environment.ProcessId).Write(
                    options.Folder
                );
            }
            catch (IOException e) when (options.Linger == null)
            {
                Log($"Games of this machine won't find the server by themselves: {e.Message}");
            }
            var stopping = app.Lifetime.ApplicationStopping;
            var end =
                options.Linger == null
                    ? Task.Delay(Timeout.Infinite, stopping)
                    : _presence.WaitForEnd(() => rooms.IsAnythingAtStake, stopping);
            await end.ContinueWith(_ => { }, TaskScheduler.Default);
        }
        finally
        {
            ServerNote.Delete(options.Folder);
        }
        await app.StopAsync();
        ending.Cancel();
        await due;
        Log("Ended");

        // Nobody else knows who has won: while the store is out of reach, it has to wait.
        async Task Settle(NotedMatch match, MatchLog played)
        {
            while (!ending.IsCancellationRequested)
                try
                {
                    backend.CloseMatch(match.Id, () => referees.Judge(played));
                    return;
                }
                catch (Exception e)
                {
                    Log($"The match in {match.Room} can't be settled yet: {e}");
                    await Task.Delay(TimeSpan.FromSeconds(30), ending.Token).ContinueWith(_ => { }, TaskScheduler.Default);
                }
        }
    }

    static async Task DoDueWork(BackendService backend, CancellationToken end)
    {
        while (!end.IsCancellationRequested)
        {
            backend.RunDueWork();
            await Task.Delay(TimeSpan.FromSeconds(1), end).ContinueWith(_ => { }, TaskScheduler.Default);
        }
    }

    WebApplication Build(BackendService backend, RoomHost rooms)
    {
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { ContentRootPath = AppContext.BaseDirectory });
        builder.Logging.ClearProviders();
        builder.WebHost.UseKestrelHttpsConfiguration();
        // Thousands of lines carry short messages: each goes out on the thread that brought it.
        builder.WebHost.UseSockets(sockets =>
        {
            sockets.UnsafePreferInlineScheduling = true;
            sockets.WaitForDataBeforeAllocatingBuffer = false;
        });
        builder.WebHost.ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = 4 * BackendService.MaxRequestLength; // bytes, up to four a character
            kestrel.Listen(options.Address, listen =>
            {
                if (options.Certificate != null)
                    listen.UseHttps(LoadCertificate(options.Certificate));
            });
        });
        var app = builder.Build();
        if (options.Proxy != null)
            app.UseForwardedHeaders(
                new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor, KnownProxies = { options.Proxy } }
            );
        app.Use(
            (context, next) =>
            {
                // Browsers name the page that calls. No page has any business here, least of all on the player's own machine.
                var refusal =
                    context.Request.Headers.ContainsKey("Origin") ? StatusCodes.Status403Forbidden
                    : _presence.Greet() ? 0
                    : StatusCodes.Status503ServiceUnavailable;
                if (refusal == 0)
                    return next(context);
                context.Response.StatusCode = refusal;
                return Task.CompletedTask;
            }
        );
        app.MapGet(ServerNote.Path, context => context.Response.WriteAsync(_id));
        app.MapPost(HttpConnection.Path + "{operation}", async context =>
        {
            using var reader = new StreamReader(context.Request.Body);
            var body = await reader.ReadToEndAsync(context.RequestAborted);
            var reply = backend.Handle(
                new(
                    (string)context.Request.RouteValues["operation"]!,
                    body,
                    Ticket(context),
                    context.Request.Headers[HttpConnection.RequestId].FirstOrDefault(),
                    context.Connection.RemoteIpAddress
                )
            );
            context.Response.ContentType = "application/json";
            await context.Response.WriteAsync(reply, context.RequestAborted);
        });
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.FromSeconds(2), KeepAliveTimeout = TimeSpan.FromSeconds(5) });
        var stopping = app.Lifetime.ApplicationStopping;
        MapSocket(RoomHost.Path, (socket, player, _) => rooms.Serve(socket, player, stopping));
        MapSocket(RoomHost.VoicePath, (socket, player, query) => rooms.ServeVoice(socket, player, query["key"].ToString(), stopping));
        return app;

        void MapSocket(string path, Func<WebSocket, string, IQueryCollection, Task> serve) => app.MapGet(path, async context =>
            {
                if (
                    !context.WebSockets.IsWebSocketRequest
                    || Ticket(context) is not { } ticket
                    || backend.FindPlayer(ticket) is not { } player
                )
                {
                    context.Response.StatusCode = StatusCodes.Status401Unauthorized;
                    return;
                }
                using var socket = await context.WebSockets.AcceptWebSocketAsync();
                await serve(socket, player, context.Request.Query);
            });
    }

    /// <exception cref="IOException">The file holds no certificate with a key.</exception>
    static HttpsConnectionAdapterOptions LoadCertificate(string path)
    {
        try
        {
            using var read = X509Certificate2.CreateFromPemFile(path);
            var chain = new X509Certificate2Collection();
            chain.ImportFromPemFile(path);
            // Some systems only serve keys that came this way.
            var certificate = X509CertificateLoader.LoadPkcs12(read.Export(X509ContentType.Pfx), null);
            return new HttpsConnectionAdapterOptions { ServerCertificate = certificate, ServerCertificateChain = chain };
        }
        catch (CryptographicException e)
        {
            throw new IOException($"{path} can't be used: {e.Message}", e);
        }
    }

    static string? Ticket(HttpContext context) =>
        AuthenticationHeaderValue.TryParse(context.Request.Headers.Authorization, out var header) && header.Scheme == "Bearer"
            ? header.Parameter
            : null;
}
