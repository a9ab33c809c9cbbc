/*
 * Runs the emoji of a match: a button opens and closes their panel, those received appear at the
 * sender's panel, and those thrown fly between two panels. InitializeSmiles connects all this and
 * reads _view and _panels, so both have to be set before it is called. Plain emoji come through
 * the sender's events, while throws and the basket go through a SmilesService that is made only
 * where this client has a player of its own.
 */
using Mercavia.Engine;
using R3;

namespace Mercavia;

public sealed partial class UIGameHUDController
{
    PlayersHolder Players => match.Board.PlayersHolder;

    void InitializeSmiles()
    {
        sender.SmileRecieved += ShowSmile;
        sender.SmileSended += CloseSmiles;
        AtClose(() =>
        {
            sender.SmileRecieved -= ShowSmile;
            sender.SmileSended -= CloseSmiles;
        });
        _view.ShowBasket(Players.SelfPlayer != null);
        // Who only watches stops here: received emoji still show, but nothing thrown is drawn and
        // a press on a panel throws nothing.
        if (Players.SelfPlayer == null)
            return;
        var smiles = AtClose(new SmilesService(Context, Players, messages) { MaySpend = () => match.MaySpend });
        AtClose(smiles.ObserveThrow(ShowThrow));
        foreach (var panel in _panels)
            panel.View.ClearBind(() => smiles.Throw(panel.Player, match.PersonHere));
        var basket = _view.Basket;
        basket.ClearBind(smiles.PurchaseBasket);
        smiles.BasketPrice.Subscribe(basket.SetPrice);
        smiles.RemainingThrows.Subscribe(left =>
        {
            basket.SetCount(left);
            if (left == 0)
                basket.EnableBuyState();
        });
        smiles.ObserveBasketPurchase().Subscribe(_ => basket.SetCooldownState(false));
    }

    void ShowSmile(SmileMessage message)
    {
        if (SmileSpriteFactory.Create(message.Smile) is not { IsNone: false } picture)
            return;
        if (ViewOf(message.SenderId) is { } panel)
        {
            panel.ShowSmile(picture.Load(World)!);
            AudioManager?.PlayFx(Sounds.EmojiPop);
        }
        else
            Log.Error($"Can't show smile. Player with id <{message.SenderId}> doesn't exist");
    }

    /// <summary>What is thrown flies from panel to panel, whatever else goes on.</summary>
    void ShowThrow(ThrowSmileMessage thrown)
    {
        if (
            ViewOf(thrown.SenderId) is not { } from
            || ViewOf(thrown.TargetId) is not { } to
            || Smiles3DSet.GetDefinition(thrown.Smile) is not { } emoji
        )
            return;
        var shot = new SmileShotController(emoji, _view);
        // Both handlers are attached before Play, so that neither the hit nor the finish can be
        // missed. The shot is disposed of at its finish.
        shot.ObserveFinish().Subscribe(_ => shot.Dispose());
        shot.Hit += () => AudioManager?.PlayFx(Sounds.EmojiPop);
        AudioManager?.PlayFx(Sounds.EmojiThrow);
        shot.Play(new(from.ThrowSmilePoint, to.ThrowSmilePoint, null, from.PlayerViewPositionType, to.PlayerViewPositionType));
    }

    /// <summary>
    /// PlaceInView is the index into Panels. An unknown id gives null, which ShowSmile logs and
    /// ShowThrow passes over.
    /// </summary>
    PlayerView? ViewOf(string id) => Players.GetPlayerById(id) is { } player ? _view.Panels[player.PlaceInView] : null;

    void OnClickShowSmilesButton()
    {
        const LogicAtomWindowGameplay Panel = LogicAtomWindowGameplay.WndHudSmilesPanel;
        // An open panel is dealt with before muting is asked about; the other way round, it could
        // not be closed here once emoji are muted.
        if (match.UIManager.IsWindowOpened(Panel))
        {
            CloseSmiles();
            return;
        }
        if (Variables.DoMuteEmojis)
        {
            LobbyUIManager.TellEmojiMuted();
            return;
        }
        _view.ShowMissClick(true);
        match.UIManager.Show(new EmojiPanel(_view.SmilesPosition))?.OnAfterClosed(_ => HideMissClick());
    }

    void HideMissClick()
    {
        // The emoji panel may close after the HUD's own view is gone.
        if (_view.Alive())
            _view.ShowMissClick(false);
    }

    void CloseSmiles()
    {
        // Runs after each sent emoji too, when the panel may already be shut.
        if (match.UIManager.IsWindowOpened(LogicAtomWindowGameplay.WndHudSmilesPanel))
            match.UIManager.CloseWindow(LogicAtomWindowGameplay.WndHudSmilesPanel, WindowResult.Back);
    }
}
