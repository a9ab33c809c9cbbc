/*
 * Opens a window that explains a special cell: it creates the view from the skin's template,
 * lights the cell and fills in picture, rule and turns once, with no later renewal.
 */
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
        var template = CellViewProvider.GetWindowViewsConfig(data.CellSkin)!.WindowSpecialCellInfoWindowData.PrefabName;
        var view = CreateView<UIWindowSpecialCellInfo>(binder, template, GUILayer.TopWindows, WindowId);
        BoardLight.Add(view.Object, match, [cell.Id]);
        var (picture, rule) = SpecialCells.Describe(CellViewProvider, data);
        // When the match's rules put the largest tournament modifier at 0, this text replaces the
        // usual rule.
        if (data.CellType == CellType.Tournament && match.Board.RulesConfig.GeneralSettings.MaxTournamentModifier == 0)
            rule = Localization.GetRxLocale(match.GetText(LocalesTypes.Feedback_CantSetTournament_ZeroMultiplier));
        // Trap settings are read only for traps; other cells pass 0 turns.
        int turns = data.CellType.IsTrap() ? data.TrapSettings.TrapDuration : 0;
        view.Show(cell.NameLocalizationKey, SuitLook.Of(data.SuitId).Band, picture, Phrase.Of(rule), turns);
    }
}
