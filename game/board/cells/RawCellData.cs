namespace Mercavia;

/// <summary>The place of a cell in the map editor.</summary>
public readonly record struct CellRect(float X, float Y, float Width, float Height);

/// <summary>A cell of a map and where the editor shows it.</summary>
public sealed class RawCellData
{
    CellRect _metaPosition;
    CellData _cellData = new();

    public RawCellData() { }

    public RawCellData(CellData cell, CellRect metaPosition = default)
    {
        _cellData = cell;
        _metaPosition = metaPosition;
    }

    public CellRect MetaPosition
    {
        get => _metaPosition;
        set => _metaPosition = value;
    }

    public CellData CellData => _cellData;

    public LocaleKey CellNameLocalizationKey =>
        _cellData.OverridenCellName.IsEmpty ? _cellData.CellNameLocalizationKey : _cellData.OverridenCellName with { IsWritten = true };
}
