using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// What the view of a match asks of the players' panels, which stand round the board. The controller of
/// <see cref="LogicAtomWindowGameplay.WndGameHud"/> is one; it also lends each panel as <see cref="EventSource.WndGameHudPlayer"/>, numbered by
/// its place.
/// </summary>
public interface IGameHud
{
    /// <summary>Where a player's dice come to rest while the board is seen from near, one place for each die.</summary>
    IReadOnlyList<RectTransform> GetDicesThrowTransform(int place);

    /// <summary>Lights the panel of whoever has the turn, and only that; none for null.</summary>
    void ShowTurn(Player? player);

    /// <summary>What stands on his panel; null while there is none.</summary>
    string? NameOf(Player player);

    /// <summary>Where a player's panel hangs in the world.</summary>
    Vector3 GetPanelPosition(Player player);

    /// <summary>What a player has by now shows together with what is queued next, not before.</summary>
    void ShowSumNext(int place);

    /// <summary>Shows beside a panel what its player got or lost, and counts it up there.</summary>
    /// <param name="delay">Seconds until then.</param>
    void ShowChange(int place, long change, float delay);

    void ShowDiceSumText(Player player, string text);

    void HideDiceSumText(Player player);

    /// <summary>Tells in a line who comes and goes. The match goes on.</summary>
    void Tell(Player about, string words);

    /// <summary>Says on a player's panel what he is doing.</summary>
    void ShowHintBubble(Player player, LocaleKey key);

    void HideHintBubble(Player player);
}
