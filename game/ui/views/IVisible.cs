namespace Mercavia;

/// <summary>Something that can be hidden and shown again while it lives on.</summary>
public interface IVisible
{
    event Action? VisibilityChanged;

    /// <summary>Whether it is shown as far as it decides itself; what it stands on may be hidden.</summary>
    bool IsVisible { get; }

    void Show();

    void Hide();
}
