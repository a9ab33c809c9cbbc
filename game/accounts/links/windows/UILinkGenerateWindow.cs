using Mercavia.Engine;

namespace Mercavia;

/// <summary>A button that makes a code, or the code and the time that it has left.</summary>
public sealed partial class UILinkGenerateWindow : UIWindowCommonView
{
    SceneObject _widgetContainer = null!;
    Text _widget = null!,
        _words = null!;

    public TileButton Generate { get; private set; } = null!;

    public TileButton Done { get; private set; } = null!;

    public Text Timer { get; private set; } = null!;

    public void ShowCode(string code)
    {
        _widget.Content = code;
        SetCodeActive(true);
    }

    /// <summary>There is no code, or none any more.</summary>
    public void ClearCode() => SetCodeActive(false);

    void SetCodeActive(bool active)
    {
        _words.Translate(active ? Locales.GameUI.LinkingstepsTxtDescriptionGenerate : Locales.GameUI.LinkingstepsTxtDescription);
        _widgetContainer.Active = Done.Object.Active = active;
        Generate.Object.Active = !active;
    }
}
