using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Mercavia.Services;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting.Systemd;

namespace Mercavia.Server;

/// <summary>Runs the services, from the rooms that an earlier process has left to those that it leaves to the next one.</summary>
sealed class ServerHost(ServerOptions options)
{
    /// <summary>For which a server waits for the one before it to end.</summary>
    static readonly TimeSpan Succession = TimeSpan.FromSeconds(15);

    /// <summary>For which a server that should end waits for its store. Service managers end it by force some time.</summary>
    static readonly TimeSpan StoreLimit = TimeSpan.FromMinutes(4);

    static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.25);

    /// <summary>Bytes that the room of a match takes, with its log.</summary>
    const int RoomSize = 24_000;

    /// <summary>After which servers of different regions tell each other again who is there.</summary>
    static readonly TimeSpan Meeting = TimeSpan.FromSeconds(5);

    static readonly TimeSpan Minute = TimeSpan.FromMinutes(1);

    readonly string _id = Guid.NewGuid().ToString("N");
    readonly Presence _presence = new(options.Linger);

    DateTime _certificateToldOn;

    /// <summary>Tries what a start needs beside the store and the address, which a running server may have.</summary>
    /// <exception cref="IOException">Something is missing, or makes no sense.</exception>
    public void Check()
    {
        Operator.Read();
        _ = options.Certificate == null ? null : new Certificate(options.Certificate);
        new Referees(_ => { }).GetReady();
    }

    /// <exception cref="IOException">The store or the address is taken or out of reach, or the settings make no sense.</exception>
    public async Task Run()
    {
        using var log = new ServerLog(options.Linger == null ? null : Path.Combine(options.Folder, "server.log"));
        log.Write($"Mercavia {ServerProgram.Version}. The players are in {options.Place}");
        // A pool of few threads would add more only one by one, when many speak at once.
        ThreadPool.SetMinThreads(64, 64);
        var certificate = options.Certificate == null ? null : new Certificate(options.Certificate);
        var referees = new Referees(log.Write, isTimeReal: options.Pace == 1);
        // The game's own server has to be there at once, and follows nobody.
        if (options.Linger == null)
            referees.GetReady();
        var limits = new LimitWatch();
        using var threads = new StoreThreads();
        RoomHost? tables = null;
        using var backend = new BackendService(
            options.Store ?? options.Place,
            log: log.Write,
            matches: new Matches(() => tables!, referees),
            calendar: new GameCalendar(options.CalendarPace),
            limits: limits,
            regions: options.Regions,
            opensLater: true
        );
        using var readsAgain = new Operator(backend, certificate, log, options);
        var dressCode = new DressCode(backend.IsStrange, (player, pieces, names) =>
            threads.Do(() => backend.MayWear(player, pieces, names), () => true)
        );
        using var rooms = tables = new RoomHost(
            options.Pace == 1 ? backend.Time : new FastTime(TimeProvider.System, options.Pace, options.PacedSince),
            new RoomCounsel
            {
                Fits = version => version == MatchVersion.Current,
                FindPlayers = referees.FindPlayers,
                CountDecisions = played => Task.Run(() => referees.CountDecisions(played)),
                Begin = match => threads.Do(() => backend.Begin(match), () => null),
                FindFriends = (player, users) => threads.Do(() => backend.FindFriends(player, users), () => []),
                MaySay = dressCode.Allows,
            },
            limits,
            options.Regions
        );
        using var following = backend.Follow();
        bool isFollowing = false;
        for (var patience = Stopwatch.StartNew(); backend.TakeCharge() is { } taken; isFollowing = true)
        {
            if (patience.Elapsed > Succession)
                throw new IOException($"Another server on this database has the region {taken}. Each region has one: see --regions.");
            if (!isFollowing)
            {
                log.Write($"Waits {Succession.TotalSeconds} seconds for the server that has the region {taken} to end");
                TellManager();
            }
            Thread.Sleep(Pause);
        }
        if (!isFollowing)
            await AwaitAddress(TimeSpan.Zero);
        // A new version may change the store for good. Whatever can fail has been tried by now: the version before it could still go on.
        backend.Open();
        backend.TakeRooms(TakeUp, areAwaited: options.Linger != null);
        var payments = new Payments(backend, referees, threads, log.Write);
        rooms.MatchClosed += payments.Add;
        rooms.Failed += log.Write;
        rooms.Start();
        using var visits = new Visits(options.Residents, rooms.Inside, backend.Residents, log.Write);
        visits.Return();
        visits.Start(options.Pace);
        using var ending = new CancellationTokenSource();
        using var hangUp = new CancellationTokenSource();
        using var turnstile = new Turnstile(limits);
        await using var app = new WebDoor(options, certificate, _id, _presence, backend, rooms, threads, turnstile, hangUp.Token).Build();
        bool isOusted = false;
        using var reports = new ReportPost(backend, threads, log);
        var due = Task.WhenAll(DoDueWork(), MeetOthers(), reports.Run(ending.Token));
        using var report = new Timer(_ => Report(), null, Minute, Minute);
        following?.Dispose();
        if (isFollowing)
            await AwaitAddress(Succession);
        await app.StartAsync();
        // Not before: who is told to end while he still gets ready has no time to keep them again.
        while (!backend.KeepRooms([]) && !app.Lifetime.ApplicationStopping.IsCancellationRequested)
            await Task.Delay(Pause);
        try
        {
            Announce(app, log);
            WatchCertificate();
            TellManager();
            var stopping = app.Lifetime.ApplicationStopping;
            var end =
                options.Linger == null ? Task.Delay(Timeout.Infinite, stopping) : _presence.WaitForEnd(() => rooms.Online > 0, stopping);
            await end.ContinueWith(_ => { }, TaskScheduler.Default);
            if (!isOusted)
                await LeaveRooms();
        }
        finally
        {
            // Another server may have begun here since somebody deleted the folder.
            if (ServerNote.Read(options.Folder)?.Id == _id)
                ServerNote.Delete(options.Folder);
        }
        // Whoever is cut off comes back at once: by then the next server should be the one that listens.
        var stopped = app.StopAsync();
        await Task.WhenAny(stopped, Task.Delay(100));
        await hangUp.CancelAsync();
        await stopped;
        await ending.CancelAsync();
        await due;
        log.Write(isOusted ? "Ended: another server has taken over while the database was away" : "Ended");

        IReadOnlyList<string> TakeUp(IReadOnlyList<string> kept)
        {
            var running = rooms.TakeUp(kept, referees.Look);
            if (kept.Count > 0)
                log.Write($"Took up {kept.Count} rooms with {running.Count} matches");
            return running;
        }

        // People play on until the store is there, and has space for their rooms: without them the next server couldn't begin.
        async Task LeaveRooms()
        {
            var patience = Stopwatch.StartNew();
            // A database packs what repeats itself.
            string sample = Convert.ToBase64String(RandomNumberGenerator.GetBytes((rooms.Matches + 1) * RoomSize));
            bool HasSpace() => backend.KeepRooms([("", sample)]);
            for (bool isTold = false; !HasSpace() && patience.Elapsed < StoreLimit; isTold = true)
            {
                if (!isTold)
                    log.Write("Waits for the store before it ends");
                await Task.Delay(Pause);
            }
            var kept = rooms.Close(referees.Look);
            while (!backend.KeepRooms(kept))
            {
                if (patience.Elapsed > StoreLimit)
                {
                    log.Write($"The store stays away: {kept.Count} rooms are lost, and their stakes go back");
                    return;
                }
                await Task.Delay(Pause);
            }
            await Task.WhenAny(payments.Finish(), Task.Delay(Minute));
            log.Write($"Kept {kept.Count} rooms for the next server");
            await Task.Run(backend.GiveWay);
        }

        void WatchCertificate()
        {
            if (_certificateToldOn == DateTime.Today || certificate?.FindFault(DateTime.Now) is not { } fault)
                return;
            _certificateToldOn = DateTime.Today;
            log.Write(fault);
        }

        void Report()
        {
            WatchCertificate();
            rooms.SendAway(backend.Settings.ShutOut);
            if (rooms.Online > 0)
                log.Write($"Players: {rooms.Online}, bots: {visits.Away}, matches: {rooms.Matches}");
            if (limits.Describe() is { } met)
                log.Write($"Ran into limits: {met}");
        }

        async Task MeetOthers()
        {
            while (!backend.HasAllRegions && !ending.IsCancellationRequested)
            {
                if (await threads.Do(() => backend.MeetOthers(rooms.Users), () => null) is { } others)
                    rooms.HearOfOthers(others);
                await Task.Delay(Meeting, ending.Token).ContinueWith(_ => { }, TaskScheduler.Default);
            }
        }

        async Task DoDueWork()
        {
            while (!ending.IsCancellationRequested)
            {
                isOusted |= await threads.Do(
                    () =>
                    {
                        backend.RunDueWork();
                        return backend.TakeCharge() != null;
                    },
                    () => false
                );
                if (isOusted)
                    app.Lifetime.StopApplication();
                await Task.Delay(TimeSpan.FromSeconds(1), ending.Token).ContinueWith(_ => { }, TaskScheduler.Default);
            }
        }
    }

    /// <summary>Tells systemd, if that started the server, that it answers, or will as soon as the one before it ends.</summary>
    static void TellManager() => new SystemdNotifier().Notify(ServiceState.Ready);

    /// <summary>Returns when the address can be listened at. The server before this one still does so for a moment.</summary>
    /// <exception cref="IOException">It can't be in time.</exception>
    async Task AwaitAddress(TimeSpan limit)
    {
        for (var patience = Stopwatch.StartNew(); ; await Task.Delay(10))
            try
            {
                using var socket = new Socket(options.Address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
                socket.Bind(options.Address);
                return;
            }
            catch (SocketException e)
            {
                if (patience.Elapsed > limit)
                    throw new IOException($"{options.Address} can't be listened at: {e.Message}.", e);
            }
    }

    /// <summary>Tells the games of this machine where the server is.</summary>
    void Announce(WebApplication app, ServerLog log)
    {
        var address = new Uri(app.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First());
        log.Write($"Serving {address} from {options.Folder}, process {Environment.ProcessId}");
        var ip = options.Address.Address;
        var near =
            ip.Equals(IPAddress.Any) ? IPAddress.Loopback
            : ip.Equals(IPAddress.IPv6Any) ? IPAddress.IPv6Loopback
            : ip;
        try
        {
            new ServerNote(
                new Uri($"{address.Scheme}://{new IPEndPoint(near, address.Port)}"),
                _id,
                Environment.ProcessId,
                MatchVersion.Current
            ).Write(options.Folder);
        }
        catch (IOException e) when (options.Linger == null)
        {
            log.Write($"Games of this machine won't find the server by themselves: {e.Message}");
        }
    }
}
