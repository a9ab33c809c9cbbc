namespace Mercavia.Services;

/// <summary>A message to clients. It's encoded once, when the first line needs it, however many get it.</summary>
sealed class Letter(RoomMessage message)
{
    byte[]? _bytes;

    public RoomMessage Message => message;

    public byte[] Bytes => _bytes ??= RoomWire.Write(message);
}
