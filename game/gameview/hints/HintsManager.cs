using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Points at whoever has the turn, and says what he is doing. Seen from near a pawn may be out of sight: then its player's panel says it.
/// </summary>
public sealed class HintsManager
{
    readonly GameView _view;
    readonly ActivePlayerMark _mark;
    readonly Bubble _bubble;
    Player? _speaksOnPanel;

    /// <param name="parent">Where pawns stand.</param>
    public HintsManager(GameView view, SceneObject parent)
    {
        _view = view;
        _mark = parent.World.Assets.Load<Template>(ActivePlayerMark.TemplateName)!.Instantiate<ActivePlayerMark>(parent);
        _bubble = parent.World.Assets.Load<Template>(Bubble.TemplateName)!.Instantiate<Bubble>(parent);
        _mark.Object.Active = _bubble.Object.Active = false;
    }

    public void ShowArrow(Player player)
    {
        if (_view.GetCharacterView(player) is not { } pawn)
            return;
        _mark.SetColor(player.Color);
        _mark.Object.SetParent(pawn.GetRoot().Transform.Object, keepWorldPlace: false);
        _mark.Object.Active = true;
    }

    public void ShowBubble(Player player, LocaleKey key)
    {
        HideBubble();
        if (_view.ZoomService.IsZoomed && _view.Hud is { } hud)
        {
            hud.ShowHintBubble(player, key);
            _speaksOnPanel = player;
        }
        else if (_view.GetCharacterView(player) is { } pawn)
        {
            _bubble.Object.SetParent(pawn.GetRoot().Transform.Object, keepWorldPlace: false);
            _bubble.Object.Active = true;
            _bubble.SetTextLocaleKey(key);
        }
    }

    public void HideBubble()
    {
        if (_speaksOnPanel != null)
            _view.Hud?.HideHintBubble(_speaksOnPanel);
        _speaksOnPanel = null;
        _bubble.Object.Active = false;
    }
}
