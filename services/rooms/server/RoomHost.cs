using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>The realtime service for clients that come over a network.</summary>
/// <param name="time">By whose clock decisions are stamped and seats expire; null for the machine's.</param>
/// <param name="counsel">Null for none: everybody is believed.</param>
/// <param name="limits">Null for those that a server has by itself.</param>
/// <param name="regions">Whose rooms are here; null for all. Other servers have the others'.</param>
public sealed class RoomHost(
    TimeProvider? time = null,
    RoomCounsel? counsel = null,
    LimitWatch? limits = null,
    IReadOnlyCollection<string>? regions = null
) : IDisposable
{
    public const string Path = "rooms";
    public const string VoicePath = "voice";

    /// <summary>In bytes. A player's own map is the longest thing that a client ever says.</summary>
    const int MaxMessageLength = 512 << 10;

    static readonly TimeSpan Glance = TimeSpan.FromSeconds(10);

    readonly RoomServer _server = new(time ?? TimeProvider.System, null, counsel, regions, limits);
    readonly ConcurrentDictionary<string, RoomPeer> _speakers = new();
    Timer? _timer;

    /// <inheritdoc cref="RoomServer.MatchClosed"/>
    public event Action<NotedMatch, MatchLog>? MatchClosed
    {
        add => _server.MatchClosed += value;
        remove => _server.MatchClosed -= value;
    }

    /// <inheritdoc cref="RoomServer.Failed"/>
    public event Action<string>? Failed
    {
        add => _server.Failed += value;
        remove => _server.Failed -= value;
    }

    /// <summary>For whatever else waits for players.</summary>
    public Backlog Backlog { get; } = new(limits ?? new LimitWatch());

    /// <summary>Begins to do what falls due as time goes by.</summary>
    public void Start() => _timer ??= new Timer(_ => _server.Update(), null, 50, 50);

    /// <summary>Says nothing more to anybody, and hands over all rooms, for <see cref="TakeUp"/> in the next process.</summary>
    /// <param name="look">Tells one board from another, by the log of its match.</param>
    public IReadOnlyList<(string Region, string Room)> Close(Func<MatchLog, int> look) =>
        [.. _server.Close().AsParallel().Select(room => (room.Region, (room with { Board = Look(room, look) }).Write()))];

    /// <summary>
    /// Takes up rooms of an earlier process, and tells which matches go on there. Those that the rules of this version would have led elsewhere are
    /// left out. Call it before <see cref="Start"/>.
    /// </summary>
    public IReadOnlyList<string> TakeUp(IReadOnlyList<string> rooms, Func<MatchLog, int> look)
    {
        var saved = rooms.AsParallel().Select(Read).OfType<SavedRoom>().Where(room => room.Board == Look(room, look)).ToList();
        saved.ForEach(_server.TakeUp);
        return [.. saved.Select(room => room.Match?.Id).OfType<string>()];
    }

    static int Look(SavedRoom room, Func<MatchLog, int> look) => room.Match == null ? 0 : look(new MatchLog(room.Name, room.Log));

    static SavedRoom? Read(string room)
    {
        try
        {
            return SavedRoom.Read(room);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <inheritdoc cref="RoomServer.FindNoted"/>
    public NotedMatch? FindNoted(string userId) => _server.FindNoted(userId);

    /// <inheritdoc cref="RoomServer.FindMatch(string, string)"/>
    public (NotedMatch Match, MatchLog Log)? FindMatch(string userId, string id) => _server.FindMatch(userId, id);

    /// <inheritdoc cref="RoomServer.EndMatch"/>
    public void EndMatch(string id) => _server.EndMatch(id);

    /// <summary>For players who live in this process: see <see cref="RoomMember"/>.</summary>
    public ResidentRooms Inside => new(_server);

    /// <inheritdoc cref="RoomServer.Online"/>
    public int Online => _server.Online;

    /// <inheritdoc cref="RoomServer.Matches"/>
    public int Matches => _server.Matches;

    /// <summary>Who is connected, and since when. A game that only looks whether a table is still there is gone in a moment, and sits elsewhere.</summary>
    public IReadOnlyDictionary<string, DateTime> Users =>
        _speakers
            .Values.Where(peer => peer.Shard != null && (peer.Room != null || DateTime.UtcNow >= peer.Since + Glance))
            .GroupBy(peer => peer.UserId)
            .ToDictionary(user => user.Key, user => user.Max(peer => peer.Since));

    /// <summary>Hears who is connected to the servers of other regions. Nobody sits at tables in two: who has gone there is cut off here.</summary>
    public void HearOfOthers(IReadOnlyDictionary<string, DateTime> users)
    {
        _server.Others = users;
        foreach (var peer in _speakers.Values.Where(peer => users.TryGetValue(peer.UserId, out var since) && peer.Since < since))
            peer.Cut();
    }

    /// <summary>Cuts off who isn't let in any more, but not from a match that goes on.</summary>
    public void SendAway(IReadOnlyCollection<string> users)
    {
        foreach (var peer in _speakers.Values)
            if (users.Contains(peer.UserId) && peer.Room?.Match is not { Noted.IsOver: false })
                peer.Cut();
    }

    /// <summary>Serves one client until its line is dead.</summary>
    /// <param name="userId">Who the client has proved to be.</param>
    public async Task Serve(WebSocket socket, string userId, CancellationToken cancel)
    {
        var line = new RoomLine(socket, MaxMessageLength, bytes => Backlog.Add(userId, bytes));
        // All others in a room may make a game answer them.
        var allowance = new Allowance(perSecond: 200);
        var (isOut, hasHungUp) = (false, false);
        var voiceKey = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        var peer = _server.Connect(letter => line.Send(letter.Bytes), line.HangUp, voiceKey);
        _speakers[voiceKey] = peer;
        try
        {
            async ValueTask Hear(RoomMessage message, int length)
            {
                isOut |= message is EnterRegion enter && enter.UserId != userId || !allowance.Take(length);
                if (isOut)
                    line.HangUp();
                else
                    await _server.Hear(peer, message).ConfigureAwait(false);
            }
            hasHungUp = await line.Run(Hear, cancel).ConfigureAwait(false);
        }
        finally
        {
            _speakers.TryRemove(voiceKey, out _);
            _server.Disconnect(peer, hasHungUp);
        }
    }

    /// <summary>Serves the voice of a client that has a line already, until one of the two is dead.</summary>
    /// <param name="key">What that line was told.</param>
    public async Task ServeVoice(WebSocket socket, string userId, string key, CancellationToken cancel)
    {
        if (!_speakers.TryGetValue(key, out var peer) || peer.UserId != userId || peer.Voice != null)
            return;
        var line = new VoiceLine(socket);
        var allowance = Allowance.OfSpeech();
        peer.Voice = voice => line.Send(voice.Sender, voice.Frame);
        try
        {
            bool Take(int group, byte[] sound)
            {
                _server.Receive(peer, new SendVoice((byte)group, sound));
                return allowance.Take(sound.Length) && _speakers.ContainsKey(key);
            }
            await line.Run(Take, cancel).ConfigureAwait(false);
        }
        finally
        {
            peer.Voice = null;
        }
    }

    public void Dispose() => _timer?.Dispose();
}
