/*
 * Builds the timer's parts and fits them to its height. OnWater, OnPaper and Bare choose colours
 * and ground and pass them to Build, which makes a row of the sign and a group for words and time.
 * Fit runs once at the end of Build and again at each change of size, so sizes set on the parts
 * elsewhere don't last. On makes no parts: it lets a button's caption serve as the time.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class TimerView
{
    /// <summary>From here on the words stand above the time.</summary>
    const float High = 80;

    /// <summary>On a dark plate, for water and pictures.</summary>
    public static TimerView OnWater(SceneObject parent, Phrase words = default) =>
        Build(Plates.Add(parent).Object, words, SKColors.White, SKColors.White.Faint(.85f), Glaze.Coral.Light, isPlate: true);

    /// <summary>In a hollow of the paper.</summary>
    public static TimerView OnPaper(SceneObject parent, Phrase words = default) =>
        Build(Kit.Hollow(parent, 100).Object, words, Ink.Dark, Ink.Soft, Glaze.Coral.Edge, isPlate: true, Glaze.Sea.Base);

    /// <summary>Without a plate of its own, on paper or on a glaze.</summary>
    public static TimerView Bare(SceneObject parent, Phrase words = default, Glaze? ground = null)
    {
        var o = parent.AddRect("Timer");
        if (ground == null)
            return Build(o, words, Ink.Dark, Ink.Soft, Glaze.Coral.Edge, isPlate: false, Glaze.Sea.Base);
        // The urgent colour follows the ground: a dark coral edge where its text is dark, light
        // sun where it is light.
        return Build(o, words, ground.Text, ground.Text, ground.DarkText ? Glaze.Coral.Edge : Glaze.Sun.Light, isPlate: false);
    }

    /// <summary>In place of a button's caption, which waits in slate. What the button says afterwards is to be said at the end.</summary>
    public static TimerView On(LabelButton button)
    {
        button.Icon.Picture = Symbol.TimerFill;
        button.Interactable = false;
        // Sign stays unset here, so the countdown leaves the colours alone.
        var view = button.Object.GetOrAdd<TimerView>();
        view.Time = button.Caption;
        return view;
    }

    static TimerView Build(SceneObject o, Phrase words, SKColor tone, SKColor soft, SKColor urgent, bool isPlate, SKColor? sign = null)
    {
        o.Rect.Size = new(0, 54);
        var view = o.Add<TimerView>();
        (view._calm, view._urgent, view._calmSign) = (tone, urgent, sign ?? tone);
        var row = o.Add<RowLayout>();
        o.Add<SizeFitter>().FitsWidth = true;
        view.Sign = Kit.Icon(o, Symbol.TimerFill, 32, view._calmSign);
        var texts = o.AddRect("Texts");
        view.Label = Kit.Text(texts, TextStyle.Strong, words).Toned(soft).Beside();
        view.Label.Object.Active = !words.IsEmpty;
        view.Time = Kit.Text(texts, TextStyle.Strong).Toned(tone).Beside();
        // Gives the countdown a place to set a fixed width, measured with zeros for digits.
        view.Time.Object.Add<LayoutElement>();
        view.Rect.SizeChanged += Fit;
        Fit();
        return view;

        void Fit()
        {
            float height = view.Rect.Height;
            // At height 100 the words go above the time; without words it stays one row at any
            // height.
            bool isHigh = height >= High && !words.IsEmpty;
            // The layout is replaced when the arrangement changes. The null check matters for the
            // first low fit, where both sides of the comparison are false and no row would be
            // made.
            if (isHigh != texts.Get<LineLayout>() is ColumnLayout || texts.Get<LineLayout>() == null)
            {
                texts.Get<LineLayout>()?.Destroy();
                LineLayout line = isHigh ? texts.Add<ColumnLayout>() : texts.Add<RowLayout>();
                (line.Alignment, line.Spacing) = (Alignment.Left, isHigh ? 0 : Space.Tight);
            }
            // Height 54 gives a time of 24.44 and a sign of 32.68; height 100 with words gives 34
            // for the time, 22 for the words and 46 for the sign.
            view.Time.Size = isHigh ? height * .26f + 8 : height * .36f + 5;
            view.Label.Size = isHigh ? height * .12f + 10 : view.Time.Size;
            view.Sign.Rect.Size = new(isHigh ? height * .46f : height * .42f + 10);
            (row.Alignment, row.Spacing) = (Alignment.Left, isHigh ? Space.Normal : Space.Tight + 2);
            row.Padding = isPlate ? new Padding(height * .3f, 0, height * .4f, 0) : default;
        }
    }
}
