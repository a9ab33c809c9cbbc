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

    /// <summary>Number of the seat.</summary>
    int Index { get; }

    SceneObject? CharacterPlaceholder { get; }

    /// <summary>Carries an <see cref="IUISpriteView"/>, as the next one does.</summary>
    SceneObject? DicePlaceholder { get; }

    SceneObject? Smile3DPlaceholder { get; }
}

public sealed class PlayerAttributesConfig(
    UISource source,
    int index,
    IPlayerAttributesEvents attributes,
    SceneObject? characterPlaceholder,
    SceneObject? dicePlaceHolder,
    SceneObject? smile3DPlaceholder
) : IPlayerAttributesConfig
{
    public PlayerAttributesConfig(
        int index,
        IPlayerAttributesEvents attributes,
        SceneObject? characterPlaceholder,
        SceneObject? dicePlaceHolder,
        SceneObject? smile3DPlaceholder
    )
        : this(UISource.Offers, index, attributes, characterPlaceholder, dicePlaceHolder, smile3DPlaceholder) { }

    public UISource Source => source;

    public IPlayerAttributesEvents PlayerAttributesEvents => attributes;

    public int Index => index;

    public SceneObject? CharacterPlaceholder => characterPlaceholder;

    public SceneObject? DicePlaceholder => dicePlaceHolder;

    public SceneObject? Smile3DPlaceholder => smile3DPlaceholder;
}
