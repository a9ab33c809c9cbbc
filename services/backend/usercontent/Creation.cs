namespace Mercavia.Services;

/// <summary>Something that a player has made, such as a board. What it consists of lies in files of its own.</summary>
/// <param name="Created">In UTC, like all times of the backend.</param>
public sealed record Creation(string Id, string CreatorId, CreationDraft Content, DateTime Created, DateTime Modified);

/// <param name="ContentType">What it is, in a word of the game's own.</param>
/// <param name="Files">Addresses that <see cref="UploadFile"/> gave.</param>
public sealed record CreationDraft(
    string Title,
    string Description,
    string ContentType,
    IReadOnlyList<string> Tags,
    IReadOnlyList<string> Files
)
{
    const int LongestTitle = 200,
        LongestDescription = 2000,
        LongestWord = 50,
        MostTags = 10,
        MostFiles = 10;

    internal bool IsSound =>
        Title.Length <= LongestTitle
        && Description.Length <= LongestDescription
        && ContentType.Length <= LongestWord
        && Tags.Count <= MostTags
        && Tags.All(tag => tag is { Length: <= LongestWord })
        && Files.Count is > 0 and <= MostFiles;
}
