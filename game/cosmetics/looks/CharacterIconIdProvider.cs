using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which of his party's characters this player shows now; the lobbies step through them.</summary>
/// <param name="party">Ids of the characters that he chose, as they are now.</param>
public sealed class CharacterIconIdProvider(World world, Func<IReadOnlyList<string>> party)
{
    int _index = world.Random.Next(Math.Max(1, party().Count));

    public string GetCurrentIconId() => Step(0);

    public string GetPrevIconId() => Step(-1);

    public string GetNextIconId() => Step(1);

    /// <summary>Empty for an empty party.</summary>
    string Step(int by)
    {
        var selection = party();
        if (selection.Count == 0)
            return "";
        _index = (_index + by + selection.Count) % selection.Count;
        return selection[_index];
    }
}
