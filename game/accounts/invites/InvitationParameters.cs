namespace Mercavia;

/// <summary>The way to a table, from the id by which players tell it each other.</summary>
public interface IInvitationParameters
{
    /// <summary>By which the table is found within its region.</summary>
    string Code { get; }

    /// <summary>The kind of its lobby.</summary>
    int Lobby { get; }

    string Region { get; }
}

/// <inheritdoc/>
public sealed record InvitationParameters(string Code, int Lobby, string Region) : IInvitationParameters;

/// <summary>Takes such an id apart: a digit for the region, one for the lobby, and the table's short name.</summary>
public sealed class InvitationParametersFactory(IContext context) : Entity(context), IFactory<string?, IInvitationParameters?>
{
    public IInvitationParameters? Create(string? roomId)
    {
        Log.Info($"InvitationParametersFactory.Create(). RoomId: {roomId}".Highlight("yellow"));
        if (string.IsNullOrEmpty(roomId))
        {
            Log.Warning("InvitationParametersFactory.Create(). Can't create IInvitationParameters - roomId is null or empty");
            return null;
        }
        var regions = TempPvpRegionCodeService.Codes;
        if (roomId.Length > 1 && roomId[0] - '0' is var region && region >= 0 && region < regions.Count && char.IsAsciiDigit(roomId[1]))
            return new InvitationParameters(roomId[1..], roomId[1] - '0', regions[region]);
        Log.Error($"Exception happened while trying to create invitation: \"{roomId}\" is no room id");
        return null;
    }
}
