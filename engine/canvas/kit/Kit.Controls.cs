/*
 * Builds the controls that hold a value or take input: switches, sliders, progress bars, tabs,
 * writing fields and drop-downs. A method adds an object below the parent, sizes it, dresses it
 * through Surface, Icon, Text, StateSkin or TileSkin, and hands the inner parts to the component
 * it returns, which works them from then on. Grounds follow the ControlState through a function
 * from state to look, while the colour of words follows it through StateChanged. Field and
 * DropDown share FieldLookOf, and the open list of DropDown is made by Scrolling.
 */
using System.Numerics;
using SkiaSharp;

namespace Mercavia.Engine;

public static partial class Kit
{
    static readonly SKColor FieldGround = SKColors.White.Mix(Paper.Hollow, .35f);

    /// <summary>A switch, 92 by 48.</summary>
    public static Toggle Toggle(SceneObject parent, bool on = false) => Toggle<Toggle>(parent, on);

    /// <summary>A kind of switch of one's own in the same dress.</summary>
    public static T Toggle<T>(SceneObject parent, bool on = false)
        where T : Toggle, new()
    {
        var toggle = parent.AddRect("Toggle").Add<T>();
        toggle.Rect.Size = new Vector2(92, 48);
        // The pair is tested first, because HasFlag with two flags wants both. A switch that is on
        // and disabled also passes each single test, so if one of those stood higher the pale leaf
        // would never show. On alone gives full leaf, and neither flag gives Ink.Idle.
        StateSkin.On(
            toggle.Object,
            static state => new HollowLook(
                22,
                state.HasFlag(ControlState.Disabled | ControlState.Selected) ? Glaze.Leaf.Base.Mix(Glaze.Slate.Light, .55f)
                    : state.HasFlag(ControlState.Disabled) ? Glaze.Slate.Light
                    : state.HasFlag(ControlState.Selected) ? Glaze.Leaf.Base
                    : Ink.Idle
            ),
            ring: 24
        );
        var knob = toggle.Object.AddRect("Knob");
        knob.Rect.At(0, .5f, 1, -1, 46, 48);
        var skin = TileSkin.On(knob, Glaze.Shell, focus: false);
        (skin.Selected, skin.Radius, skin.Edge, skin.Gloss) = (Glaze.Shell, 23, Edge.Small, false);
        Icon(skin.Face, Symbol.CheckBold, 22).At(.5f, .5f);
        knob.Add<SwitchKnob>();
        toggle.SetSilently(on);
        return toggle;
    }

    /// <summary>
    /// The slider has no look of its own: the track is drawn, and Fill and Handle lie inside it and
    /// are handed over as rects for the slider to place.
    /// </summary>
    public static T Slider<T>(SceneObject parent, float min = 0, float max = 1, float value = 0)
        where T : Slider, new()
    {
        var slider = parent.AddRect("Slider").Add<T>();
        slider.Rect.Size = new Vector2(300, 46);
        slider.Object.Add<HitArea>();
        var track = Surface(slider.Object, new HollowLook(9, Paper.Line)).Object;
        (track.Rect.AnchorMin, track.Rect.AnchorMax, track.Rect.SizeDelta) = (new(0, .5f), new(1, .5f), new(0, 18));
        slider.Fill = Surface(track, new BarLook(Glaze.Sea, Shine: false)).Fill().Rect;
        var handle = track.AddRect("Handle");
        // The pivot is in the middle and the anchor on the left end of the track, so at offset 0
        // the handle reaches 22 beyond that end.
        handle.Rect.At(0, .5f, 0, 0, 44, 46, new(.5f));
        var skin = TileSkin.On(handle, Glaze.Shell);
        (skin.Radius, skin.Edge, skin.Gloss) = (22, Edge.Small, false);
        Surface(skin.Face, new PlateLook(Glaze.Sea.Base, 8)).At(.5f, .5f, 0, 0, 16, 16).TakesHits = false;
        slider.Handle = handle.Rect;
        (slider.Min, slider.Max) = (min, max);
        // Comes after Min and Max, so that the value is set within the range asked for.
        slider.SetSilently(value);
        return slider;
    }

    public static Progress Progress(SceneObject parent, Glaze glaze, float value = 0)
    {
        var progress = parent.AddRect("Progress").Add<Progress>();
        progress.Rect.Size = new Vector2(300, 36);
        progress.Glaze = glaze;
        progress.Jump(value);
        return progress;
    }

    public static Tabs Tabs(SceneObject parent, params ReadOnlySpan<Phrase> names)
    {
        var tabs = parent.AddRect("Tabs").Add<Tabs>();
        // Each name gets 142: three make 426, and none leave a width of 0.
        tabs.Rect.Size = new Vector2(names.Length * 142, 68);
        tabs.Build();
        foreach (var name in names)
            tabs.Add(name);
        return tabs;
    }

