namespace Mercavia;

/// <summary>The channels of the mixer that the game plays into, named as they are there.</summary>
public enum NamesMixerGroup
{
    Master = 0,
    SoundFx = 1,
    Ambience = 2,
    Music = 3,

    /// <summary>What the player hears even where other effects are silenced.</summary>
    UnmutableFx = 4,
}
