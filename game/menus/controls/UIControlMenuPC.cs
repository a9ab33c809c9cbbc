using Mercavia.Engine;

namespace Mercavia;

/// <summary>One panel for mouse and keyboard, and one for each gamepad.</summary>
public sealed class UIControlMenuPC : UIWindowCommonView
{
    SceneObject _controlPanelsContainer = null!;

    public ControlMenuPanel CreateControlPanel(Picture art, Phrase name, bool isChosen)
    {
        var panel = ControlMenuPanel.Add(_controlPanelsContainer, art, name);
        panel.ControlButton.Chosen = isChosen;
        return panel;
    }

    public void RemoveCurrentControlPanels()
    {
        foreach (var panel in _controlPanelsContainer.Children.ToArray())
            panel.Destroy();
    }

    [Template(WindowNames.UIControlMenuPC)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIControlMenuPC>();
        var body = view.Frame(Locales.GameUI.WindowControlTitleTxt, 720).Body;
        Kit.Body(body, Locales.GameUI.WindowControlChoiceControlTxt).Aligned(Alignment.Center);
        view._controlPanelsContainer = body.AddRect("Panels");
        var column = view._controlPanelsContainer.Add<ColumnLayout>();
        (column.StretchesWidth, column.Spacing, column.Padding) = (
            true,
            Space.Normal,
            new Padding(Space.Tight, Space.Small, Space.Small, 0)
        );
    }
}
