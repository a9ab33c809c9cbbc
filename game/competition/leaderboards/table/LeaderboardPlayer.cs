using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A row of a <see cref="LeaderboardTable"/>: place, face and name. Derive from it for the rest: <see cref="Build"/> adds what the row has more,
/// and <see cref="Show"/> fills it for one player after another.
/// </summary>
public abstract class LeaderboardPlayer : DynamicScrollObject<LeaderboardPlayerData>
{
    /// <summary>Whom it shows.</summary>
    public LeaderboardPlayerData Data { get; private set; } = null!;

    protected Standing Standing { get; private set; } = null!;

    protected LeaderboardTable Table => Object.GetInParents<LeaderboardTable>()!;

    public sealed override void UpdateScrollObject(LeaderboardPlayerData item, int index)
    {
        Data = item;
        Standing.Place = item.LeaderboardPlace;
        Standing.Name.Content = item.Nickname;
        Standing.Glaze = item.IsMe ? PlayerColor.Blue.Glaze() : null;
        Table.ShowFace(Standing.Avatar, item);
        Show(item);
    }

    protected abstract void Build();

    /// <summary>What opens his profile: the whole row, or a button at its end.</summary>
    protected virtual Button AddProfileButton() => Object.Add<Button>();

    protected abstract void Show(LeaderboardPlayerData data);

    internal static void Make<TRow>(SceneObject root, float height, int lastPlace)
        where TRow : LeaderboardPlayer, new()
    {
        root.Rect.Size = new(0, height);
        StateSkin.On(root, Row.LookOf, Radius.Field);
        var row = root.Add<TRow>();
        row.Standing = Standing.Add(root);
        row.Standing.LastPlace = lastPlace;
        // It comes from outside.
        row.Standing.Name.Tags = false;
        row.Build();
        row.AddProfileButton().Clicked.Add(() => row.Table.ShowProfile(row.Data));
    }
}
