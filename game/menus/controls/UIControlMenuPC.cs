using Mercavia.Engine;

namespace Mercavia;

/// <summary>One panel for mouse and keyboard, and one for each gamepad.</summary>
public sealed class UIControlMenuPC : UIWindowCommonView
{
    const float PanelHeight = 92;

    SceneObject _controlPanelsContainer = null!;

    /// <param name="name">A gamepad tells its own.</param>
    public Choice CreateControlPanel(Picture art, Phrase name, bool isChosen)
    {
        var panel = Kit.Choice(_controlPanelsContainer).Sized(0, PanelHeight);
        Kit.Art(panel.Body, art, 64).At(0, .5f, 24, 0);
        Kit.Text(panel.Body, TextStyle.Strong, name).Beside().Fill(112, 0, 40, 0);
        panel.Chosen = isChosen;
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
