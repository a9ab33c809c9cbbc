using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Mercavia;

/// <summary>An entry of a match's decision log that has changed the board, or will.</summary>
/// <param name="PlayerId">The seat whose decision it is, by the id that it had then.</param>
/// <param name="Chance">What the service drew when it got the entry; 0 where it draws nothing.</param>
public sealed record ModelModification(int Index, string PlayerId, ITurnDecision Decision, int Chance = 0)
{
    /// <summary>Alike on all clients that hold the same entry.</summary>
    public int GetHash()
    {
        byte[] content = [.. Encoding.UTF8.GetBytes($"{Index} {PlayerId} "), .. PhotonSerializer.ToBytes(Decision.GetType(), Decision)];
        return BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(content));
    }

    public override string ToString() => $"index: {Index}. playerId: {PlayerId}. decision: {Decision.GetType().Name}. info: {Decision}";
}
