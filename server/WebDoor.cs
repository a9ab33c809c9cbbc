using System.Net.Http.Headers;
using System.Net.WebSockets;
using Mercavia.Services;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Server.Kestrel.Https;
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
    CancellationToken hangUp
)
{
    public WebApplication Build()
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
                if (certificate != null)
                    listen.UseHttps(new TlsHandshakeCallbackOptions { OnConnection = _ => new(certificate.Options) });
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
                    : presence.Greet() ? 0
                    : StatusCodes.Status503ServiceUnavailable;
                if (refusal == 0)
                    return next(context);
                context.Response.StatusCode = refusal;
                return Task.CompletedTask;
            }
        );
        app.MapGet(ServerNote.Path, context => context.Response.WriteAsync(id));
        app.MapPost(HttpConnection.Path + "{operation}", Answer);
        app.UseWebSockets(new WebSocketOptions { KeepAliveInterval = TimeSpan.FromSeconds(2), KeepAliveTimeout = TimeSpan.FromSeconds(5) });
        MapSocket(RoomHost.Path, (socket, player, _) => rooms.Serve(socket, player, hangUp));
        MapSocket(RoomHost.VoicePath, (socket, player, query) => rooms.ServeVoice(socket, player, query["key"].ToString(), hangUp));
        return app;

        void MapSocket(string path, Func<WebSocket, string, IQueryCollection, Task> serve) => app.MapGet(path, async context =>
            {
                if (!context.WebSockets.IsWebSocketRequest || await FindPlayer(context) is not { } player)
                {
                    context.Response.StatusCode = StatusCodes.Status401Unauthorized;
                    return;
                }
                using var socket = await context.WebSockets.AcceptWebSocketAsync();
                await serve(socket, player, context.Request.Query);
            });
    }

    async Task Answer(HttpContext context)
    {
        using var reader = new StreamReader(context.Request.Body);
        var body = await reader.ReadToEndAsync(context.RequestAborted);
        var message = new BackendMessage(
            (string)context.Request.RouteValues["operation"]!,
            body,
            Ticket(context),
            context.Request.Headers[HttpConnection.RequestId].FirstOrDefault(),
            context.Connection.RemoteIpAddress,
            context.Request.Headers[HttpConnection.Region].FirstOrDefault()
        );
        string reply;
        try
        {
            reply = await threads.Do(() => backend.Handle(message), () => BackendService.Unavailable);
        }
        catch (ElsewhereException e)
        {
            context.Response.StatusCode = StatusCodes.Status307TemporaryRedirect;
            context.Response.Headers.Location = $"{new Uri(e.Server, HttpConnection.Path + message.Operation)}";
            return;
        }
        context.Response.ContentType = "application/json";
        await context.Response.WriteAsync(reply, context.RequestAborted);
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

    static string? Ticket(HttpContext context) =>
        AuthenticationHeaderValue.TryParse(context.Request.Headers.Authorization, out var header) && header.Scheme == "Bearer"
            ? header.Parameter
            : null;
}
