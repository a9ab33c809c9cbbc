using Mercavia.Engine;

namespace Mercavia;

/// <summary>The cup for whoever has nobody left to play against, and the time until it's his.</summary>
public sealed class UIClaimVictoryView : Component
{
    const float Size = 96;

    TileButton _cup = null!;
    Surface _glow = null!;
    SceneObject _timer = null!;
    Text _time = null!;

    public void BindSource(IUIBinder binder) => _cup.BindSource(binder, EventSource.ClaimVictory);

    /// <summary>Until it's ready the cup only says what it waits for.</summary>
    public void Show(bool isShown, bool isReady)
    {
        Object.Active = isShown;
        _timer.Active = !isReady;
        _glow.Object.Active = isReady;
        _cup.Glaze = isReady ? Glaze.Sun : Glaze.Night;
    }

    /// <summary>"02:00"</summary>
    public void SetTimerText(TimeSpan left) => _time.Content = left.ToString(@"mm\:ss");

    /// <summary>Fills the object with it.</summary>
    public static UIClaimVictoryView Build(SceneObject parent)
    {
        var root = parent.AddRect("Cup");
        root.Rect.Size = new(Size, Size);
        var view = root.Add<UIClaimVictoryView>();
        view._glow = Kit.Surface(root, new GlowLook(Glaze.Sun.Light.Faint(.7f))).At(.5f, .5f, 0, 0, 2 * Size, 2 * Size);
        view._glow.TakesHits = false;
        view._cup = Kit.Tile(root, Glaze.Night).Fill();
        Kit.Art(view._cup.Face, Emoji.Trophy, Size * .64f).At(.5f, .5f, 0, -2);
        var plate = Kit.Plate(root, .8f).At(.5f, 1, 0, 16, 84, 34);
        plate.TakesHits = false;
        view._time = Kit.Text(plate.Object, TextStyle.Label with { Color = SkiaSharp.SKColors.White }).Aligned(Alignment.Center).Fill();
        view._timer = plate.Object;
        root.Active = false;
        return view;
    }
}
