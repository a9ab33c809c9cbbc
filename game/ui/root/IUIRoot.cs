namespace Mercavia;

/// <summary>Everything that the interface stands on: its layers, the busy sign over them, the ground behind the menus.</summary>
public interface IUIRoot
{
    IGUILayerHolder GuiLayerHolder { get; }

    bool IsSpinnerVisible { get; }

    /// <summary>Covers the screen while something is under way. It stays until the last reason is taken back.</summary>
    void ShowSpinner(SpinnerFlag flag);

    void HideSpinner(SpinnerFlag flag);

    /// <summary>
    /// What Back does in the menus; false when nobody there takes it. While something is under way, only a dialog hears it, which lies over the
    /// busy sign.
    /// </summary>
    bool GoBack();

    void SetBackgroundState(UIBackgroundState state);

    /// <summary>Lets the version stand among the things of a match.</summary>
    void SetVersionSortingOrder(int order);

    void DisableVersionSortingOverride();
}
