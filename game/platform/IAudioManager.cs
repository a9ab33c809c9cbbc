namespace Mercavia;

/// <summary>Plays sounds by the names of their recipes.</summary>
public interface IAudioManager
{
    void PlayFx(string name);
}
