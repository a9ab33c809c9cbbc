using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Mercavia;

/// <summary>An entry of a match's decision log that has changed the board, or will.</summary>
/// <param name="PlayerId">The seat whose decision it is, by the id that it had then.</param>
/// <param name="Chance">What the service drew when it got the entry; 0 where it draws nothing.</param>
public sealed record ModelModification(int Index, string PlayerId, ITurnDecision Decision, int Chance = 0)
{
    /// <summary>The rules decided for somebody who was away. Each client works it out, and names players as it knows them by then.</summary>
    public bool IsByRules { get; init; }

    /// <summary>Alike on all clients that hold the same entry.</summary>
    public int GetHash()
    {
        byte[] decision = IsByRules ? [] : PhotonSerializer.ToBytes(Decision.GetType(), Decision);
        byte[] content = [.. Encoding.UTF8.GetBytes($"{Index} {PlayerId} "), .. decision];
        return BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(content));
    }

    public override string ToString() => $"index: {Index}. playerId: {PlayerId}. decision: {Decision.GetType().Name}. info: {Decision}";
}
