using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which of his party's characters this player shows now; the lobbies step through them.</summary>
public interface IIconIdProvider
{
    string GetCurrentIconId();

    string GetPrevIconId();

    string GetNextIconId();
}

/// <param name="charactersDataProvider">The characters of his party.</param>
public sealed class CharacterIconIdProvider(World world, ISelectedItemsProvider charactersDataProvider) : IIconIdProvider
{
    int _index = world.Random.Next(Math.Max(1, charactersDataProvider.Selection.Count));

    public string GetCurrentIconId() => GetNewIconId(0);

    public string GetPrevIconId() => GetNewIconId(-1);

    public string GetNextIconId() => GetNewIconId(1);

    /// <summary>Empty for an empty party.</summary>
    string GetNewIconId(int step)
    {
        var selection = charactersDataProvider.Selection;
        if (selection.Count == 0)
            return "";
        _index = (_index + step + selection.Count) % selection.Count;
        return selection[_index];
    }
}
