using System.Security.Cryptography;

namespace Mercavia.Services;

/// <summary>Somebody who lives on the servers: a bot with a name, a face and an account that no client can reach.</summary>
/// <param name="Id">Of his account, the same in every store.</param>
/// <param name="Pawn">Id of the pawn that he plays with. Its face is his avatar, too.</param>
public sealed record Resident(string Id, string Name, string Pawn)
{
    /// <summary>As the game writes it into the profile of a player who has chosen this pawn's face.</summary>
    public string AvatarUrl => Pawn.Split('_') is [_, var skin, var number] ? $"mercavia://characters/images/Skin{skin}/{number}" : "";

    public Profile Profile => new(Id, Name, AvatarUrl);
}

/// <summary>
/// All residents, from <c>content/backend/residents.json</c>. They keep people company who would wait alone, and whoever needs rivals for a
/// list takes them.
/// </summary>
public static class Residents
{
    static readonly Dictionary<string, Resident> ById = Content
        .Get<Entry[]>("Residents")
        // It reads as anybody's does.
        .Select((entry, i) => new Resident(Convert.ToHexString(SHA256.HashData([(byte)i]))[..16], entry.Name, entry.Pawn))
        .ToDictionary(resident => resident.Id);

    public static IReadOnlyCollection<Resident> All => ById.Values;

    /// <summary>Null for people.</summary>
    /// <param name="player">Id of an account.</param>
    public static Resident? Find(string? player) => player == null ? null : ById.GetValueOrDefault(player);

    sealed record Entry(string Name, string Pawn);
}
