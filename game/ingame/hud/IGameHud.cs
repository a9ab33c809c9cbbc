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

    void ShowDiceSumText(Player player, string text);

    void HideDiceSumText(Player player);

    /// <summary>Says on a player's panel what he is doing.</summary>
    void ShowHintBubble(Player player, LocaleKey key);

    void HideHintBubble(Player player);
}
