/*
 * Keeps two faces in the same place, the free seat and the card, and shows one at a time. Add
 * builds both and starts with the free one; later ShowFree and Show switch between them and may be
 * called again for whoever sits there next. Show sets colour, name, wins, chips, dice and avatar
 * anew each time, so that the card follows a change of player.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A seat at a tournament's table: free, or a card in the colour of who has it.</summary>
public sealed class TournamentSeatView : Component
{
    public const float Width = 560,
        Height = 220;

    SceneObject _free = null!,
        _die = null!,
        _purse = null!;
    Text _note = null!,
        _name = null!,
        _wins = null!,
        _chips = null!;
    Surface _card = null!,
        _purseGround = null!;
    Avatar _avatar = null!;
    Art _dice = null!;
    UIPlayerInfoPanelAnimator _animator = null!;

    /// <param name="isSearching">Somebody may come any moment.</param>
    public void ShowFree(bool isSearching)
    {
        (_free.Active, _card.Object.Active, _die.Active) = (true, false, isSearching);
        _note.Say(isSearching ? Locales.GameUI.LobbyTxtWaiting : Locales.GameUI.LobbyTxtEmptySlot);
    }

    /// <param name="services">Of the lobby.</param>
    public void Show(Entity services, RoomPlayerInfo seat, PlayerColor color)
    {
        _dice.Picture = Picture.At(services.DiceSet.GetDefinitionOrDefault(seat.DiceId).PreviewPath);
        var glaze = color.Glaze();
        (_free.Active, _card.Object.Active) = (false, true);
        // The colour comes with each call, so the look given in Add holds only until the first
        // Show.
        _card.Look = new TileLook(glaze, Radius.Panel, Edge.Large, Gloss: false, Ornament: .12f);
        _name.On(glaze).ShowName(nameof(TournamentSeatView), seat.SlotIndex, seat.DisplayedName);
        _name.LeadToProfile(seat.GameServiceId);
        _wins.Toned(glaze.Text).Say(seat.IsBot ? Locales.GameUI.LobbyTxtAi : Locales.GameUI.LobbyTxtPlayerStat(seat.ShownWins));
        _purseGround.Look = new PlateLook(glaze.Edge.Faint(.62f), 100);
        // Whoever plays for the house owns nothing.
        _purse.Active = !seat.IsBot;
        // Set for a bot too, though its purse is hidden just above.
        _chips.Say(seat.ShortChips());
        _avatar.Glaze = glaze;
        services.ShowPlayer(_avatar, seat, color);
        // Runs at each Show, even when the same player is shown again.
        _animator.StartAnimations();
    }

    public static TournamentSeatView Add(SceneObject parent, float x, float y)
    {
        var view = parent.AddRect("Seat").Add<TournamentSeatView>().Place(x, y, Width, Height);
        view._free = Kit.Surface(view.Object, new PlateLook(Ink.Dark.Faint(.66f), Radius.Panel, SKColors.White.Faint(.3f), 3))
            .Fill(0, 0, 0, 4)
            .Object;
        Kit.Surface(view._free, new PierLook(Free: true)).At(0, .5f, 24, 8, 230, 115);
        // Centred on the pier: 99 + 80 / 2 = 139, and 24 + 230 / 2 = 139.
        view._die = Kit.Spinner(view._free, Emoji.GameDie, 80).At(0, .5f, 99, -32).Object;
        view._note = Kit.Text(view._free, TextStyle.Name).Toned(SKColors.White).Beside().Fill(276, 0, 20, 0);

        view._card = Kit.Surface(view.Object, new TileLook(Glaze.Sea)).Fill();
        var card = view._card.Object;
        view._avatar = Kit.Avatar(card, Glaze.Sea, default, 154);
        // The pivot is the middle, so the avatar reaches from 103 - 77 = 26 to 180, and the texts
        // beside it begin at 206.
        view._avatar.Rect.At(0, 0, 103, 106, 154, 154, new Vector2(.5f));
        view._name = Kit.Heading(card).Beside().Place(206, 28, 330, 48);
        view._name.Tags = false;
        view._wins = Kit.Text(card, TextStyle.Label).Beside().Place(207, 76, 330, 32);
        view._purseGround = Kit.Surface(card, new PlateLook(SKColors.White)).Place(206, 124, 250, 60);
        // The chip and the amount hang below the plate, so switching this object off hides all
        // three.
        view._purse = view._purseGround.Object;
        Kit.Art(view._purse, Coins.Chip, 50).At(0, .5f, 4, 0).Shadow = null;
        view._chips = Kit.Text(view._purse, TextStyle.Name).Toned(SKColors.White).Fill(68, 0, 14, 0);
        view._dice = Kit.Art(card, default, 76).At(1, 1, -18, -26);
        view._animator = new UIPlayerInfoPanelAnimator
        {
            Avatar = view._avatar,
            Name = view._name,
            Balance = view._purseGround,
            Wins = view._wins,
        };
        card.Add(view._animator);
        // Leaves just one face active until the controller's first call, with the spinner off.
        view.ShowFree(false);
        return view;
    }
}
