using System.Globalization;

namespace Mercavia;

/// <summary>The dice of the lesson.</summary>
/// <param name="Booster">The one that the player is to use. Those that bend a throw lie beside the dice, the one that takes it back comes after it.</param>
public sealed record TutorialDice(Player Player, GadgetID Booster) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.WndDiceThrowTutorial;
}

/// <summary>Lets the player of the lesson throw. What the dice show, and when they are thrown, is the lesson's affair.</summary>
[MatchWindow(LogicAtomWindowGameplay.WndDiceThrowTutorial)]
public sealed class UIThrowDiceTutorialController(IContext context) : RequestWindow<LogicAtomWindowGameplay, TutorialDice>(context)
{
    /// <summary>So many may be used in the lesson.</summary>
    const int MostUses = 15;

    UIThrowDice _view = null!;
    int _usesLeft;

    protected override void Open(IUIBinder binder, TutorialDice request)
    {
        _view = CreateView<UIThrowDice>(binder, WindowNames.UIThrowDice, GUILayer.TopWindows);
        _usesLeft = MostUses - request.Player.SpendGadgets;
        ShowGadgets(id => !request.Booster.IsEmpty && request.Booster != GadgetID.ThrowAgain && id != GadgetID.ThrowAgain);
    }

    /// <summary>With the counters, when there are any.</summary>
    void ShowGadgets(Func<GadgetID, bool> isShown)
    {
        foreach (var (id, gadget) in _view.Gadgets)
        {
            gadget.ShowGadget(isShown(id));
            gadget.SetQuantity(TrialGadgetsPurchaser.Count);
        }
        foreach (var widget in _view.Widgets)
            if (!_view.Gadgets.Keys.Any(isShown))
                widget.SetVisible(false);
            else if (widget.GadgetType == GadgetWidgetType.TotalUsage)
                widget.SetValueByRxLocale(Localization.GetRxLocale("table_txt_bonus_left", _usesLeft)!);
            else
                widget.SetValueByText((Context.Get<IGadgetAccount>()?.Gold ?? 0).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The dice are in the air.</summary>
    public void ShowThrown() => _view.ShowThrown();

    /// <summary>They lie still, and may be thrown once more.</summary>
    public void ShowOffer()
    {
        ShowGadgets(static id => id == GadgetID.ThrowAgain);
        _view.ShowOffer();
    }

    public override void Escape() { }
}
