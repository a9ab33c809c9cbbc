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
    /// <summary>Answers that can be given at once, and a second. A long one counts for several.</summary>
    const double MostAnswers = 50,
        AnswersPerSecond = 10;

    readonly RoomClient _client;
    readonly Log _log;
    double _answersLeft = MostAnswers;
    long _answeredAt;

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

    /// <summary>
    /// Says what somebody else has given cause for. Who has too much cause says nothing, and gets false: whoever says too much loses his line.
    /// </summary>
    public bool Answer(MessageCode code, object? content, EventReceivers receivers = EventReceivers.Others)
    {
        _answersLeft = Math.Min(MostAnswers, _answersLeft + (Time - _answeredAt) * AnswersPerSecond / 1000);
        _answeredAt = Time;
        if (_answersLeft < 1)
            return false;
        _answersLeft -= 1 + (content is byte[] bytes ? bytes.Length / 3000.0 : 0);
        return SendEvent(code, content, receivers);
    }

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
