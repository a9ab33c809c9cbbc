using Mercavia.Engine;

namespace Mercavia;

/// <summary>Cells that nobody can buy: how they look, and what happens there.</summary>
static class SpecialCells
{
    public static (Look Picture, IRxLocale? Rule) Describe(ICellViewCompositeProvider views, CellData cell)
    {
        var world = World.Current!;
        var skin = views.GetSpecialCellsSkinsConfig(cell.CellSkin)?.GetData(cell.CellType);
        return (
            skin != null && world.Assets.Load<Sprite>(skin.GroundSpriteName) is { } ground
                ? new CellLook(ground, world.Assets.Load<Sprite>(skin.SpriteName), null, Tiles.IsCorner(cell.CellType) ? .86f : 1)
                : new PlateLook(SuitLook.Of(cell.SuitId).Top),
            Localization.GetRxLocale(skin?.DescriptionLocaleKey, FeeOf(cell))
        );
    }

    /// <summary>What it means to own resorts: on some boards they win.</summary>
    public static LocaleKey DescribeResorts(RulesConfig rules) =>
        rules.WinConditions.Contains(WinConditionType.ResortsMonopoly) ? "resort_txt_description" : "resort_txt_description_rent";

    /// <summary>What such a cell asks of a player, as its rule names it.</summary>
    public static object? FeeOf(CellData data) =>
        data.CellType switch
        {
            CellType.TravelNextTurn or CellType.Travel or CellType.TravelWonderland => Formatter.FormatUint(
                data.TravelSettings.TravelPrice
            ),
            CellType.Island or CellType.RogueTrap or CellType.Court => Formatter.FormatUint(data.TrapSettings.TrapReleaseCost),
            CellType.Tax => (int)MathF.Round(data.TaxSettings.TaxAmount * 100),
            CellType.Tournament => Formatter.FormatUint(data.TournamentSettings.TournamentPrice),
            _ => null,
        };
}
