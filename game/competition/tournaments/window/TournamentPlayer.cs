using Mercavia.Engine;

namespace Mercavia;

/// <summary>Somebody in the tournament's table, and a look at what his place brings.</summary>
public sealed class TournamentPlayer : DynamicScrollObject<ILeaderboardEntry>
{
    public const string Name = "TournamentPlayerElement";

    Standing _standing = null!;
    ILeaderboardEntry? _entry;

    TournamentLeaderboardView View => Object.GetInParents<TournamentLeaderboardView>()!;

    public override void UpdateScrollObject(ILeaderboardEntry item, int index)
    {
        _entry = item;
        _standing.Place = item.Position + 1;
        _standing.Name.Content = item.DisplayName ?? "";
        _standing.Points.Content = Formatter.FormatInt(item.StatValue);
        _standing.Glaze =
            View.IsOwn(item) ? PlayerColor.Blue.Glaze()
            : View.ChosenPlace == item.Position + 1 ? Glaze.Sea
            : null;
        View.ShowFace(_standing.Avatar, item);
    }

    [Template(Name)]
    static void Build(SceneObject root)
    {
        root.Rect.Size = new(0, 88);
        var row = root.Add<TournamentPlayer>();
        StateSkin.On(root, Row.LookOf, Radius.Field);
        root.Add<Button>().Clicked.Add(() => row.View.ShowProfile?.Invoke(row._entry!));
        row._standing = Standing.Add(root);
        row._standing.Name.Tags = false;
        var prizes = Kit.IconButton(row._standing.End, Glaze.Shell, default, 64);
        Kit.Art(prizes.Face, Emoji.WrappedGift, 42).At(.5f, .5f).Shadow = null;
        prizes.Clicked.Add(() => row.View.ShowPrizes?.Invoke(row._entry!.Position + 1));
    }
}
