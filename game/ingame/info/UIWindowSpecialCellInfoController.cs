using Mercavia.Engine;

namespace Mercavia;

/// <summary>Tells the rule of a cell that nobody can buy.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndSpecialCellInfo)]
public sealed class UIWindowSpecialCellInfoController(IContext context, GameView match)
    : RequestWindow<LogicAtomWindowGameplay, CellInfo>(context)
{
    protected override void Open(IUIBinder binder, CellInfo request)
    {
        var cell = request.Cell;
        var data = cell.CellData;
        var skin = CellViewProvider.GetSpecialCellsSkinsConfig(data.CellSkin)?.GetData(data.CellType);
        var template = CellViewProvider.GetWindowViewsConfig(data.CellSkin)!.WindowSpecialCellInfoWindowData.PrefabName;
        var view = CreateView<UIWindowSpecialCellInfo>(binder, template, GUILayer.TopWindows, WindowId);
        BoardLight.Add(view.Object, match, [cell.Id]);
        var suit = SuitLook.Of(data.SuitId);
        view.Show(
            cell.NameLocalizationKey,
            suit.Band,
            skin != null && World.Assets.Load<Sprite>(skin.SpriteName) is { } ground
                ? new CellLook(ground, World.Assets.TryLoad<Sprite>(skin.SpriteName + "_Landmark", out var landmark) ? landmark : null)
                : new PlateLook(suit.Top),
            Localization.GetRxLocale(skin?.DescriptionLocaleKey, ArgumentOf(data))
        );
    }

    static object? ArgumentOf(CellData data) =>
        data.CellType switch
        {
            CellType.TravelNextTurn or CellType.Travel or CellType.TravelWonderland => Formatter.FormatUint(
                data.TravelSettings.TravelPrice
            ),
            CellType.Island or CellType.RogueTrap or CellType.Court => Formatter.FormatUint(data.TrapSettings.TrapReleaseCost),
            CellType.Tax => (int)(data.TaxSettings.TaxAmount * 100),
            CellType.Tournament => Formatter.FormatUint(data.TournamentSettings.TournamentPrice),
            _ => null,
        };
}
