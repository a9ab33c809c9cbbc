namespace Mercavia;

/// <summary>What a player in a lobby looks like: pawn, colour, dice, and what he throws. It tells what changes.</summary>
public sealed class PlayerAttributes
{
    public event Action? CharacterChanged;

    /// <summary>The same pawn in another colour.</summary>
    public event Action? CharacterColorChanged;

    public event Action? DiceChanged;

    public event Action? Smile3DChanged;

    /// <summary>Nobody sits here any more.</summary>
    public event Action? Released;

    public string PlayerIconId { get; private set; } = "";

    public PlayerColor PlayerColor { get; private set; } = PlayerColor.Undefined;

    public string DiceId { get; private set; } = "";

    public string Smile3DId { get; private set; } = "";

    public void SetAttributes(string iconId, PlayerColor color, string diceId, string smile3DId)
    {
        bool sameCharacter = PlayerIconId == iconId, sameColor = PlayerColor == color;
        (PlayerIconId, PlayerColor) = (iconId, color);
        if (!sameCharacter)
            CharacterChanged?.Invoke();
        else if (!sameColor)
            CharacterColorChanged?.Invoke();
        if (DiceId != diceId)
        {
            DiceId = diceId;
            DiceChanged?.Invoke();
        }
        if (Smile3DId == smile3DId)
            return;
        Smile3DId = smile3DId;
        Smile3DChanged?.Invoke();
    }

    public void Release()
    {
        (PlayerIconId, PlayerColor, DiceId, Smile3DId) = ("", PlayerColor.Undefined, "", "");
        Released?.Invoke();
    }
}
