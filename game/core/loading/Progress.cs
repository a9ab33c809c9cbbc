/*
 * Clamps each fraction to 0 to 1 and raises it at once; nothing is kept, so late listeners miss
 * it.
 */
namespace Mercavia;

/// <summary>Passes it on.</summary>
public sealed class Progress : IProgress
{
    public event EventHandler<float>? ProgressChanged;
    public event EventHandler? ProgressEnded;

    public void SetProgress(float fraction) => ProgressChanged?.Invoke(this, Math.Clamp(fraction, 0, 1));

    public void EndProgress() => ProgressEnded?.Invoke(this, EventArgs.Empty);
}
