using Mercavia.Engine;

namespace Mercavia.Tests.UI;

public sealed class WidgetTests : IDisposable
{
    readonly World _world = new();
    readonly SceneObject _canvas;

    public WidgetTests() => _canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(_world);

    public void Dispose() => _world.Dispose();

    [Theory]
    [InlineData("Kiko|Kiko|Kiko", "Kiko|Kiko (2)|Kiko (3)")]
    [InlineData("Kiko (2)|Kiko|Kiko|Kiko", "Kiko (2)|Kiko|Kiko (3)|Kiko (4)")]
    [InlineData("Kiko|Marina", "Kiko|Marina")]
    public void Equal_names_are_numbered(string names, string shown)
    {
        var texts = names.Split('|').Select(name =>
        {
            var text = Kit.Label(_canvas, "");
            text.Object.Add<RepeatedTagsFixer>().Name = name;
            return text;
        }).ToList();
        Assert.Equal(shown.Split('|'), texts.Select(text => text.Content));
        // The first one leaves.
        texts[0].Object.Active = false;
        Assert.Equal(names.Split('|')[1], texts[1].Content);
    }

    [Fact]
    public void A_slider_counts_in_its_own_measure()
    {
        var slider = Kit.Slider<SliderWithText>(_canvas, 1, 40, 3);
        (slider.CurrentValueText, slider.MaxValueText) = (Kit.Label(_canvas, ""), Kit.Label(_canvas, ""));
        (slider.Multiplier, slider.TextFormat) = (500, "{0} chips");
        slider.UpdateTextValues();
        Assert.Equal(("1.5K chips", "20K chips"), (slider.CurrentValueText.Content, slider.MaxValueText.Content));
        slider.CurrentValue = 500;
        Assert.Equal((1f, "500 chips"), (slider.Value, slider.CurrentValueText.Content));
    }

    [Theory]
    [InlineData(.004, "#f99a12"), InlineData(.05, "#8c46df"), InlineData(.9, "#8d9db3")]
    public void A_rare_chance_has_a_precious_colour(float chance, string color) =>
        Assert.Equal(SkiaSharp.SKColor.Parse(color), _world.Assets.Load<ProbabilityColorAsset>("Configs/ProbabilityColorAsset")!.GetColor(chance));
}
