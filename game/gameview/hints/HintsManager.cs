using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Points at whoever has the turn, and says what he is doing. Seen from near a pawn may be out of sight: then its player's panel says it.
/// </summary>
public sealed class HintsManager
{
    readonly GameView _view;
    readonly ClipColorController _clipColorController;
    readonly SpriteBubble _bubbleHint;
    Player? _speaksOnPanel,
        _hasTurn;

    /// <param name="parent">Where pawns stand.</param>
    public HintsManager(GameView view, IParent parent)
    {
        _view = view;
        _clipColorController = CreateHint<ClipColorController>(ClipColorController.TemplateName);
        _bubbleHint = CreateHint<SpriteBubble>(SpriteBubble.TemplateName);
        _clipColorController.Hide();
        _bubbleHint.Hide();

        T CreateHint<T>(string name)
            where T : class => view.World.Assets.Load<Template>(name)!.Instantiate<T>(parent.Transform.Object);
    }

    /// <summary>The turn goes to a player: nothing points at the last one any more, and the arrow comes out of the new one's panel.</summary>
    /// <param name="player">Null while nobody has it.</param>
    public void PassTurn(Player? player)
    {
        if (player == _hasTurn)
            return;
        _hasTurn = player;
        var hud = _view.Hud;
        hud?.ShowTurn(player);
        HideArrow();
        if (player == null)
            return;
        ShowArrow(player);
        if (hud != null && _view.GetCharacterView(player) != null)
            _clipColorController.ComeFrom(hud.GetPanelPosition(player));
    }

    /// <summary>He is out.</summary>
    public void TakeTurn(Player player)
    {
        if (player == _hasTurn)
            PassTurn(null);
    }

    public void ShowArrow(Player player)
    {
        if (_view.GetCharacterView(player) is not { } pawn)
            return;
        _clipColorController.AttachTo(pawn.GetRoot());
        _clipColorController.CurrentColor = player.Color;
        _clipColorController.Show();
    }

    public void HideArrow() => _clipColorController.Hide();

    /// <param name="delay">Seconds until he says it, unless he is done before.</param>
    public void ShowBubble(Player player, LocaleKey key, float delay = 0)
    {
        HideBubble();
        if (delay > 0)
            _view.World.Tweens.Sequence(_bubbleHint).Rest(delay).Call(() => Speak(player, key));
        else
            Speak(player, key);
    }

    void Speak(Player player, LocaleKey key)
    {
        _view.Stage.Clear();
        _view.Stage.Enter(HideBubble);
        if (_view.ZoomService.IsZoomed && _view.Hud is { } hud)
        {
            hud.ShowHintBubble(player, key);
            _speaksOnPanel = player;
        }
        else if (_view.GetCharacterView(player) is { } pawn)
        {
            _bubbleHint.AttachTo(pawn.GetRoot());
            _bubbleHint.Speaker = player.Color;
            _bubbleHint.Show();
            _bubbleHint.SetTextLocaleKey(key);
        }
    }

    public void HideBubble()
    {
        if (_speaksOnPanel != null)
            _view.Hud?.HideHintBubble(_speaksOnPanel);
        _speaksOnPanel = null;
        _view.World.Tweens.Kill(_bubbleHint);
        _bubbleHint.Hide();
    }
}
