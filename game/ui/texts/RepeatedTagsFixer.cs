using System.Collections;
using System.Globalization;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells equal names apart: of three Kikos at one table the later ones are "Kiko (2)" and "Kiko (3)". It sits beside a text.</summary>
public sealed class RepeatedTagsFixer : Component
{
    /// <summary>In the order in which they were first shown. Those that are hidden keep their place.</summary>
    sealed class Members : List<RepeatedTagsFixer>;

    /// <summary>Names of other groups don't matter.</summary>
    public string GroupId { get; set; } = "default";

    /// <summary>Whose is lower is numbered first, wherever he stands. Among equals it's who was shown first.</summary>
    public int Order { get; set; }

    /// <summary>By itself what the text said when it was first seen.</summary>
    public string Name
    {
        get;
        set
        {
            field = value;
            FixText();
        }
    } = "";

    Members AllPlayerTags => World.Item(static _ => new Members());

    protected override void OnEnable()
    {
        if (!AllPlayerTags.Contains(this))
            AllPlayerTags.Add(this);
        if (Name.Length == 0)
            StartRoutine(TakeName());
        else
            FixText();
    }

    IEnumerator TakeName()
    {
        yield return Wait.EndOfFrame;
        if (Name.Length == 0)
            Name = Get<Text>()!.Content;
    }

    protected override void OnDisable() => FixText();

    protected override void OnDestroy() => AllPlayerTags.Remove(this);

    /// <summary>Numbers the names of the whole group anew.</summary>
    public void FixText()
    {
        var before = new HashSet<string>();
        var shown = AllPlayerTags.Where(member => member.ActiveAndEnabled && member.GroupId == GroupId).OrderBy(member => member.Order);
        foreach (var member in shown.Where(member => !string.IsNullOrWhiteSpace(member.Name)))
        {
            int number = 1;
            while (!before.Add(member.Name + FormatPostFix(number)))
                number++;
            member.Get<Text>().SetText(member.Name + FormatPostFix(number));
        }
    }

    static string FormatPostFix(int number) => number < 2 ? "" : string.Create(CultureInfo.InvariantCulture, $" ({number})");
}
