using Mercavia.Engine;

namespace Mercavia;

/// <summary>The buildings of each style that players can choose.</summary>
public sealed class BuildingsDecorationsConfig : Asset
{
    readonly Dictionary<BoardDecorationBuilding, BuildingsConfig> _styles = new();

    /// <summary>Null for a style that this match doesn't have.</summary>
    public BuildingsConfig? Of(BoardDecorationBuilding style) => _styles.GetValueOrDefault(style);
}

/// <summary>How money of one kind looks, and how it flies when a cell is sold.</summary>
public sealed class MoneyDecorationsData
{
    public Template? MoneyPrefab { get; private set; }

    public Template? CellSaleEffect { get; private set; }
}

/// <summary>The money of each kind that players can choose.</summary>
public sealed class MoneyDecorationsConfig : Asset
{
    readonly Dictionary<BoardDecorationMoney, MoneyDecorationsData> _kinds = new();

    /// <summary>Null for a kind that this match doesn't have.</summary>
    public MoneyDecorationsData? Of(BoardDecorationMoney kind) => _kinds.GetValueOrDefault(kind);
}
