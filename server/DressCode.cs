using MessagePack;

namespace Mercavia.Server;

/// <summary>Hears how clients say that their players look. Nobody comes to a table in what isn't his, nor throws it, nor under any name.</summary>
/// <param name="isStrange">Whether a piece is nobody's, such as a picture that the others would fetch from anywhere. Answers at once.</param>
/// <param name="mayWear">Answers for a user and what he shows: ids, names of styles, addresses of portraits; and then what he's called.</param>
public sealed class DressCode(Func<string, bool> isStrange, Func<string, IEnumerable<string>, IEnumerable<string>, Task<bool>> mayWear)
{
    /// <summary>The player's next decision waits behind what he shows: whatever can't be looked up so soon passes.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    /// <param name="number">The user's in the room.</param>
    /// <param name="said">What he wants to tell there.</param>
    public async ValueTask<bool> Allows(string userId, int number, (byte Code, object? Content) said)
    {
        var code = (MessageCode)said.Code;
        string[] shown,
            names;
        try
        {
            var seats = FindSeats(code, said.Content)
                .OfType<RoomPlayerInfo>()
                .ToLookup(seat => code != MessageCode.UpdatePlayers || seat.Id == $"{number}" || seat.OwnerId == $"{number}");
            var thrown = code == MessageCode.Smile3D ? PhotonSerializer.Deserialize<ThrowSmileMessage>(said.Content)?.Smile : null;
            shown = Written([.. seats[true].SelectMany(Describe), .. seats[false].Select(FindStrange), thrown]);
            // A member says himself who he is. But bots and guests have their names from here, whosever they are said to be.
            names = Written(seats[true].Concat(seats[false].Where(static seat => !seat.IsMember)).Select(static seat => seat.NickName));
            // His place would look free, and nobody could block him.
            if (code == MessageCode.PlayerConnected && seats[true].Any(static seat => string.IsNullOrEmpty(seat.IconId)))
                return false;
        }
        catch (Exception e) when (e is MessagePackSerializationException or InvalidCastException)
        {
            // Nobody can read it. Who he is must be read by all.
            return code != MessageCode.PlayerConnected;
        }
        if (shown.Length + names.Length == 0)
            return true;
        if (shown.Any(isStrange))
            return false;
        try
        {
            return await mayWear(userId, shown, names).WaitAsync(Patience).ConfigureAwait(false);
        }
        catch (TimeoutException)
        {
            return true;
        }
    }

    static string[] Written(IEnumerable<string?> texts) => [.. texts.Where(static text => !string.IsNullOrEmpty(text))!];

    static IEnumerable<RoomPlayerInfo?> FindSeats(MessageCode code, object? content) =>
        code switch
        {
            MessageCode.PlayerConnected => [PhotonSerializer.Deserialize<RoomPlayerInfo>(content)],
            MessageCode.UpdatePlayers => PhotonSerializer.Deserialize<RoomPlayerInfo?[]>(content) ?? [],
            MessageCode.UpdatePlayer => PhotonSerializer
                .Deserialize<UpdatePlayerData>(content)
                ?.Data?.Values.Select(static changes => changes == null ? null : new RoomPlayerInfo().Update(changes))
                ?? [],
            _ => [],
        };

    /// <summary>What others wear isn't for him to answer for. But nobody has a picture from just anywhere.</summary>
    static string? FindStrange(RoomPlayerInfo seat) =>
        seat.AvatarUrl?.StartsWith(CharacterDefinition.PortraitsRoot, StringComparison.Ordinal) == false ? seat.AvatarUrl : null;

    static IEnumerable<string?> Describe(RoomPlayerInfo seat) =>
        [seat.IconId, seat.DiceId, seat.AvatarUrl, $"{seat.BuildingsType}", $"{seat.MoneyType}"];
}
