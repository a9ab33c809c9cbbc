/*
 * Runs a small server on this machine and sends it requests through the world's Http. Serve
 * answers beside the test, while Ask steps the world until the result has come. A refusal is an
 * answer with a status and no error; a failure has status 0 and an error.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public sealed class HttpTests : IDisposable
{
    readonly World _world = new();
    readonly HttpListener _server = new();
    readonly string _address;

    public HttpTests()
    {
        // Port 0 lets the system choose a free port. The listener must be closed again before the
        // server can take that port.
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            _address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        _server.Prefixes.Add(_address);
        _server.Start();
        // Isn't awaited, since it runs as long as the server does. It must follow Start, or its
        // loop would end at once.
        _ = Serve();
    }

    public void Dispose()
    {
        _world.Dispose();
        _server.Close();
    }

    /// <summary>Gives back what it gets, knows no "missing", and never answers "slow".</summary>
    async Task Serve()
    {
        while (_server.IsListening)
        {
            var call = await _server.GetContextAsync();
            string path = call.Request.Url!.AbsolutePath;
            // The request stays open, so the caller runs into its time limit.
            if (path == "/slow")
                continue;
            call.Response.StatusCode = path == "/missing" ? 404 : 200;
            using var body = new StreamReader(call.Request.InputStream);
            string answer = $"{call.Request.HttpMethod} {call.Request.Headers["X-Kind"]} {await body.ReadToEndAsync()}";
            call.Response.Close(Encoding.UTF8.GetBytes(answer), willBlock: false);
        }
    }

    /// <summary>Awaits an answer as the game does, and lets frames pass until it is there.</summary>
    HttpResult Ask(Func<Http, Task<HttpResult>> ask)
    {
        HttpResult? result = null;
        _world.Do(async () =>
        {
            result = await ask(_world.Http);
            // The world must be the current one again after the await, wherever the answer came
            // in.
            Assert.Same(_world, World.Current);
        });
        // Gives up after 30,000 rounds of at least about a millisecond, which is half a minute or
        // more.
        for (int i = 0; i < 30_000 && result == null; i++)
        {
            Thread.Sleep(1);
            _world.Step(.001);
        }
        return result ?? throw new TimeoutException("The answer never came.");
    }

    [Fact]
    public void Answers_refusals_and_failures_are_told_apart()
    {
        var headers = new Dictionary<string, string> { ["X-Kind"] = "log" };
        var post = Ask(http => http.Post(_address, "text"u8.ToArray(), headers));
        Assert.Equal((true, 200, "POST log text"), (post.Ok, post.Status, post.Text));
        var missing = Ask(http => http.Get(_address + "missing"));
        Assert.Equal((false, 404, null), (missing.Ok, missing.Status, missing.Error));
        // In order: no answer in time, a port where no server is expected, a scheme that isn't
        // HTTP, and no address.
        foreach (string address in new[] { _address + "slow", "http://127.0.0.1:1/", "file:///etc/passwd", "" })
        {
            var failed = Ask(http => http.Get(address, TimeSpan.FromSeconds(.3)));
            Assert.Equal((false, 0), (failed.Ok, failed.Status));
            Assert.NotNull(failed.Error);
        }
    }
}
