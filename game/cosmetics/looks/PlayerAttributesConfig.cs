using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where a pawn is shown besides the board.</summary>
public enum UISource
{
    None = 0,
    Offers = 1,
    Previews = 2,
    Leagues = 3,
}

/// <summary>Where the looks of one seat are shown. A screen may leave out any of the places.</summary>
public interface IPlayerAttributesConfig
{
    UISource Source { get; }

    IPlayerAttributesEvents PlayerAttributesEvents { get; }

    SceneObject? CharacterPlaceholder { get; }

    /// <summary>Carries an <see cref="IUISpriteView"/>, as the next one does.</summary>
    SceneObject? DicePlaceholder { get; }

    SceneObject? Smile3DPlaceholder { get; }
}

public sealed record PlayerAttributesConfig(
    UISource Source,
    IPlayerAttributesEvents PlayerAttributesEvents,
    SceneObject? CharacterPlaceholder,
    SceneObject? DicePlaceholder,
    SceneObject? Smile3DPlaceholder
) : IPlayerAttributesConfig;
