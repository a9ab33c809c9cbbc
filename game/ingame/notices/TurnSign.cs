using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Says over whatever the player has opened that the match waits for him, and for how long it will.</summary>
public sealed class TurnSign : Component
{
    const float Width = 300,
        Height = 64;

    Surface _tile = null!;
    Text _words = null!;
    Engine.Progress _time = null!;

    /// <summary>Hidden until <see cref="Show"/>.</summary>
    public static TurnSign Add(SceneObject layer)
    {
        // Over the band of the highest windows.
        var tile = Kit.Surface(layer, null!).At(.5f, 0, 0, 8, Width, Height);
        tile.Object.Add<OpacityGroup>().TakesHits = false;
        var sign = tile.Object.Add<TurnSign>();
        sign._tile = tile;
        sign._words = Kit.Text(tile.Object, TextStyle.Strong, Locales.GameUI.RulesTxtSection1Header)
            .Aligned(Alignment.Center)
            .Place(16, 5, Width - 32, 32);
        sign._time = Kit.Progress(tile.Object, Glaze.Sun).Place(16, 38, Width - 32, 16);
        tile.Object.Active = false;
        return sign;
    }

    /// <param name="left">The share of his time; 0 hides the sign.</param>
    public void Show(PlayerColor color, float left)
    {
        if (left > 0 && !Object.Active)
        {
            var glaze = color.Glaze();
            _tile.Look = new PlateLook(glaze.Base, Radius.Field, SKColors.White, 3, Shadow: Shadow.Pill);
            _words.On(glaze);
        }
        Object.Active = left > 0;
        // Steps of a pixel: nobody sees finer ones.
        float shown = MathF.Ceiling(left * _time.Rect.Width) / _time.Rect.Width;
        if (_time.Value != shown)
            _time.Jump(shown);
    }
}
