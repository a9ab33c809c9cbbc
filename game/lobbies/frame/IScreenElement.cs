namespace Mercavia;

/// <summary>A part of a screen that comes and goes as one.</summary>
public interface IScreenElement
{
    void Show();

    void Hide();

    /// <summary>Begins anew, as if it had just come.</summary>
    void Reset();
}
