using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets a player buy the city on which he stands, or build it up, by as many levels as he can pay at once.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGamePlayBuyCity)]
public class UIBuyCityController(IContext context, IGameViewConfig looks)
    : UIWindowCommonController<LogicAtomWindowGameplay>(context),
        ITurnWindow
{
    BuyCityTurnConfig _config = null!;
    UIBuyCityView _view = null!;
    Action<int, bool>? _onDone;
    int _level;
    bool _isTutorial;

    /// <summary>Each opening has its own listeners.</summary>
    event Action<WindowResult>? ITurnWindow.Closed
    {
        add => OnAfterClosed(value!);
        remove { }
    }

    BuildingBase Building => _config.Cell.Building!;

    /// <param name="args">The <see cref="BuyCityTurnConfig"/>, who hears the level and whether time made the choice, and whether it is a lesson.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _config = (BuyCityTurnConfig)args[0]!;
        if (_config.Cell.Building == null)
        {
            Close();
            return;
        }
        _isTutorial = args.ElementAtOrDefault(2) is bool flag ? flag : _isTutorial;
        _view = CreateView<UIBuyCityView>(binder, TemplateOf(_config.Cell.CellData), GUILayer.TopWindows, WindowId);
        _onDone = (Action<int, bool>)args[1]!;
        _view.SetCell(_config.Cell, _config.Player, looks.FindBuilding(_config.Cell, _config.Player));
        Select(Building.Level + 1);
    }

    protected virtual string TemplateOf(CellData cell)
    {
        var names = CellViewProvider.GetWindowViewsConfig(cell.CellSkin)!;
        switch (cell.CellType)
        {
            case CellType.City:
                return string.Format(names.WindowBuyCityWindowData.PrefabName, (int)cell.SuitId);
            case CellType.AliceRoom:
                return names.WindowBuyAliceRoomWindowData.PrefabName;
            default:
                Log.Error($"Unrecognized cell for buy city: {cell.CellType}");
                return names.WindowBuyCityWindowData.PrefabName;
        }
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndGamePlayBuyCityConfirm, Confirm, WindowId);
        for (int level = 0; level <= Building.MaxLevel; level++)
            binder.BindAction(EventSource.WndGamePlayBuyCityLevelSelect, Select, level);
    }

    void Select(int level)
    {
        _level = level;
        _view.ShowLevel(Building, level, _config.MaxLevel);
    }

    void Confirm()
    {
        var done = _onDone;
        _onDone = null;
        Close();
        done?.Invoke(_level, false);
    }

    public override void Escape()
    {
        if (!_isTutorial)
            base.Escape();
    }

    protected override void OnMissClicked()
    {
        if (!_isTutorial)
            base.OnMissClicked();
    }

    protected override void OnAfterWindowClosed(WindowResult result)
    {
        base.OnAfterWindowClosed(result);
        var done = _onDone;
        _onDone = null;
        if (result != WindowResult.Quit)
            done?.Invoke(-1, false);
    }
}

/// <summary>The same for an Alice room.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndGamePlayBuyAliceRoom)]
public sealed class UIBuyAliceRoomController(IContext context, IGameViewConfig looks) : UIBuyCityController(context, looks)
{
    protected override string TemplateOf(CellData cell) =>
        CellViewProvider.GetWindowViewsConfig(cell.CellSkin)!.WindowBuyAliceRoomWindowData.PrefabName;
}