    /// <summary>A field to write in, with a hint while it is empty and a sign before the text on request.</summary>
    public static InputField Field(SceneObject parent, Phrase hint = default, Picture icon = default)
    {
        var field = parent.AddRect("Field").Add<InputField>();
        field.Rect.Size = new Vector2(286, 62);
        StateSkin.On(field.Object, FieldLookOf);
        // Text begins 22 from the left, or at 60 after a sign, which stands 20 in and is 28 wide.
        float left = 22;
        if (!icon.IsNone)
        {
            Icon(field.Object, icon, 28, Ink.Soft).At(0, .5f, 20, 0);
            left = 60;
        }
        // What is written moves behind the edges of the field.
        var window = field.Object.AddRect("Window");
        window.Rect.Fill(left, 4, 20, 4);
        window.Add<RectClip>();
        // LetterField finds the window as the parent of Label, and the hint's Text on the
        // Placeholder object, so both have to stay directly on these objects.
        field.Placeholder = Text(window, TextStyle.Body with { Color = Ink.Soft, Wraps = false }, hint).Fill().Object;
        var text = field.Label = Text(window, TextStyle.Strong with { Weight = Weight.Bold }, "").Fill();
        // The skin repaints only the ground, so the letters need a handler of their own.
        field.StateChanged += state => text.Color = state.HasFlag(ControlState.Disabled) ? Glaze.Slate.Text : Ink.Dark;
        var caret = window.AddRect("Caret").Add<InputCaret>();
        (caret.Width, caret.Color) = (3, Glaze.Sea.Base);
        field.CaretLine = caret;
        return field;
    }

    /// <summary>
    /// Ground and rim are chosen apart. For the rim a fault outranks focus, and focus outranks
    /// hover: Fault with Focused is coral, even on a disabled field. Hover counts only while the
    /// field is enabled; otherwise the default colour, which is fully transparent, leaves no rim.
    /// </summary>
    static Look FieldLookOf(ControlState state) =>
        new FieldLook(
            state.HasFlag(ControlState.Disabled) ? Glaze.Slate.Light : FieldGround,
            state.HasFlag(ControlState.Fault) ? Glaze.Coral.Base
                : state.HasFlag(ControlState.Focused) ? Glaze.Sea.Base
                : state.HasFlag(ControlState.Hover) && !state.HasFlag(ControlState.Disabled) ? Glaze.Sea.Light.Faint(.7f)
                : default
        );

    /// <summary>A choice out of a list that opens below it.</summary>
    public static Dropdown DropDown(SceneObject parent, params ReadOnlySpan<string> options)
    {
        const float RowHeight = 47,
            MostRows = 7.5f,
            Border = 2,
            Smallest = .75f;
        var control = parent.AddRect("Drop-down").Add<Dropdown>();
        control.Rect.Size = new Vector2(250, 62);
        StateSkin.On(control.Object, FieldLookOf);
        var text = control.Caption = Text(control.Object, TextStyle.Strong with { Weight = Weight.Bold }, "").Fill(22, 0, 56, 0);
        text.Smallest = Smallest;
        control.StateChanged += state => text.Color = state.HasFlag(ControlState.Disabled) ? Glaze.Slate.Text : Ink.Dark;
        // Its pivot is the middle, so it turns in place. It covers 17 to 43 from the right edge,
        // inside the 56 that the caption leaves free.
        var arrow = Icon(control.Object, Symbol.CaretDownBold, 26, Ink.Text).Rect.At(1, .5f, -30, 0, 26, 26, new(.5f));
        control.OpenChanged += open => arrow.TurnTo(open ? 180 : 0, Pace.Change).Alone();
        // Anchored to the lower edge of its parent with the pivot on its own top, the list hangs 8
        // below and is as wide as the parent. Its height is 47 × 7.5 + 16 = 368.5.
        control.ListTemplate = new Template("List", static list =>
        {
            (list.Rect.AnchorMin, list.Rect.AnchorMax, list.Rect.Pivot) = (Vector2.Zero, new(1, 0), new(.5f, 1));
            (list.Rect.AnchoredPosition, list.Rect.SizeDelta) = (new(0, -8), new(0, RowHeight * MostRows + 16));
            list.Add<Surface>().Look = new PlateLook(SKColors.White, Radius.Field, Paper.Line, Border, new Shadow(10, 14, .3f));
            Scrolling<ScrollView>(list, Space.Tight, 0).Viewport!.Fill(0, Border, 0, Border);
        });
        control.ItemTemplate = new Template("Option", static row =>
        {
            // Width 0 is enough, as the column made by Scrolling stretches what lies in it.
            row.Rect.Size = new Vector2(0, RowHeight);
            var item = row.Add<DropdownItem>();
            var toggle = item.Toggle = row.Add<Toggle>();
            // Here either flag will do, hence the mask instead of HasFlag. Selected comes first,
            // so a chosen row keeps its tint under the pointer; a row at rest has no look and
            // shows the white list.
            StateSkin.On(
                row,
                static state =>
                    state.HasFlag(ControlState.Selected) ? new PlateLook(Glaze.Sea.Base.Faint(.14f), Radius.Tag)
                    : (state & (ControlState.Hover | ControlState.Focused)) != 0 ? new PlateLook(Paper.Warm, Radius.Tag)
                    : null,
                ring: Radius.Tag
            );
            var label = item.Label = Text(row, TextStyle.Body with { Color = Ink.Dark, Wraps = false }, "").Fill(14, 0, 44, 0);
            label.Smallest = Smallest;
            toggle.Mark = Icon(row, Symbol.CheckBold, 22, Glaze.Sea.Base).At(1, .5f, -13, 0).Object;
            toggle.StateChanged += state =>
            {
                bool chosen = state.HasFlag(ControlState.Selected);
                (label.Weight, label.Color) = chosen ? (Weight.Extra, Glaze.Sea.Edge) : (Weight.Medium, Ink.Dark);
            };
        });
        // A span can't be kept beyond the call, so the options go over as an array.
        control.SetOptions(options.ToArray());
        return control;
    }
}
