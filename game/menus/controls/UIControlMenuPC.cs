/*
 * Holds the device panels in a column, and a line of text about the input in use. Build makes the
 * frame on the window's root and sets the fields that the other methods need. Afterwards the
 * controller empties and refills the column through RemoveCurrentControlPanels and
 * CreateControlPanel, and writes the text through UpdateControlLabel.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One panel for mouse and keyboard, and one for each gamepad.</summary>
public sealed class UIControlMenuPC : UIWindowCommonView
{
    const float PanelHeight = 92;

    SceneObject _controlPanelsContainer = null!;
    Text _controlInfoLabel = null!;

    /// <summary>Its label is still to be written.</summary>
    public ControlMenuPanel CreateControlPanel(Picture art, bool isChosen)
    {
        // The width is given as 0 because the column stretches its children over its own width;
        // only the height counts here.
        var choice = Kit.Choice(_controlPanelsContainer).Sized(0, PanelHeight);
        Kit.Art(choice.Body, art, 64).At(0, .5f, 24, 0);
        choice.Chosen = isChosen;
        var panel = choice.Object.Add<ControlMenuPanel>();
        (panel.ControlButton, panel.LabelText) = (choice, Kit.Text(choice.Body, TextStyle.Strong).Beside().Fill(112, 0, 40, 0));
        return panel;
    }

    /// <summary>Says what is used just now, whatever its make.</summary>
    public void UpdateControlLabel(InputType input) =>
        _controlInfoLabel.Say(
            input == InputType.Standart ? Locales.GameUI.WindowControlStandartTxt : Locales.GameUI.WindowControlGamepadTxt
        );

    public void RemoveCurrentControlPanels()
    {
        // ToArray takes a copy, so destroying panels doesn't disturb the list being walked.
        foreach (var panel in _controlPanelsContainer.Children.ToArray())
            panel.Destroy();
    }

    [Template(WindowNames.UIControlMenuPC)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIControlMenuPC>();
        var body = view.Frame(Locales.GameUI.WindowControlTitleTxt, 720).Body;
        Kit.Body(body, Locales.GameUI.WindowControlChoiceControlTxt).Aligned(Alignment.Center);
        // Only panels belong in here, since RemoveCurrentControlPanels destroys each child; the
        // texts stand beside it in the body.
        view._controlPanelsContainer = body.AddRect("Panels");
        var column = view._controlPanelsContainer.Add<ColumnLayout>();
        (column.StretchesWidth, column.Spacing, column.Padding) = (
            true,
            Space.Normal,
            new Padding(Space.Tight, Space.Small, Space.Small, 0)
        );
        view._controlInfoLabel = Kit.Label(body).Aligned(Alignment.Center);
    }
}
