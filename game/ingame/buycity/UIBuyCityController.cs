namespace Mercavia;

/// <summary>
/// Lets a player buy the city on which he stands, or build it up, by as many levels as he can pay at once. It answers with the level, or −1.
/// </summary>
[MatchWindow(LogicAtomWindowGameplay.WndGamePlayBuyCity)]
[MatchWindow(LogicAtomWindowGameplay.WndGamePlayBuyAliceRoom)]
public sealed class UIBuyCityController(IContext context, GameView match, IGameViewConfig looks)
    : TurnWindow<BuyCityTurnConfig, int>(context)
{
    UIBuyCityView _view = null!;
    int _level;
    bool _isTutorial;

    BuildingBase Building => Turn.Cell.Building!;

    protected override int NoAnswer => -1;

    /// <param name="more">Whether it is a lesson, which can't be left.</param>
    protected override void Open(IUIBinder binder, object?[] more)
    {
        _isTutorial = more is [true, ..];
        _view = CreateView<UIBuyCityView>(binder, TemplateOf(Turn.Cell.CellData), GUILayer.TopWindows, WindowId);
        if (!_isTutorial)
            BoardLight.Add(_view.Object, match, [Turn.Cell.Id]);
        var owner = Turn.Cell.GetOwner() ?? Turn.Player;
        _view.SetCity(
            Turn.Cell.NameLocalizationKey,
            SuitLook.Of(Turn.Cell.CellData.SuitId).Band,
            [
                .. Enumerable
                    .Range(0, Building.MaxLevel + 1)
                    .Select(level =>
                        (
                            CellNameUtil.GetLevelNameKey(Turn.Cell.CellData, level),
                            looks.PlotOf(Turn.Cell, Turn.Player, level, owner.Color, 1)
                        )
                    ),
            ]
        );
        Select(Building.Level + 1);
    }

    string TemplateOf(CellData cell)
    {
        var names = CellViewProvider.GetWindowViewsConfig(cell.CellSkin)!;
        return cell.CellType == CellType.AliceRoom
            ? names.WindowBuyAliceRoomWindowData.PrefabName
            : string.Format(names.WindowBuyCityWindowData.PrefabName, (int)cell.SuitId);
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndGamePlayBuyCityConfirm, () => Answer(_level), WindowId);
        for (int level = 0; level <= Building.MaxLevel; level++)
            binder.BindAction(EventSource.WndGamePlayBuyCityLevelSelect, Select, level);
    }

    void Select(int level)
    {
        _level = level;
        _view.ShowLevel(Turn, level, Turn.PayingPlayer == Turn.Player ? null : match.NameOf(Turn.PayingPlayer));
    }

    public override void Escape()
    {
        if (!_isTutorial)
            base.Escape();
    }
}
