/*
 * Holds what a seat looks like and tells listeners only about what differs from before.
 * SetAttributes compares icon, colour, dice and smile with the stored values, and each new value
 * is stored before its event is raised, so a handler that reads the properties sees it. Release
 * forgets the player and raises Released alone.
 */
using System.Numerics;

namespace Mercavia;

/// <summary>The looks of one seat on a screen.</summary>
public sealed class PlayerAttributes : IPlayerAttributes, IPlayerAttributesEvents
{
    public event Action<string, PlayerColor>? CharacterColorChanged;

    public event Action<CharacterChangedEventArgs>? CharacterChanged;

    public event Action<string>? DiceChanged;

    public event Action<string?>? Smile3DChanged;

    public event Action? Released;

    public string? PlayerIconId { get; private set; }

    public PlayerColor PlayerColor { get; private set; }

    public string? DiceId { get; private set; }

    public string? Smile3DId { get; private set; }

    public void SetAttributes(
        string iconId,
        PlayerColor color,
        string diceId,
        Vector3? overrideScale = null,
        Vector3? overridePosition = null,
        string? smile3DId = null,
        bool useMasking = true
    )
    {
        // A new icon brings its colour along, so icon and colour changing together raise
        // CharacterChanged alone. Scale, position and masking travel only with that event: when
        // just they differ, nothing is raised.
        if (PlayerIconId != iconId)
        {
            (PlayerIconId, PlayerColor) = (iconId, color);
            CharacterChanged?.Invoke(new CharacterChangedEventArgs(iconId, color, overrideScale, overridePosition, useMasking));
        }
        else if (PlayerColor != color)
        {
            PlayerColor = color;
            CharacterColorChanged?.Invoke(iconId, color);
        }
        if (DiceId != diceId)
        {
            DiceId = diceId;
            DiceChanged?.Invoke(diceId);
        }
        // Leaving smile3DId out counts as null, so such a call takes away a smile set earlier.
        if (Smile3DId != smile3DId)
        {
            Smile3DId = smile3DId;
            Smile3DChanged?.Invoke(smile3DId);
        }
    }

    /// <summary>What a seat tells of its player.</summary>
    /// <param name="smile3DId">Seats don't know it.</param>
    public void SetAttributes(RoomPlayerInfo seat, PlayerColor color, string? smile3DId = null) =>
        SetAttributes(seat.IconId ?? "", color, seat.DiceId ?? "", smile3DId: smile3DId);

    /// <summary>
    /// With the icon and dice back at null, the next SetAttributes announces both again, even for
    /// the same player.
    /// </summary>
    public void Release()
    {
        (PlayerIconId, PlayerColor, DiceId) = (null, PlayerColor.Undefined, null);
        Released?.Invoke();
    }
}
