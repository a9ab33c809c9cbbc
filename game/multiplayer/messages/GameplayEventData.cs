using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;
using Mercavia.Services;
using MessagePack;

namespace Mercavia;

/// <summary>What one client of the room told others, or what the room itself tells, with a code from 200 up.</summary>
/// <param name="SenderID">His number in the room. The service stamps it: it can be trusted, what the content claims can't.</param>
/// <param name="Time">When the service got it, in Unix milliseconds.</param>
/// <param name="Place">In the order of all that the room tells.</param>
/// <param name="Seen">Place of the last thing that the sender knew: see also <see cref="JoinedRoom.EnteredAt"/>.</param>
/// <param name="Chance">The service's number for the draws that follow: see <see cref="RoomEvent"/>.</param>
public sealed record GameplayEventData(
    string SenderID,
    MessageCode Code,
    object? Content,
    long Time = 0,
    int Place = 0,
    int Seen = 0,
    int Chance = 0
)
{
    /// <summary>Somebody came in, or came back.</summary>
    public const MessageCode MemberEntered = (MessageCode)RoomEvent.MemberEntered;

    /// <summary>Somebody is gone, maybe only for a while.</summary>
    public const MessageCode MemberLeft = (MessageCode)RoomEvent.MemberLeft;

    /// <summary>Somebody says that he is ready to play, or isn't any more.</summary>
    public const MessageCode MemberDecided = (MessageCode)RoomEvent.MemberDecided;

    /// <summary>Properties of the room.</summary>
    public const MessageCode PropertiesChanged = (MessageCode)RoomEvent.PropertiesChanged;

    /// <summary>False when the content is damaged, missing or something else.</summary>
    public bool TryRead<T>([NotNullWhen(true)] out T? content)
    {
        try
        {
            content = PhotonSerializer.Deserialize<T>(Content);
        }
        catch (Exception e) when (e is MessagePackSerializationException or InvalidCastException)
        {
            content = default;
        }
        return content != null;
    }

    /// <summary>Notes that the message counts for nothing: its sender mustn't say so, or it makes no sense.</summary>
    public void Refuse(Log log, string reason = "") => log.Info($"Refused {Code} from {SenderID}. {reason}");
}
