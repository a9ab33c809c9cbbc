using MessagePack;

namespace Mercavia.Server;

/// <summary>Hears how clients say that their players look. Nobody comes to a table in what isn't his, nor throws it.</summary>
/// <param name="mayWear">Answers for a user and what he shows: ids, names of styles, addresses of portraits.</param>
public sealed class DressCode(Func<string, IEnumerable<string>, Task<bool>> mayWear)
{
    /// <summary>The player's next decision waits behind what he shows: whatever can't be looked up so soon passes.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    /// <param name="number">The user's in the room.</param>
    /// <param name="said">What he wants to tell there.</param>
    public async ValueTask<bool> Allows(string userId, int number, (byte Code, object? Content) said)
    {
        string[] shown;
        try
        {
            shown = [.. Find($"{number}", (MessageCode)said.Code, said.Content).Where(static piece => !string.IsNullOrEmpty(piece))!];
        }
        catch (Exception e) when (e is MessagePackSerializationException or InvalidCastException)
        {
            // Nobody can read it.
            return true;
        }
        if (shown.Length == 0)
            return true;
        try
        {
            return await mayWear(userId, shown).WaitAsync(Patience).ConfigureAwait(false);
        }
        catch (TimeoutException)
        {
            return true;
        }
    }

    static IEnumerable<string?> Find(string id, MessageCode code, object? content) =>
        code switch
        {
            MessageCode.PlayerConnected => Describe(PhotonSerializer.Deserialize<RoomPlayerInfo>(content)),
            MessageCode.UpdatePlayers => PhotonSerializer
                .Deserialize<RoomPlayerInfo?[]>(content)
                ?.SelectMany(seat => seat?.Id == id || seat?.OwnerId == id ? Describe(seat) : FindStranger(seat))
                ?? [],
            MessageCode.UpdatePlayer => PhotonSerializer
                .Deserialize<UpdatePlayerData>(content)
                ?.Data?.Values.SelectMany(static changes => Describe(changes == null ? null : new RoomPlayerInfo().Update(changes)))
                ?? [],
            MessageCode.Smile3D => [PhotonSerializer.Deserialize<ThrowSmileMessage>(content)?.Smile],
            _ => [],
        };

    /// <summary>What others wear isn't for him to answer for. But nobody has a picture from just anywhere.</summary>
    static IEnumerable<string?> FindStranger(RoomPlayerInfo? seat) =>
        seat?.AvatarUrl?.StartsWith(CharacterDefinition.PortraitsRoot, StringComparison.Ordinal) == false ? [seat.AvatarUrl] : [];

    static IEnumerable<string?> Describe(RoomPlayerInfo? seat) =>
        seat == null ? [] : [seat.IconId, seat.DiceId, seat.AvatarUrl, $"{seat.BuildingsType}", $"{seat.MoneyType}"];
}
