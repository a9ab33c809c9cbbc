namespace Mercavia.Services;

/// <summary>Notes something that the signed-in player did or reports. The reply is the note's id.</summary>
/// <param name="Body">A JSON text.</param>
public sealed record WritePlayerEvent(string Name, string Body) : BackendRequest<string>
{
    /// <summary>Notes kept for each player; the oldest go first.</summary>
    const int Kept = 250;

    /// <summary>In characters.</summary>
    const int MaxLength = 16_000;

    internal override string Answer(BackendCall call)
    {
        if (Name.Length + Body.Length > MaxLength)
            throw new BackendException(BackendErrorCode.InvalidRequest, "The note is too long.");
        var id = call.Database.First<long>(
            $"insert into event (account, name, body, time) values ({call.PlayerId}, {Name}, {Body}, {call.Now}) returning id"
        );
        call.Database.Run(
            $"""
            delete from event where account = {call.PlayerId}
            and id <= (select id from event where account = {call.PlayerId} order by id desc limit 1 offset {Kept})
            """
        );
        return id.ToString();
    }
}
