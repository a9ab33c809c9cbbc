using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>
/// The channel of all coded messages between the clients of a room. A match without a network has a room in memory, where this client is
/// alone.
/// </summary>
public sealed class GameplayMessaging : IDisposable
{
    readonly RoomClient _client;
    readonly Log _log;

    public GameplayMessaging(RoomClient client, Log log)
    {
        _client = client;
        _log = log;
        client.EventReceived += OnEvent;
    }

    /// <summary>
    /// Every message. Those that are sent to all come in one order to all. A listener that fails keeps nobody else from hearing.
    /// </summary>
    public event Action<GameplayEventData>? EventReceived;

    /// <inheritdoc cref="RoomClient.RequestLog"/>
    public event Action<MatchLog>? LogReceived
    {
        add => _client.LogReceived += value;
        remove => _client.LogReceived -= value;
    }

    /// <summary>When the service got what is being told, or was told last; see <see cref="GameplayEventData"/>.</summary>
    public long Time { get; private set; }

    public bool IsMasterClient => _client.Room is { IsMaster: true };

    public bool IsLocalPlayer(string id) =>
        int.TryParse(id, CultureInfo.InvariantCulture, out int number) && _client.Room?.OwnNumber == number;

    /// <summary>False when it couldn't be sent: the client is in no room.</summary>
    /// <param name="content">Nothing, or what <see cref="PhotonSerializer.Serialize"/> gives.</param>
    /// <param name="keep">Whether those get it too who come in later.</param>
    public bool SendEvent(MessageCode code, object? content, EventReceivers receivers, bool keep = false) =>
        _client.SendEvent((byte)code, content, receivers, keep);

    /// <inheritdoc cref="RoomClient.RequestLog"/>
    public bool RequestLog() => _client.RequestLog();

    /// <summary>Listens to one kind of message.</summary>
    public IDisposable Observe(MessageCode code, Action<GameplayEventData> handler)
    {
        void Filter(GameplayEventData message)
        {
            if (message.Code == code)
                handler(message);
        }
        EventReceived += Filter;
        return Disposable.Create(() => EventReceived -= Filter);
    }

    /// <summary>Listens to the senders and contents of one kind of message. What can't be read is logged and dropped.</summary>
    public IDisposable Observe<T>(MessageCode code, Action<string, T> handler) => Observe(code, message =>
        {
            if (message.TryRead(out T? content))
                handler(message.SenderID, content);
            else
                _log.Error($"Can't read {code} from {message.SenderID}");
        });

    /// <summary>A match is over: nobody listens any more. Whoever comes later hears what comes later.</summary>
    public void Release() => EventReceived = null;

    public void Dispose() => _client.EventReceived -= OnEvent;

    void OnEvent(RoomEvent sent)
    {
        string sender = sent.Sender.ToString(CultureInfo.InvariantCulture);
        var message = new GameplayEventData(sender, (MessageCode)sent.Code, sent.Content, sent.Time, sent.Place, sent.Seen, sent.Chance);
        Time = sent.Time;
        foreach (var handler in Delegate.EnumerateInvocationList(EventReceived))
            try
            {
                handler(message);
            }
            catch (Exception e)
            {
                _log.Exception(e);
            }
    }
}
