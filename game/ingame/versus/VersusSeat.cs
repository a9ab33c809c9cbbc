using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One player on the screen before a match: his pawn on a tile of his colour, and his name.</summary>
sealed class VersusSeat : Component
{
    public const float Width = 340,
        Height = 500;

    Surface _tile = null!;
    Icon _sign = null!;
    Text _name = null!;
    SceneObject _bot = null!;

    public SceneObject CharacterPlaceholder { get; private set; } = null!;

    public void SetPlayerName(string name) => _name.Content = name;

    public void Show(PlayerColor color, bool isBot)
    {
        var glaze = color.Glaze();
        _tile.Look = new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .12f);
        (_sign.Picture, _sign.Tone) = (color.Sign(), glaze.Text);
        _name.On(glaze);
        _bot.Active = isBot;
    }

    public static VersusSeat Build(SceneObject row)
    {
        var root = row.AddRect("Seat");
        root.Rect.Size = new Vector2(Width, Height);
        var seat = root.Add<VersusSeat>();
        seat._tile = Kit.Surface(root, new TileLook(Glaze.Slate, Radius.Window, Edge.Large, Gloss: false)).Fill();
        Kit.Surface(root, new GlowLook(SkiaSharp.SKColors.White.Faint(.55f))).At(.5f, 0, 0, 16, 330, 330);
        seat.CharacterPlaceholder = root.AddRect("Character");
        seat.CharacterPlaceholder.Rect.At(.5f, 0, 0, 294, 0, 0);
        seat.CharacterPlaceholder.Transform.LocalScale = new Vector3(3.4f, 3.4f, 1);
        seat._sign = Kit.Icon(root, default, 40).At(.5f, 0, 0, 356);
        seat._name = Kit.Text(root, TextStyle.Title with { Size = 36 }).Aligned(Alignment.Center).At(.5f, 0, 0, 404, Width - 32, 50);
        seat._name.Tags = false;
        var bot = Kit.Surface(root, new PlateLook(Ink.Soft, Radius.Tag, SkiaSharp.SKColors.White, 3)).At(1, 0, -18, 18, 46, 46);
        Kit.Icon(bot.Object, Symbol.RobotFill, 30, SkiaSharp.SKColors.White).At(.5f, .5f);
        seat._bot = bot.Object;
        return seat;
    }
}
