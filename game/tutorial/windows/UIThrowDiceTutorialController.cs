namespace Mercavia;

/// <summary>The dice of the lesson.</summary>
/// <param name="HasBoosters">They lie beside the dice.</param>
public sealed record TutorialDice(bool HasBoosters) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndDiceThrowTutorial;
}

/// <summary>Lets the player of the lesson throw. What the dice show, and when they are thrown, is the lesson's affair.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndDiceThrowTutorial)]
public sealed class UIThrowDiceTutorialController(IContext context) : RequestWindow<LogicAtomWindowGameplay, TutorialDice>(context)
{
    /// <summary>So many boosters lie there to be tried out.</summary>
    const int Boosters = 3;

    UIThrowDice _view = null!;

    protected override void Open(IUIBinder binder, TutorialDice request)
    {
        _view = CreateView<UIThrowDice>(binder, WindowNames.UIThrowDice, GUILayer.TopWindows);
        foreach (var (id, gadget) in _view.Gadgets)
        {
            gadget.ShowGadget(request.HasBoosters && id != GadgetID.ThrowAgain);
            gadget.SetQuantity(Boosters);
        }
        foreach (var widget in _view.Widgets)
            widget.SetVisible(false);
    }

    /// <summary>The dice are in the air.</summary>
    public void ShowThrown() => _view.ShowThrown();

    public override void Escape() { }
}
