using Mercavia.Engine;

namespace Mercavia;

/// <inheritdoc cref="IUIRoot"/>
public sealed partial class UIRoot : Component, IUIRoot
{
    readonly List<SpinnerFlag> _busy = new();

    /// <summary>Makes the root, and first makes the templates of the game known.</summary>
    public static UIRoot Open(World world)
    {
        if (world.Templates.Get(Name) == null)
            world.Templates.AddFrom(typeof(UIRoot).Assembly);
        world.Drawing.SetLayers(DrawingLayers.All);
        return world.Templates.Get(Name)!.Instantiate(world).Get<UIRoot>()!;
    }

    public GUILayersHolder GuiLayerHolder { get; private set; } = null!;

    public bool IsSpinnerVisible => _busy.Count > 0;

    public void ShowSpinner(SpinnerFlag flag)
    {
        if (!_busy.Contains(flag))
            _busy.Add(flag);
        ShowBusy($"#spinner show with flag: {flag}");
    }

    public void HideSpinner(SpinnerFlag flag)
    {
        _busy.Remove(flag);
        ShowBusy($"#spinner hide with flag: {flag}");
    }

    void ShowBusy(string line)
    {
        _spinner.SetFlags(_busy);
        _spinner.Object.Active = IsSpinnerVisible;
        World.Log.Info($"{line} (flags ({_busy.Count}): {string.Join(", ", _busy)})");
    }
}
