using Mercavia.Engine;

namespace Mercavia;

/// <summary>One of the things that may come out of something.</summary>
/// <param name="Chance">Up to 1; null when it comes in any case.</param>
public sealed record Drop(IItemDefinition Item, Thing Thing, float? Chance, bool IsOwned);

/// <summary>A tile of the drop table, with its chance below it, or its name where there is none.</summary>
sealed class DropTile : DynamicScrollObject<(Drop Drop, Action<Item, IItemDefinition> LookCloser)>
{
    const float Width = 150,
        Height = 190,
        FootHeight = 48;

    /// <summary>Height of a line of them in a list, with its margins.</summary>
    public const float Line = Height + FootHeight + 20;

    /// <summary>Of a chance's colour, so that it can be read on paper.</summary>
    const float Depth = .3f;

    Item _tile = null!;

    public override void UpdateScrollObject((Drop Drop, Action<Item, IItemDefinition> LookCloser) item, int index)
    {
        var drop = item.Drop;
        _tile.Show(drop.Thing);
        _tile.Mark = drop.IsOwned ? ItemMark.Taken : ItemMark.None;
        if (drop.Chance is { } chance)
        {
            _tile.Foot.Say(Formatter.FormatPercent(100 * chance));
            _tile.Foot.Toned(
                World.Assets.Load<ProbabilityColorAsset>("Configs/ProbabilityColorAsset")!.GetColor(chance).Mix(Ink.Dark, Depth)
            );
        }
        else
            _tile.Foot.Content = drop.Thing.Story?.Invoke().Name ?? "";
        item.LookCloser(_tile, drop.Item);
    }

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height + FootHeight);
        var tile = Kit.Item(root, Glaze.Shell, default).Fill(0, 0, 0, FootHeight);
        (tile.Foot.Wrap, tile.Foot.Unbroken, tile.Foot.LineSpacing) = (true, .9f, .85f);
        tile.Foot.Rect.Height = FootHeight;
        root.Add<DropTile>()._tile = tile;
    }
}
