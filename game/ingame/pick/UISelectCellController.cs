namespace Mercavia;

/// <summary>Frames the choice of a cell, which is made on the board: whoever asked hears it there and closes the window.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndSelectCell)]
public class UISelectCellController(IContext context, GameView match) : Window<LogicAtomWindowGameplay>(context)
{
    CellPicking? _picking;

    protected virtual string TemplateName => WindowNames.UISelectCell;

    /// <summary>The cell under the pointer shines.</summary>
    protected virtual bool DoHighlightCells => true;

    /// <param name="args">The <see cref="CellSelectorInitData"/>, and what is to begin with the window.</param>
    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        var data = (CellSelectorInitData)args[0]!;
        (args.ElementAtOrDefault(1) as Action)?.Invoke();
        var view = CreateView<UISelectCell>(binder, TemplateName, GUILayer.TopWindows);
        view.ShowCancel(data.DoShowCancelButton);
        view.SetKind(data.CellSelectorType);
        view.SetTitle(data.TitleRxLocale);
        view.SetLines(data.LinesInfo);
        if (data.CellIds.Count > 0)
            _picking = CellPicking.Add(view.Object, match, data.CellIds, DoHighlightCells, data.Outcome);
    }

    protected override void OnBindAction(IUIBinder binder) =>
        binder.BindAction(EventSource.WndSelectCellCancelBtn, () => Close(WindowResult.Cancel));

    protected override void OnClose()
    {
        _picking?.End();
        _picking = null;
    }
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
