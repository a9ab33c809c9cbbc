namespace Mercavia.Services;

/// <summary>A client's end of the line to the room server. Nothing here waits: what arrives lies ready until it's fetched.</summary>
interface IRoomLink
{
    void Send(RoomMessage message);

    /// <summary>Messages that have arrived.</summary>
    int Waiting { get; }

    /// <summary>The first message that waits.</summary>
    RoomMessage Receive();

    /// <summary>Why the line is dead; null while it isn't. Messages that came before can still be fetched.</summary>
    DisconnectCause? End { get; }

    void Close();

    /// <summary>Ends the line without a word, as a pulled plug does.</summary>
    void Break();
}
