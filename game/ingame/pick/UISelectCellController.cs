namespace Mercavia;

/// <summary>Frames the choice of a cell, which is made on the board: whoever asked hears it there and closes the window.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndSelectCell)]
public class UISelectCellController(IContext context, GameView match)
    : RequestWindow<LogicAtomWindowGameplay, CellSelectorInitData>(context)
{
    UISelectCell _view = null!;

    protected virtual string TemplateName => WindowNames.UISelectCell;

    /// <summary>The cell under the pointer shines.</summary>
    protected virtual bool DoHighlightCells => true;

    protected override void Open(IUIBinder binder, CellSelectorInitData request)
    {
        request.Begin?.Invoke();
        _view = CreateView<UISelectCell>(binder, TemplateName, GUILayer.TopWindows);
        _view.ShowCancel(request.DoShowCancelButton, request.CancelPicks);
        _view.SetKind(request.CellSelectorType, request.Art);
        _view.SetTitle(request.TitleRxLocale);
        _view.SetLines(request.LinesInfo);
        if (request.CellIds.Count > 0)
            AtClose(CellPicking.Add(_view.Object, match, request.CellIds, DoHighlightCells, request.Outcome).End);
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndSelectCellCancelBtn, () => Close(WindowResult.Cancel));

    /// <summary>Nobody loses by chance what he may pick: Back leads to the button that gives it up, and only then presses it.</summary>
    public override void Escape() => _view.TurnToCancel();
}

/// <summary>Asks whether the cell that was picked is really meant.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndSelectCellConfirm)]
public sealed class UISelectCellConfirmController(IContext context, GameView match) : UISelectCellController(context, match)
{
    protected override string TemplateName => WindowNames.UISelectCellConfirm;

    protected override bool DoHighlightCells => false;

    /// <summary>The cells are asked for once more, so nothing is lost.</summary>
    public override void Escape() => Close(WindowResult.Cancel);

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndSelectCellConfirmBtn, () => Close(WindowResult.Yes));
    }
}
