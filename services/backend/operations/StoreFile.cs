namespace Mercavia.Services;

/// <summary>
/// Keeps a file that the signed-in player hands in, such as his session logs, for those who help him. The reply is what they find it by.
/// </summary>
public sealed record StoreFile(string Name, byte[] Content) : BackendRequest<string>
{
    /// <summary>Files kept for each player; the oldest go first.</summary>
    const int Kept = 5;

    const int LongestName = 200;

    internal override string Answer(BackendCall call)
    {
        if (Name.Length > LongestName || !Name.All(static sign => char.IsAsciiLetterOrDigit(sign) || sign is '-' or '_' or '.'))
            throw new BackendException(BackendErrorCode.InvalidRequest, "This is no name for a file.");
        call.Database.Run($"insert into file (account, name, content, time) values ({call.PlayerId}, {Name}, {Content}, {call.Now})");
        call.Database.Run(
            $"""
            delete from file where account = {call.PlayerId}
            and id <= (select id from file where account = {call.PlayerId} order by id desc limit 1 offset {Kept})
            """
        );
        return $"{call.PlayerId}/{Name}";
    }
}
