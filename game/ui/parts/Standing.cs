using Mercavia.Engine;

namespace Mercavia;

/// <summary>Who stands at a place of a table, and with how much: medals for the first three, face, name, points.</summary>
public sealed class Standing : Component
{
    Text _place = null!;
    Art _medal = null!;

    public Avatar Avatar { get; private set; } = null!;

    public Text Name { get; private set; } = null!;

    public Text Points { get; private set; } = null!;

    /// <summary>Counted from 1.</summary>
    public int Place
    {
        set
        {
            (_medal.Object.Active, _place.Object.Active) = (value <= 3, value > 3);
            _medal.Picture =
                value == 1 ? Emoji.StPlaceMedal1
                : value == 2 ? Emoji.NdPlaceMedal2
                : Emoji.RdPlaceMedal3;
            _place.Content = $"{value}";
        }
    }

    /// <param name="ground">Of a row that isn't white.</param>
    public static Standing Add(SceneObject row, Glaze? ground = null)
    {
        var standing = row.AddRect("Standing").Add<Standing>().Fill();
        // The edge of a tile belongs to its lower end.
        float down = ground == null ? 0 : -Edge.Button / 2;
        Text Say(TextStyle style, float x, float y, float width, float height)
        {
            var text = Kit.Text(standing.Object, style).At(0, .5f, x, y + down, width, height);
            return ground == null ? text : text.On(ground);
        }
        standing._medal = Kit.Art(standing.Object, default, 58).At(0, .5f, 8, 0);
        standing._place = Say(TextStyle.Name with { Color = Ink.Soft }, 8, 0, 58, 40).Aligned(Alignment.Center);
        standing.Avatar = Kit.Avatar(standing.Object, Glaze.Sea, default, 62).At(0, .5f, 76, down);
        standing.Name = Say(TextStyle.Strong, 152, -16, 200, 34);
        standing.Name.KeepsSide = true;
        standing.Points = Say(TextStyle.Label, 152, 16, 200, 30);
        return standing;
    }
}
