using Mercavia.Services;

namespace Mercavia;

/// <summary>Carries the emoji that players show on their own panels. Who has muted them sees and sends none.</summary>
public sealed class HUDSmilesSender : IDisposable
{
    readonly GameplayMessaging _messages;
    readonly Func<bool> _isMuted;
    readonly IDisposable _listening;
    readonly SenderPause _pause = new(TimeSpan.FromSeconds(1));

    public HUDSmilesSender(PlayersHolder players, GameplayMessaging messages, Func<bool> isMuted)
    {
        (_messages, _isMuted) = (messages, isMuted);
        _listening = messages.Observe<SmileMessage>(MessageCode.Smile, (sender, message) =>
        {
            if (!isMuted() && players.MaySpeakFor(sender, message.SenderId, MutedPlayers()) && _pause.Allows(sender, messages.Time))
                SmileRecieved?.Invoke(message);
        });
    }

    /// <summary>Users whose emoji this client's player doesn't want to see.</summary>
    public Func<IReadOnlyCollection<string>?> MutedPlayers { get; init; } = static () => null;

    /// <summary>This client's player has said something.</summary>
    public event Action? SmileSended;

    /// <summary>Somebody has, maybe himself.</summary>
    public event Action<SmileMessage>? SmileRecieved;

    /// <param name="by">Who sits here and says it.</param>
    public void SendSmile(Smile smile, Player? by)
    {
        if (_isMuted() || by?.NetPlayer.RoomInfo?.Id is not { } self)
            return;
        _messages.SendEvent(MessageCode.Smile, PhotonSerializer.Serialize(new SmileMessage(smile, self)), EventReceivers.All);
        SmileSended?.Invoke();
    }

    public void Dispose()
    {
        _listening.Dispose();
        (SmileSended, SmileRecieved) = (null, null);
    }
}
