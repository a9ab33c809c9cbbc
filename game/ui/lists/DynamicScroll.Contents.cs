using Mercavia.Engine;

namespace Mercavia;

// What the list says while it has no rows.
partial class DynamicScroll<T, TRow>
{
    /// <summary>Stands in for the rows while there are none: <c>Kit.Placeholder</c> on the ground of the list.</summary>
    public Placeholder? Placeholder { get; set; }

    Placeholder Stand
    {
        get
        {
            Placeholder ??= Kit.Placeholder(ScrollRect.Object.Parent!);
            Placeholder.Contents = ScrollRect.Object;
            return Placeholder;
        }
    }

    /// <summary>The rows have been asked for. <see cref="ChangeList"/> shows them when they are there.</summary>
    public void ShowLoading(Phrase words = default) => Stand.ShowLoading(words);

    /// <summary>The rows didn't come.</summary>
    /// <param name="again">Asks for them once more.</param>
    public void ShowFailure(Action again, Phrase words = default) => Stand.ShowFailure(again, words);
}
