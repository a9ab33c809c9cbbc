/*
 * Lets the player pick one line from a dropdown and previews it above as a picture, with a bar if
 * it is a share. Add builds the empty slot; Fill must follow with at least one option, since Show
 * looks the chosen place up in _options. From then on the dropdown calls Show, and Selected gives
 * the place to whoever saves it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A line of the showcase, as others see it, and the choice of it below.</summary>
public sealed class ShowcaseSlot : Component
{
    const float Width = 408;

    IReadOnlyList<ShowcaseLine?> _options = [];
    Art _art = null!;
    Engine.Progress _bar = null!;
    Dropdown _dropdown = null!;

    /// <summary>The place of the chosen line among all that there are.</summary>
    public int Selected => _dropdown.Value;

    /// <param name="options">Null for none.</param>
    public void Fill(IReadOnlyList<ShowcaseLine?> options, int selected)
    {
        _options = options;
        _dropdown.SetOptions(options.Select(line => line?.Words ?? Localization.GetTranslation("virality_txt_show_nothing")));
        // A place of -1, for something not found, becomes 0.
        _dropdown.SetSilently(Math.Max(0, selected));
        _dropdown.Changed.Set(Show);
        // Called directly, so that picture and bar fit the first choice before anyone has touched
        // the dropdown.
        Show(Selected);
    }

    void Show(int selected)
    {
        var line = _options[selected];
        _art.Picture = line?.Art ?? default;
        // A share of 0 still shows an empty bar; only a line without a share, or no line, hides
        // it.
        _bar.Object.Active = line?.Share != null;
        _bar.Value = (line?.Share ?? 0) / 100f;
    }

    public void Bind(IUIBinder binder, EventSource control, int id) => _dropdown.BindSource(binder, control, id);

    /// <param name="hasBar">Some of the lines are shares.</param>
    public static ShowcaseSlot Add(SceneObject parent, float height, bool hasBar)
    {
        var slot = Kit.Surface(parent, new PlateLook(Paper.White, Radius.Button, Shadow: new Shadow(3, 4, .16f)))
            .Sized(Width, height)
            .Object.Add<ShowcaseSlot>();
        slot._dropdown = Kit.DropDown(slot.Object).At(.5f, 1, 0, -10, Width - 20, 62);
        // 90 is 10 above the stage, 8 below it, 62 for the dropdown and 10 under that.
        float room = height - 90;
        var stage = Kit.Surface(slot.Object, new TileLook(Glaze.Sea, Radius.Field, Edge.Small, Gloss: false, Shadow: false, Ornament: .14f))
            .Place(10, 10, Width - 20, room)
            .Object;
        Kit.Surface(stage, new GlowLook(SKColors.White.Faint(.85f))).At(.5f, .5f, 0, -6, room, room);
        slot._art = Kit.Art(stage, default, hasBar ? 168 : 118).At(.5f, 0, 0, hasBar ? 6 : 4);
        slot._bar = Kit.Progress(stage, Glaze.Leaf).At(.5f, 1, 0, -22, 340, 34);
        return slot;
    }
}
