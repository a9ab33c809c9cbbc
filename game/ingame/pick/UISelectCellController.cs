namespace Mercavia;

/// <summary>Frames the choice of a cell, which is made on the board: whoever asked hears it there and closes the window.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndSelectCell)]
public class UISelectCellController(IContext context, GameView match)
    : RequestWindow<LogicAtomWindowGameplay, CellSelectorInitData>(context)
{
    protected virtual string TemplateName => WindowNames.UISelectCell;

    /// <summary>The cell under the pointer shines.</summary>
    protected virtual bool DoHighlightCells => true;

    protected override void Open(IUIBinder binder, CellSelectorInitData request)
    {
        request.Begin?.Invoke();
        var view = CreateView<UISelectCell>(binder, TemplateName, GUILayer.TopWindows);
        view.ShowCancel(request.DoShowCancelButton, request.CancelPicks);
        view.SetKind(request.CellSelectorType, request.Art);
        view.SetTitle(request.TitleRxLocale);
        view.SetLines(request.LinesInfo);
        if (request.CellIds.Count > 0)
            AtClose(CellPicking.Add(view.Object, match, request.CellIds, DoHighlightCells, request.Outcome).End);
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndSelectCellCancelBtn, () => Close(WindowResult.Cancel));
}

/// <summary>Asks whether the cell that was picked is really meant.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndSelectCellConfirm)]
public sealed class UISelectCellConfirmController(IContext context, GameView match) : UISelectCellController(context, match)
{
    protected override string TemplateName => WindowNames.UISelectCellConfirm;

    protected override bool DoHighlightCells => false;

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndSelectCellConfirmBtn, () => Close(WindowResult.Yes));
    }
}
