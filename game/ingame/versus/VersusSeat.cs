/*
 * Shows one player of the versus screen as a card in his colour, with pawn, dice, device, avatar
 * and name. Build makes the parts with neutral or empty looks, and Show later gives them the
 * player's colour and data. The card is a child of the seat, so that it can drop in while the row
 * keeps its layout; the "VS" mark hangs on the seat itself and doesn't move with the card.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>One player on the screen before a match, with all that he brought: pawn, dice and picture.</summary>
sealed class VersusSeat : Component
{
    public const float Width = 424,
        Height = 730;

    /// <summary>Between two seats.</summary>
    public const float Gap = 36;

    const float VersusSize = 100;

    /// <summary>
    /// Build sets these fields right after adding the component; Show relies on them.
    /// </summary>
    Surface _tile = null!,
        _strip = null!;
    SceneObject _pawn = null!,
        _dice = null!;
    Icon _sign = null!,
        _device = null!;
    Text _name = null!;
    Avatar _face = null!;

    /// <summary>What moves when the seat comes. The seat itself keeps its place in the row.</summary>
    public SceneObject Card { get; private set; } = null!;

    /// <summary>Stands between this seat and the one before.</summary>
    public SceneObject Versus { get; private set; } = null!;

    /// <param name="services">Of the window.</param>
    /// <param name="device">What he plays with.</param>
    public void Show(Entity services, RoomPlayerInfo seat, PlayerColor color, Picture device)
    {
        // One glaze colours tile, strip, icons and avatar, so they all match the pawn's player. It
        // replaces the slate that Build put in.
        var glaze = color.Glaze();
        _tile.Look = new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .12f);
        (_sign.Picture, _sign.Tone) = (color.Sign(), glaze.Text);
        (_device.Picture, _device.Tone) = (device, glaze.Text);
        _strip.Look = new PlateLook(glaze.Edge, Radius.Button);
        _face.Glaze = glaze;
        services.ShowPlayer(_face, seat, color, AvatarBehaviours.AvatarOrPortrait);
        services.PlayerAttributeProvider.AddSeat(_pawn, _dice, source: UISource.Previews).SetAttributes(seat, color);
        // The name comes through a callback, which writes it into the text whenever it is called.
        seat.InitPlayerNameRxLocale(this, name => _name.ShowName(nameof(VersusSeat), seat.SlotIndex, name));
    }

    public static VersusSeat Build(SceneObject row)
    {
        var root = row.AddRect("Seat");
        root.Rect.Size = new(Width, Height);
        var seat = root.Add<VersusSeat>();
        var card = seat.Card = root.AddRect("Card");
        card.Rect.Fill();
        seat._tile = Kit.Surface(card, new TileLook(Glaze.Slate, Radius.Window, Edge.Large, Gloss: false)).Fill();
        Kit.Surface(card, new GlowLook(SKColors.White.Faint(.6f))).At(.5f, 0, 0, 40, 480, 480);
        seat._sign = Kit.Icon(card, default, 50).Place(24, 22);
        seat._device = Kit.Icon(card, default, 44).At(1, 0, -24, 24);
        // The surface has no look yet: it stays empty until PairOfDice receives a sprite.
        seat._dice = Kit.Surface(card, null!).Place(Width - 216, 480, 190, 110).Object.Add<PairOfDice>().Object;
        seat._pawn = card.AddRect("Pawn");
        // A point without size, halfway across the card: 424 / 2 = 212.
        seat._pawn.Rect.Place(Width / 2, 392, 0, 0);
        seat._pawn.Transform.LocalScale = new Vector3(4.6f, 4.6f, 1);
        seat._strip = Kit.Surface(card, null!).Place(20, 592, Width - 40, 108);
        seat._face = Kit.Avatar(seat._strip.Object, Glaze.Slate, default, 88).Place(10, 10);
        // The avatar ends at 10 + 88 = 98, so the name starts 16 after it and keeps 16 free at the
        // other end.
        seat._name = Kit.Text(seat._strip.Object, TextStyle.Heading).Toned(SKColors.White).Fill(114, 0, 16, 0);
        (seat._name.Tags, seat._name.KeepsSide) = (false, true);
        // Centres the mark on the gap to the left: (-36 - 100) / 2 = -68, so it reaches from -68
        // to 32 and its middle is at -18, half the gap. It overlaps both neighbouring cards by 32.
        var mark = Kit.Surface(root, new TileLook(Glaze.Sun, 50, Edge.Large)).Place((-Gap - VersusSize) / 2, 264, VersusSize, 106).Object;
        Kit.Text(mark, TextStyle.Title, "VS").On(Glaze.Sun).Aligned(Alignment.Center).Fill(4, 0, 4, Edge.Large);
        seat.Versus = mark;
        return seat;
    }

    sealed class PairOfDice : Component, IUISpriteView
    {
        /// <summary>
        /// Null takes the look away, so no dice are drawn.
        /// </summary>
        public void SetSprite(Sprite? sprite) => Get<Surface>()!.Look = sprite == null ? null : new PairLook(sprite);
    }

    /// <summary>Two dice of a kind.</summary>
    sealed record PairLook(Sprite Die) : Look
    {
        public override float Reach => 20;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            // The same picture twice, moved 42 to either side and 5 down or up, so the pair stands
            // askew. The right one is painted last and lies on top where they meet.
            canvas.Picture(Die, area.MidX - 42, area.MidY + 5, 124, Shadow.Pill);
            canvas.Picture(Die, area.MidX + 42, area.MidY - 5, 124, Shadow.Pill);
        }
    }
}
