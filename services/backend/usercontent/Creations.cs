namespace Mercavia.Services;

/// <summary>All that the signed-in player has made, as he left it, in the order in which he began it.</summary>
public sealed record GetOwnCreations : BackendRequest<List<Creation>>
{
    internal override List<Creation> Answer(BackendCall call) =>
        [
            .. call
                .Database.Rows<CreationRow>(
                    $"select id, account, draft, created, modified from creation where account = {call.PlayerId} order by number"
                )
                .Select(static row => row.Read()),
        ];
}

/// <summary>What somebody has made: his own as he left it, another player's as that one published it.</summary>
public sealed record GetCreation(string CreationId) : BackendRequest<FoundCreation>
{
    internal override FoundCreation Answer(BackendCall call) =>
        new(
            call.Database.First<CreationRow>(
                    $"""
                    select id, account, case when account = {call.PlayerId} then draft else published end, created, modified from creation
                    where id = {CreationId} and (account = {call.PlayerId} or published is not null)
                    """
                )
                ?.Read()
        );
}

/// <param name="Creation">Null when there is none that the player may see.</param>
public sealed record FoundCreation(Creation? Creation);

/// <summary>Keeps something new, for its maker alone.</summary>
public sealed record CreateDraft(CreationDraft Draft) : BackendRequest<Creation>
{
    /// <summary>For each player. The game offers him ten places.</summary>
    const int Most = 50;

    internal override Creation Answer(BackendCall call)
    {
        var id = Guid.NewGuid().ToString("N");
        if (call.Database.First<int>($"select count(*) from creation where account = {call.PlayerId}") >= Most)
            throw new BackendException(BackendErrorCode.TooMany, "The player has no room for more.");
        call.Database.Run(
            $"""
            insert into creation (id, account, draft, created, modified)
            values ({id}, {call.PlayerId}, {BackendJson.Write(Draft)}, {call.Now}, {call.Now})
            """
        );
        CreationFiles.Assign(call, id, Draft);
        return new(id, call.PlayerId, Draft, call.Now, call.Now);
    }
}

/// <summary>Replaces a draft of the signed-in player. What is published stays as it is.</summary>
/// <param name="Replaces">
/// The file that the player's machine knows. If the draft has another one, it was changed elsewhere meanwhile and stays as it is.
/// </param>
public sealed record UpdateDraft(string CreationId, CreationDraft Draft, string? Replaces = null) : BackendRequest<Creation>
{
    internal override Creation Answer(BackendCall call)
    {
        if (
            Replaces != null
            && new GetCreation(CreationId).Answer(call).Creation is { } present
            && !present.Content.Files.Contains(Replaces)
        )
            throw new BackendException(BackendErrorCode.Outdated, "It was changed elsewhere.");
        var row = call.Database.First<CreationRow>(
            $"""
            update creation set draft = {BackendJson.Write(
                Draft
            )}, modified = {call.Now} where id = {CreationId} and account = {call.PlayerId}
            returning id, account, draft, created, modified
            """
        );
        if (row == null)
            throw CreationFiles.NoSuchCreation();
        CreationFiles.Assign(call, CreationId, Draft);
        return row.Read();
    }
}

/// <summary>Lets everybody see a draft of the signed-in player as it is now.</summary>
public sealed record PublishDraft(string CreationId) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call)
    {
        var draft = call.Database.First<string>(
            $"update creation set published = draft where id = {CreationId} and account = {call.PlayerId} returning draft"
        );
        if (draft == null)
            throw CreationFiles.NoSuchCreation();
        CreationFiles.Publish(call, CreationId, BackendJson.Read<CreationDraft>(draft));
        return default;
    }
}

/// <summary>Forgets something that the signed-in player has made, with its files, whoever has seen it.</summary>
public sealed record DeleteCreation(string CreationId) : BackendRequest<Nothing>
{
    internal override Nothing Answer(BackendCall call)
    {
        if (call.Database.Run($"delete from creation where id = {CreationId} and account = {call.PlayerId}") == 0)
            throw CreationFiles.NoSuchCreation();
        return default;
    }
}

sealed record CreationRow(string Id, string Account, string Draft, DateTime Created, DateTime Modified)
{
    public Creation Read() => new(Id, Account, BackendJson.Read<CreationDraft>(Draft), Created, Modified);
}
