namespace Mercavia.Services;

/// <summary>
/// Hands in a file for something that the signed-in player makes. The reply is its address: a word by which the store finds it, and nothing
/// else. A file that no draft has named after an hour is forgotten.
/// </summary>
public sealed record UploadFile(byte[] Content) : BackendRequest<string>
{
    internal override string Answer(BackendCall call)
    {
        var address = Guid.NewGuid().ToString("N");
        CreationFiles.Add(call, address, Content);
        return address;
    }
}

/// <summary>Reads a file: the player's own, or one that belongs to something published.</summary>
public sealed record DownloadFile(string Address) : BackendRequest<byte[]>
{
    internal override byte[] Answer(BackendCall call) =>
        call.Database.First<byte[]>(
            $"select content from creation_file where address = {Address} and (account = {call.PlayerId} or is_public = 1)"
        ) ?? throw new BackendException(BackendErrorCode.InvalidRequest, "There is no such file.");
}

/// <summary>The files of all that players make. Those of a draft go with the next one, those that are published with the next publication.</summary>
static class CreationFiles
{
    /// <summary>For each player, in bytes. A board takes about 30 000.</summary>
    const int Most = 8 << 20;

    /// <summary>For each player. A board has a few.</summary>
    const int MostFiles = 300;

    /// <summary>For each file, in bytes.</summary>
    public const int Longest = 400_000;

    static readonly TimeSpan Patience = TimeSpan.FromHours(1);

    public static void Add(BackendCall call, string address, byte[] content)
    {
        if (content.Length > Longest)
            throw new BackendException(BackendErrorCode.InvalidRequest, "The file is too long.");
        var player = call.PlayerId;
        call.Database.Run($"delete from creation_file where account = {player} and creation is null and time < {call.Now - Patience}");
        call.Database.Run(
            $"""
            insert into creation_file (address, account, content, is_public, time) values ({address}, {player}, {content}, 0, {call.Now})
            """
        );
        if (
            call.Database.First<long>($"select count(*) from creation_file where account = {player}") > MostFiles
            || call.Database.First<long>($"select sum(length(content)) from creation_file where account = {player}") > Most
        )
            throw new BackendException(BackendErrorCode.TooMany, "The player has no room for more.");
    }

    /// <summary>Gives a creation the files that its draft names, and forgets those that nobody sees any more.</summary>
    public static void Assign(BackendCall call, string creation, CreationDraft draft)
    {
        var files = draft.Files.Distinct().ToArray();
        if (
            !draft.IsSound
            || call.Database.Run(
                $"""
                update creation_file set creation = {creation}
                where address in {files} and account = {call.PlayerId} and (creation is null or creation = {creation})
                """
            ) != files.Length
        )
            throw new BackendException(BackendErrorCode.InvalidRequest, "The draft is too long, or names files that aren't its own.");
        call.Database.Run($"delete from creation_file where creation = {creation} and is_public = 0 and address not in {files}");
    }

    public static void Publish(BackendCall call, string creation, CreationDraft draft)
    {
        call.Database.Run($"update creation_file set is_public = 1 where creation = {creation} and address in {draft.Files}");
        call.Database.Run($"delete from creation_file where creation = {creation} and address not in {draft.Files}");
    }

    public static BackendException NoSuchCreation() => new(BackendErrorCode.InvalidRequest, "The player has made nothing of that id.");
}
