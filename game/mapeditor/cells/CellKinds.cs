using Mercavia.Engine;

namespace Mercavia;

/// <summary>A type of cell in one of the themes.</summary>
public readonly record struct CellKind(CellType Type, CellSkin Skin);

/// <summary>What a place of the board can become: starts stay starts, corners corners.</summary>
public static class CellKinds
{
    static readonly CellKind[] Starts =
    [
        new(CellType.Start, CellSkin.Classic),
        new(CellType.Start, CellSkin.Fantasy),
        new(CellType.Start, CellSkin.Wonderland),
    ];

    static readonly CellKind[] Corners =
    [
        new(CellType.Island, CellSkin.Classic),
        new(CellType.RogueTrap, CellSkin.Fantasy),
        new(CellType.Court, CellSkin.Wonderland),
        new(CellType.TravelNextTurn, CellSkin.Classic),
        new(CellType.Travel, CellSkin.Fantasy),
        new(CellType.TravelWonderland, CellSkin.Wonderland),
        new(CellType.Tournament, CellSkin.Classic),
        new(CellType.Tournament, CellSkin.Fantasy),
        new(CellType.TeaParty, CellSkin.Wonderland),
    ];

    static readonly CellKind[] Sides =
    [
        new(CellType.City, CellSkin.Classic),
        new(CellType.City, CellSkin.Fantasy),
        new(CellType.City, CellSkin.Wonderland),
        new(CellType.Resort, CellSkin.Classic),
        new(CellType.Resort, CellSkin.Fantasy),
        new(CellType.AliceRoom, CellSkin.Wonderland),
        new(CellType.Tax, CellSkin.Classic),
        new(CellType.Tax, CellSkin.Wonderland),
        new(CellType.Chance, CellSkin.Classic),
        new(CellType.Chance, CellSkin.Wonderland),
        new(CellType.Obelisk, CellSkin.Fantasy),
    ];

    /// <summary>As the game's own board of that theme is called.</summary>
    public static LocaleKey NameOf(CellSkin theme) => $"map_txt_skin_01_map_0{(int)theme + 1}_name";

    public static IReadOnlyList<CellKind> For(CellType type) =>
        type == CellType.Start ? Starts
        : Corners.Any(kind => kind.Type == type) ? Corners
        : Sides;

    /// <summary>Whether a kind can stand where another stands. The game's own boards have two more than their makers can choose.</summary>
    public static bool Exists(CellType place, CellKind kind) =>
        For(place).Contains(kind)
        || kind is { Type: CellType.Chance or CellType.Tax, Skin: CellSkin.Fantasy } && For(place).Any(other => other.Type == kind.Type);

    /// <summary>
    /// Makes a cell another kind. What the new type needs and the cell lacks it gets from the theme's own board, or from another where that one has
    /// no such cell.
    /// </summary>
    public static void Change(World world, CellData cell, CellKind kind)
    {
        bool isAlike = AreAlike(cell.CellType, kind.Type);
        cell.SetCellType(kind.Type);
        cell.CellSkin = kind.Skin;
        cell.DisableAfterTurnCommands = kind.Type == CellType.Start && kind.Skin != CellSkin.Classic;
        cell.CellNameLocalizationKey = CellNameUtil.GetCellLocalizedNameKey(kind.Type, kind.Skin, cell.CellId);
        if (
            Enum.GetValues<CellSkin>()
                .OrderByDescending(skin => skin == kind.Skin)
                .SelectMany(skin =>
                    world
                        .Assets.Load<MapConfig>($"match/maps/{skin}Map")!
                        .AllCells.Select(raw => raw.CellData)
                        .Where(other => other.CellType == kind.Type)
                        .OrderBy(other => Math.Abs(other.CellId - cell.CellId))
                )
                .FirstOrDefault()
            is not { } model
        )
            return;
        if (kind.Type.IsBuilding() && cell.LevelSettingsArray.Count != model.LevelSettingsArray.Count)
            cell.LevelSettingsArray = model.LevelSettingsArray;
        cell.CellControlBonusArray = model.CellControlBonusArray;
        // What the maker has set of a ticket holds for the next dragon, too.
        if (isAlike)
            return;
        (cell.RepurchaseMultiplier, cell.RentControlBonusMultiplier) = (model.RepurchaseMultiplier, model.RentControlBonusMultiplier);
        (cell.TrapSettings, cell.TaxSettings) = (model.TrapSettings, model.TaxSettings);
        (cell.TournamentSettings, cell.TravelSettings) = (model.TournamentSettings, model.TravelSettings);
    }

    /// <summary>They have the same sums to set.</summary>
    static bool AreAlike(CellType one, CellType other) =>
        one == other
        || one.IsTrap() && other.IsTrap()
        || IsTravel(one) && IsTravel(other)
        || one.IsUpgradableBuildingCell() && other.IsUpgradableBuildingCell()
        || one.IsNotUpgradableBuildingCell() && other.IsNotUpgradableBuildingCell();

    static bool IsTravel(CellType type) => type is CellType.Travel or CellType.TravelNextTurn or CellType.TravelWonderland;
}
