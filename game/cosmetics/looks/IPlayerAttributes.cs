using System.Numerics;

namespace Mercavia;

/// <summary>What a player in a lobby looks like: pawn, colour, dice, and what he throws.</summary>
public interface IPlayerAttributes
{
    /// <summary>Null while nobody sits here, as the next ones are.</summary>
    string? PlayerIconId { get; }

    PlayerColor PlayerColor { get; }

    string? DiceId { get; }

    string? Smile3DId { get; }

    /// <param name="overrideScale">Null leaves the pawn's own.</param>
    /// <param name="overridePosition">Null leaves the pawn where its place is.</param>
    /// <param name="useMasking">Whether the pawn shows only within its frame.</param>
    void SetAttributes(
        string iconId,
        PlayerColor color,
        string diceId,
        Vector3? overrideScale,
        Vector3? overridePosition,
        string? smile3DId,
        bool useMasking
    );

    /// <summary>Nobody sits here any more.</summary>
    void Release();
}

/// <summary>Another pawn for a seat.</summary>
public readonly record struct CharacterChangedEventArgs(
    string IconID,
    PlayerColor Color,
    Vector3? OverrideScale,
    Vector3? OverridePosition,
    bool UseMasking
);

/// <summary>Tells what changes about a player's looks.</summary>
public interface IPlayerAttributesEvents
{
    /// <summary>The same pawn in another colour.</summary>
    event Action<string, PlayerColor> CharacterColorChanged;

    event Action<CharacterChangedEventArgs> CharacterChanged;

    event Action<string> DiceChanged;

    event Action<string?> Smile3DChanged;

    event Action Released;
}
