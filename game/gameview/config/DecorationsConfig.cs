using System.Diagnostics.CodeAnalysis;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What belongs to each of the styles that players can choose.</summary>
public abstract class BaseDecorationsConfig<TId, TData> : Asset
    where TId : struct, Enum
    where TData : class
{
    protected abstract IReadOnlyDictionary<TId, TData> DecorationData { get; }

    /// <summary>False for a style that this match doesn't have.</summary>
    public bool TryGetDecorationData(TId id, [NotNullWhen(true)] out TData? data) => DecorationData.TryGetValue(id, out data);
}

/// <summary>The buildings of each style.</summary>
public sealed class BuildingsDecorationsConfig : BaseDecorationsConfig<BoardDecorationBuilding, BuildingsConfig>
{
    readonly Dictionary<BoardDecorationBuilding, BuildingsConfig> _buildingsDecorationsDict = [];

    protected override IReadOnlyDictionary<BoardDecorationBuilding, BuildingsConfig> DecorationData => _buildingsDecorationsDict;
}

/// <summary>The money of each kind.</summary>
public sealed class MoneyDecorationsConfig : BaseDecorationsConfig<BoardDecorationMoney, MoneyDecorationsData>
{
    readonly Dictionary<BoardDecorationMoney, MoneyDecorationsData> _moneyDecorationsDict = [];

    protected override IReadOnlyDictionary<BoardDecorationMoney, MoneyDecorationsData> DecorationData => _moneyDecorationsDict;
}

/// <summary>How money of one kind looks, and how it flies when a cell is sold.</summary>
public sealed class MoneyDecorationsData
{
    readonly Template? _moneyPrefab = default,
        _cellSaleEffect = default;

    public Template? MoneyPrefab => _moneyPrefab;

    public Template? CellSaleEffect => _cellSaleEffect;
}
