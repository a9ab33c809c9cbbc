namespace Mercavia.Engine;

/// <summary>What tiles show of a thing to own or to win, in a form that lists can keep.</summary>
/// <param name="Glaze">Of its grade.</param>
/// <param name="Dots">One to five name the grade without a colour; 0 shows none.</param>
public sealed record Thing(Picture Picture, Glaze Glaze, int Dots = 0)
{
    /// <summary>More than 1 for pictures with much air round them.</summary>
    public float Zoom { get; init; } = 1;

    /// <summary>A view of a place fills the tile.</summary>
    public bool IsView { get; init; }

    public string Id { get; init; } = "";

    public ulong Amount { get; init; } = 1;

    /// <summary>How many there are, as "×12" or "125 000"; empty shows nothing.</summary>
    public string Count { get; init; } = "";

    /// <summary>The same for small tiles, as "125K".</summary>
    public Phrase ShortCount { get; init; }

    /// <summary>The finer one has the higher, and stands before others.</summary>
    public int Rank { get; init; }

    /// <summary>Asked whenever somebody wants to know, so that it speaks the present language.</summary>
    public Func<ThingStory>? Story { get; init; }
}

/// <summary>What a tooltip says of a thing.</summary>
/// <param name="Grade">The word for its grade.</param>
/// <param name="Source">Where it comes from.</param>
public sealed record ThingStory(string Name, string Grade = "", string Source = "");
