using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells equal names apart: of three Kikos at one table the later ones are "Kiko (2)" and "Kiko (3)". It sits beside a text.</summary>
public sealed class UniqueName : Component
{
    /// <summary>All that show, in the order in which they were shown.</summary>
    sealed class Members : List<UniqueName>;

    /// <summary>Names of other groups don't matter.</summary>
    public string Group { get; set; } = "default";

    public string Name
    {
        get;
        set
        {
            field = value;
            Tell();
        }
    } = "";

    Members All => World.Item(static _ => new Members());

    protected override void OnEnable()
    {
        All.Add(this);
        Tell();
    }

    protected override void OnDisable()
    {
        All.Remove(this);
        Tell();
    }

    void Tell()
    {
        var before = new HashSet<string>();
        foreach (var member in All.Where(member => member.Group == Group && member.Name.Length > 0))
        {
            string shown = member.Name;
            for (int number = 2; !before.Add(shown); number++)
                shown = string.Create(CultureInfo.InvariantCulture, $"{member.Name} ({number})");
            member.Get<Text>()!.Content = shown;
        }
    }
}
