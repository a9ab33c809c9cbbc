using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using MessagePack;

namespace Mercavia;

/// <summary>
/// One entry of a match's decision log, as it travels. Entries are numbered from 0 without gaps, and every client applies them in this
/// order.
/// </summary>
[WireRecord("Index", "PlayerId", "DecisionType", "Bytes", "Hash")]
public sealed class SerializablePlayerDecisionContainer
{
    // Only these can be named by an entry.
    static readonly Dictionary<string, (Type Type, int Hash)> Types = typeof(ITurnDecision)
        .Assembly.GetTypes()
        .Where(type => !type.IsAbstract && typeof(ITurnDecision).IsAssignableFrom(type))
        .ToDictionary(type => type.Name, type => (type, HashOf(type.Name)));

    /// <summary>Hashes of seats' ids: few, but needed with every entry. Others send ids too, so there is an end to what is kept.</summary>
    static readonly ConcurrentDictionary<string, int> PlayerHashes = new();
    const int MostHashes = 1000;

    readonly ITurnDecision? _decision;

    public SerializablePlayerDecisionContainer(int index, string? playerId, string? decisionType, byte[]? bytes, int hash)
    {
        Index = index;
        PlayerID = playerId ?? "";
        DecisionType = decisionType ?? "";
        Bytes = bytes ?? [];
        Hash = hash;
        _decision = Decode();
    }

    /// <param name="seed">The match's; entries of other matches don't pass for this one's.</param>
    public SerializablePlayerDecisionContainer(int index, string playerId, ITurnDecision decision, int seed)
    {
        Index = index;
        PlayerID = playerId;
        DecisionType = decision.GetType().Name;
        Bytes = PhotonSerializer.ToBytes(decision.GetType(), decision);
        Hash = CalculateHash(seed);
        _decision = decision;
    }

    public int Index { get; }

    /// <summary>The seat whose decision it is; empty when the sender didn't say.</summary>
    public string PlayerID { get; }

    /// <summary>The name of the record's class.</summary>
    public string DecisionType { get; }

    public byte[] Bytes { get; }

    /// <summary>As it was received: compare it with <see cref="CalculateHash"/>.</summary>
    public int Hash { get; }

    /// <summary>Null when the type is unknown or the bytes are damaged: such an entry isn't valid.</summary>
    public ITurnDecision? GetDecision() => _decision;

    /// <summary>Finds entries that were damaged, altered or made for another match.</summary>
    public int CalculateHash(int seed) =>
        unchecked(
            seed
            + Index
            + HashOfPlayer(PlayerID)
            + (Types.TryGetValue(DecisionType, out var known) ? known.Hash : HashOf(DecisionType))
            + (Bytes.Length < 4 ? 0 : BinaryPrimitives.ReadInt32LittleEndian(Bytes))
        );

    /// <summary>Learns to write and read every kind of decision. The first of each kind would otherwise take longer than a frame.</summary>
    public static void Prepare()
    {
        foreach (var (type, _) in Types.Values)
            PhotonSerializer.FromBytes(type, PhotonSerializer.ToBytes(type, RuntimeHelpers.GetUninitializedObject(type)));
    }

    static int HashOfPlayer(string id) =>
        PlayerHashes.TryGetValue(id, out int known) ? known
        : PlayerHashes.Count < MostHashes ? PlayerHashes.GetOrAdd(id, HashOf)
        : HashOf(id);

    static int HashOf(string text) => BinaryPrimitives.ReadInt32LittleEndian(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    ITurnDecision? Decode()
    {
        if (!Types.TryGetValue(DecisionType, out var known) || Bytes.Length == 0)
            return null;
        try
        {
            return (ITurnDecision?)PhotonSerializer.FromBytes(known.Type, Bytes);
        }
        catch (MessagePackSerializationException)
        {
            return null;
        }
    }
}
