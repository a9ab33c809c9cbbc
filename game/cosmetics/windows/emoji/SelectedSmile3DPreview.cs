using Mercavia.Engine;

namespace Mercavia;

/// <summary>An emoji that is thrown again and again, from the right to the left.</summary>
public sealed class SelectedSmile3DPreview : SelectedSteamItemPreview<EmojiDefinition>
{
    static readonly TimeSpan CycleLoopDelay = TimeSpan.FromSeconds(1);

    float _width;
    SceneObject? _air;

    /// <summary>Its place is the point in the middle of the way.</summary>
    /// <param name="width">From where it is thrown to where it hits.</param>
    public static SelectedSmile3DPreview Add(SceneObject parent, float width)
    {
        var preview = parent.AddRect("Emoji").Add<SelectedSmile3DPreview>().Sized(0, 0);
        preview._width = width;
        return preview;
    }

    protected override void Show(EmojiDefinition emoji)
    {
        // What still flies goes with it.
        _air?.Destroy();
        var air = _air = Object.AddRect("Air");
        air.Rect.At(.5f, .5f, 0, 0, 0, 0);
        RectTransform Point(float x, float y) => air.AddRect("Point").Rect.At(.5f, .5f, x, y, 0, 0);
        new SmilePreviewController(emoji, air.Add<CanvasSprites>())
            .WithCycle(CycleLoopDelay)
            .Play(new(Point(_width / 2, 0), Point(-_width / 2, 0), Point(0, -_width)));
    }
}
