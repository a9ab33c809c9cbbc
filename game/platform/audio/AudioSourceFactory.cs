using Mercavia.Engine;

namespace Mercavia;

/// <summary>Makes all sources of sound on its own object, which stays when scenes change.</summary>
public sealed class AudioSourceFactory : Component, IFactory<AudioSource>
{
    public AudioSource Create() => Object.Add<AudioSource>();
}
