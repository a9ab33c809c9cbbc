using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Somebody in a table of players.</summary>
/// <param name="Place">Counted from 1.</param>
sealed record SamplePlace(int Place, string Name, string Figure, PlayerColor Color, string Points, bool IsOwn = false);

/// <summary>A table of hundreds, with the player somewhere in it.</summary>
sealed class SampleTable : DynamicScrollObject<SamplePlace>
{
    Standing _standing = null!;
    Action<Standing, SamplePlace> _show = null!;

    public override void UpdateScrollObject(SamplePlace item, int index)
    {
        (_standing.Place, _standing.Name.Content) = (item.Place, item.Name);
        (_standing.Avatar.Glaze, _standing.Avatar.Figure) = (item.Color.Glaze(), Picture.Named(item.Figure));
        _standing.Glaze = item.IsOwn ? item.Color.Glaze() : null;
        _show(_standing, item);
    }

    /// <summary>Fills a hollow.</summary>
    /// <param name="best">The first ones; all others look like them.</param>
    /// <param name="own">Where the player stands.</param>
    /// <param name="build">Adds to a row what stands at its end.</param>
    /// <param name="show">Tells with how much; by itself below the name.</param>
    public static DynamicScroll<SamplePlace, SampleTable> Fill(
        SceneObject hollow,
        IReadOnlyList<SamplePlace> best,
        SamplePlace own,
        Action<Standing> build,
        Action<Standing, SamplePlace>? show = null
    )
    {
        var list = new DynamicScroll<SamplePlace, SampleTable> { StaysInSight = static place => place.IsOwn };
        SamplePlace[] all = [.. Enumerable.Range(1, 300).Select(place => best[(place - 1) % best.Count] with { Place = place })];
        all[own.Place - 1] = own with { IsOwn = true };
        list.Initiate(Kit.Scroll<DynamicScrollRect>(hollow, 5).Fill(), all, 0, new Template("Place", root =>
            {
                root.Rect.Size = new(0, 88);
                StateSkin.On(root, Row.LookOf, Radius.Field);
                root.Add<Button>();
                var row = root.Add<SampleTable>();
                row._standing = Standing.Add(root);
                build(row._standing);
                row._show = show ?? (static (standing, item) => standing.Points.Content = item.Points);
            }));
        return list;
    }
}
