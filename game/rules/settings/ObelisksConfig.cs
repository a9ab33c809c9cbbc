using Mercavia.Engine;

namespace Mercavia;

/// <summary>A kind of obelisk, as windows and the map editor describe it. Its bonus tells it from the others.</summary>
public sealed record ObeliskData(
    LocaleKey NameLocaleKey,
    LocaleKey DescriptionLocaleKey,
    string ObeliskIconPath,
    CellBonusSettings CellControlBonus
);

/// <summary>The kinds of obelisk that maps can have.</summary>
public sealed class ObelisksConfig : Asset
{
    /// <summary>Template of a kind's entry in the map editor.</summary>
    public string MenuItemViewName { get; private set; } = "";

    public IReadOnlyList<ObeliskData> Obelisks { get; private set; } = [];

    /// <summary>What stands on a cell; null for anything else than an obelisk.</summary>
    public ObeliskData? Find(CellData cell) =>
        cell.CellType == CellType.Obelisk && cell.CellControlBonusArray is [var bonus, ..] ? GetObeliskDataByBonus(bonus.BonusType) : null;

    /// <summary>The suit whose sight stands on a cell: wonders look like their gift, wherever they are laid.</summary>
    public CellSuit SightOf(CellData cell) =>
        Find(cell) is { } kind ? CellSuit.ResortsSuit1 + Obelisks.Index().First(each => each.Item == kind).Index : cell.SuitId;

    /// <summary>Null for a bonus that no kind has.</summary>
    public ObeliskData? GetObeliskDataByBonus(CellControlBonusType type) =>
        Obelisks.FirstOrDefault(obelisk => obelisk.CellControlBonus.BonusType == type);
}
