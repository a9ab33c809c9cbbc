using System.Numerics;

namespace Mercavia;

/// <summary>The looks of one seat on a screen.</summary>
public sealed class PlayerAttributes : IPlayerAttributes, IPlayerAttributesEvents
{
    public event Action<string, PlayerColor>? CharacterColorChanged;

    public event Action<CharacterChangedEventArgs>? CharacterChanged;

    public event Action<string>? DiceChanged;

    public event Action<string>? Smile3DChanged;

    public event Action? Released;

    public string PlayerIconId { get; private set; } = "";

    public PlayerColor PlayerColor { get; private set; }

    public string DiceId { get; private set; } = "";

    public string Smile3DId { get; private set; } = "";

    public void SetAttributes(
        string iconId,
        PlayerColor color,
        string diceId,
        Vector3? overrideScale = null,
        Vector3? overridePosition = null,
        string smile3DId = "",
        bool useMasking = true
    )
    {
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
        if (Smile3DId != smile3DId)
        {
            Smile3DId = smile3DId;
            Smile3DChanged?.Invoke(smile3DId);
        }
    }

    public void Release()
    {
        (PlayerIconId, PlayerColor, DiceId) = ("", PlayerColor.Undefined, "");
        Released?.Invoke();
    }
}
