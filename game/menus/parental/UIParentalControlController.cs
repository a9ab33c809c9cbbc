namespace Mercavia;

/// <summary>
/// Lets nobody on who can't add: it closes with Yes once the answer is right. Whoever needs it registers it under a window of his own.
/// </summary>
public sealed class UIParentalControlController(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    readonly ParentalControlModel _model = new(context.World);
    UIParentalControlView _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIParentalControlView>(binder, WindowNames.UIParentalControl, GUILayer.ModalDialog, WindowId);
        foreach (var variant in _view.GetAnswerVariants())
            variant.AnswerSelected += CheckAnswer;
        SetTask();
    }

    void SetTask()
    {
        _model.GenerateNewTask();
        _view.SetAnswers(_model.GetNewAnswerVariants(_view.GetAnswersCount()));
        _view.SetTaskText(_model.GetCurrentTask());
    }

    void CheckAnswer(string answer)
    {
        if (_model.CheckAnswer(answer))
            Close(WindowResult.Yes);
        else
            SetTask();
    }
}
