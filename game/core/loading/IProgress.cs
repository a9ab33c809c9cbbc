namespace Mercavia;

/// <summary>Tells the connecting window how far loading has come.</summary>
public interface IProgress
{
    /// <summary>From 0 to 1.</summary>
    event EventHandler<float> ProgressChanged;

    event EventHandler ProgressEnded;

    void SetProgress(float fraction);

    void EndProgress();
}
