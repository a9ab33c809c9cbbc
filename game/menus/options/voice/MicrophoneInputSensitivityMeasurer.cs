/*
 * Draws the loudness of the microphone as bars behind a slider that sets the threshold. Build
 * makes the meter but sets no range on its slider, and Initialize hands over the voice service.
 * OnUpdate then reads the amplitude, turns it into decibels and places it on the slider's scale,
 * so that level and threshold can be compared bar by bar. Enabling and disabling the component
 * starts and stops the measuring.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Shows how loud the microphone is, and lets the player choose from where on he is heard. The microphone is open for it only while it is
/// seen.
/// </summary>
public sealed class MicrophoneInputSensitivityMeasurer : Component
{
    const int Bars = 36;

    /// <summary>Seconds that it goes on saying that the player is heard.</summary>
    const double Echo = .6;

    Surface _bars = null!;
    VoiceChatService? _voice;
    /// <summary>
    /// Infinitely long ago, so Answer stays hidden until the player is heard for the first time.
    /// </summary>
    double _heardAt = double.NegativeInfinity;

    /// <summary>On the scale of decibels.</summary>
    public Slider Slider { get; private set; } = null!;

    /// <summary>Shows while the player is heard.</summary>
    public Component? Answer { get; set; }

    public static MicrophoneInputSensitivityMeasurer Build(SceneObject parent)
    {
        const float HandleWidth = 28;
        var sheet = Kit.Surface(parent, new PlateLook(Paper.White, Radius.Button));
        var meter = sheet.Object.Add<MicrophoneInputSensitivityMeasurer>();
        Kit.Text(sheet.Object, TextStyle.Strong, Locales.GameUI.OptionsTxtMicrophoneSensitivity).Beside().Place(24, 12, 200, 36);
        Kit.Label(sheet.Object)
            .Beside()
            .Aligned(Alignment.Right)
            .Place(248, 12, 336, 36)
            .Translate((LocaleKey)"options_txt_sensitivity_description");
        var slider = meter.Slider = sheet.Object.AddRect("Sensitivity").Add<Slider>();
        slider.Rect.Place(24, 58, 560, 80);
        slider.Object.Add<HitArea>();
        meter._bars = Kit.Surface(slider.Object, new BarsLook(0, 0)).Fill(0, 12, 0, 16);
        // Presses must reach the slider behind the bars.
        meter._bars.TakesHits = false;
        var handle = slider.Object.AddRect("Handle");
        handle.Rect.At(0, .5f, 0, 0, HandleWidth, 80, new(.5f));
        var skin = TileSkin.On(handle, Glaze.Shell);
        (skin.Radius, skin.Edge, skin.Gloss) = (Radius.Tag, Edge.Small, false);
        Kit.Surface(skin.Face, new PlateLook(Glaze.Sea.Base, 4)).At(.5f, .5f, 0, 0, 8, 36).TakesHits = false;
        slider.Handle = handle.Rect;
        return meter;
    }

    public void Initialize(VoiceChatService voice)
    {
        _voice = voice;
        // OnEnable may have run before there was a service and done nothing, so measuring is
        // started here for a meter already in view.
        if (ActiveAndEnabled)
            voice.IsMeasuring = true;
    }

    protected override void OnEnable() => _voice?.IsMeasuring = true;

    protected override void OnDisable() => _voice?.IsMeasuring = false;

    protected override void OnUpdate()
    {
        // Zero has no logarithm. Silence, or no service, counts as minus infinity, which the clamp
        // below turns into a share of 0.
        float amplitude = _voice?.Amplitude ?? 0,
            level = amplitude > 0 ? Decibell.FromAmplitude(amplitude).Value : float.NegativeInfinity;
        float share = Math.Clamp((level - Slider.Min) / (Slider.Max - Slider.Min), 0, 1);
        // On a slider from -60 to 0, a level of -45 gives a share of 15 / 60 = .25 and lights 9 of
        // 36 bars. The level is rounded up, so that the faintest share lights a bar, and the
        // threshold down.
        _bars.Look = new BarsLook((int)MathF.Ceiling(share * Bars), (int)(Slider.Share * Bars));
        if (level >= Slider.Value)
            _heardAt = World.Clock.RealTime;
        // Holds the answer through short pauses in speech: heard last at 10 seconds, it still
        // shows at 10.5 and is gone at 10.7.
        Answer?.Object.Active = World.Clock.RealTime - _heardAt < Echo;
    }

    /// <param name="Level">How many bars are lit.</param>
    /// <param name="Threshold">How many of them are too soft.</param>
    sealed record BarsLook(int Level, int Threshold) : Look
    {
        public override void Draw(SKCanvas canvas, SKRect area)
        {
            // A bar fills 64 percent of its step and stands in the middle of it. An area 576 wide
            // has steps of 16, bars of 10.24, and 2.88 free on either side.
            float step = area.Width / Bars,
                width = step * .64f;
            // Unlit is asked first, so the threshold colours only lit bars. With Level 24 and
            // Threshold 18, bars 0 to 17 are Sun, 18 to 23 Leaf and the rest Line; with Level 9,
            // bars 0 to 8 are Sun and none is Leaf.
            for (int i = 0; i < Bars; i++)
                canvas.Box(
                    SKRect.Create(area.Left + step * i + (step - width) / 2, area.Top, width, area.Height),
                    width / 2,
                    i >= Level ? Paper.Line
                        : i < Threshold ? Glaze.Sun.Base
                        : Glaze.Leaf.Base
                );
        }
    }
}
