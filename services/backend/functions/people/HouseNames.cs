namespace Mercavia.Services;

/// <summary>Names by which others would take a player for somebody who runs the game. Whoever finds another one is reported.</summary>
static class HouseNames
{
    static readonly HashSet<string> Names = new(
        ["Mercavia", "Mercavia Support", "Mercavia Team", "Admin", "Administrator", "Moderator", "Support"],
        StringComparer.OrdinalIgnoreCase
    );

    public static bool Include(string name) => Names.Contains(name);
}
