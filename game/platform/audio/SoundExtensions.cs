using Mercavia.Engine;

namespace Mercavia;

public static class SoundExtensions
{
    /// <summary>Lets views be heard, in the moment in which something is seen. Whoever knows services has their audio manager.</summary>
    /// <param name="pitch">Half tones above the sound's own.</param>
    public static void PlayFx(this World world, string sound, float pitch = 0) =>
        world.Item(static world => new Context(world)).Get<IAudioManager>()?.PlayFx(sound, pitch);
}
