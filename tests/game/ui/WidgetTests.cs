/*
 * Checks single interface widgets without the window manager: name tags, sliders, letter fields,
 * tooltips, tabs, swipe areas, piles, grids and background figures. xUnit makes a new instance for
 * each test and each data row, so every case has its own world and canvas, and Dispose ends that
 * world. Widgets are built on the canvas or directly in the world, then driven by setting values,
 * by calling their event interfaces or by stepping the world. Whatever depends on time or layout
 * is read only after those steps.
 */
using System.Numerics;
using Mercavia.Engine;
using R3;

namespace Mercavia.Tests.UI;

public sealed class WidgetTests : IDisposable
{
    readonly World _world = new();
    readonly SceneObject _canvas;

    public WidgetTests() => _canvas = new Template("Canvas", static root => root.Add<Canvas>()).Instantiate(_world);

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The second row shows that a number already in use is skipped: "Kiko (2)" is somebody's real
    /// name, so the equal names become "Kiko", "Kiko (3)" and "Kiko (4)".
    /// </summary>
    [Theory]
    [InlineData("Kiko|Kiko|Kiko", "Kiko|Kiko (2)|Kiko (3)")]
    [InlineData("Kiko (2)|Kiko|Kiko|Kiko", "Kiko (2)|Kiko|Kiko (3)|Kiko (4)")]
    [InlineData("Kiko|Marina", "Kiko|Marina")]
    public void Equal_names_are_numbered(string names, string shown)
    {
        var texts = names
            .Split('|')
            .Select(name =>
            {
                var text = Kit.Label(_canvas, "");
                text.Object.Add<RepeatedTagsFixer>().Name = name;
                return text;
            })
            .ToList();
        Assert.Equal(shown.Split('|'), texts.Select(text => text.Content));
        // The first one leaves, and comes back to his name.
        texts[0].Object.Active = false;
        // In the first row "Kiko (2)" moves up to plain "Kiko" as soon as that name is free; in
        // the others the second label keeps its text.
        Assert.Equal(names.Split('|')[1], texts[1].Content);
        texts[0].Object.Active = true;
        Assert.Equal(shown.Split('|'), texts.Select(text => text.Content));
    }

    [Fact]
    public void A_slider_counts_in_its_own_measure()
    {
        var slider = Kit.Slider<SliderWithText>(_canvas, 1, 40, 3);
        (slider.CurrentValueText, slider.MaxValueText) = (Kit.Label(_canvas, ""), Kit.Label(_canvas, ""));
        (slider.Multiplier, slider.TextFormat) = (500, "{0} chips");
        // Multiplier and format were set after the slider was made, so the texts are refreshed by
        // hand: 3 × 500 gives 1.5K and 40 × 500 gives 20K.
        slider.UpdateTextValues();
        Assert.Equal(("1.5K chips", "20K chips"), (slider.CurrentValueText.Content, slider.MaxValueText.Content));
        // CurrentValue is in multiplied units: 500 / 500 puts the slider itself at 1, and the text
        // follows without another refresh.
        slider.CurrentValue = 500;
        Assert.Equal((1f, "500 chips"), (slider.Value, slider.CurrentValueText.Content));
    }

    /// <summary>
    /// Six-digit colours parse as fully opaque, so the asset's alpha is compared as well.
    /// </summary>
    [Theory]
    [InlineData(.004, "#f99a12"), InlineData(.05, "#8c46df"), InlineData(.9, "#8d9db3")]
    public void A_rare_chance_has_a_precious_colour(float chance, string color) =>
        Assert.Equal(
            SkiaSharp.SKColor.Parse(color),
            _world.Assets.Load<ProbabilityColorAsset>("Configs/ProbabilityColorAsset")!.GetColor(chance)
        );

    [Fact]
    public void A_letter_that_is_longer_than_its_field_can_be_read_again()
    {
        var field = Kit.LetterField(_canvas, "", 500).Sized(400, 200);
        field.Object.Add<InputFieldScrollbarVisibilityController>();
        // The search includes hidden objects because the bar is off while the text is short.
        var bar = field.Object.GetInChildren<Scrollbar>(alsoHidden: true)!;
        field.Content = "Dear all!";
        _world.Step(.1);
        Assert.False(bar.Object.Active);
        // 18 × 27 = 486 characters, which stays below the 500 given to the field.
        field.Content = string.Concat(Enumerable.Repeat("And then we built a hotel. ", 18));
        _world.Step(.1);
        Assert.Equal((true, 1f), (bar.Object.Active, bar.Value));
        _world.Do(() => bar.Value = 0);
        // At bar value 0 the label is shifted up by just the part that doesn't fit, so the end of
        // the text meets the lower edge.
        Assert.Equal(field.Label!.Rect.Height, field.Label.Layout.Height + field.Label.Shift.Y, tolerance: 1f);
        ((IScroll)field.Get<InputFieldScrollbarVisibilityController>()!).OnScroll(new PointerEvent { Wheel = new(0, 1) });
        // One turn of the wheel must leave the end of the text without jumping all the way to the
        // other end.
        _world.Step(.1);
        Assert.InRange(bar.Value, .01f, .9f);
    }

    [Fact]
    public void A_tooltip_stays_for_the_time_of_the_last_call()
    {
        var tooltip = UITooltipView.Add(Kit.Button(_canvas, Glaze.Sea, "Copy"), "Copied");
        void Live(double seconds)
        {
            // Small steps let the fade run as it would in play. Adding .05 is inexact, so Live(.5)
            // takes eleven steps rather than ten.
            for (double time = 0; time < seconds; time += .05)
                _world.Step(.05);
        }
        _world.Do(() => tooltip.ShowForSeconds(1));
        // It has begun to fade.
        Live(1.1);
        _world.Do(() => tooltip.ShowForSeconds(1));
        // This is 2.0 s after the first call but only .9 s after the second, so the tooltip must
        // still be there; it is gone a little over 1.4 s after the second.
        Live(.9);
        Assert.True(tooltip.Object.Active);
        Live(.5);
        Assert.False(tooltip.Object.Active);
    }

    [Fact]
    public void A_tooltip_speaks_the_language_that_was_chosen_after_it_was_made()
    {
        using var words = new LiveWords("Copied");
        var tooltip = UITooltipView.Add(Kit.Button(_canvas, Glaze.Sea, "Copy"), Phrase.Of(words));
        float width = tooltip.Rect.Width;
        words.Value = "In die Zwischenablage kopiert";
        // The new words must be the only text under the tooltip, so a label left over in the old
        // language fails too.
        Assert.Equal([words.Value], tooltip.Object.GetAllInChildren<Engine.Text>(alsoHidden: true).Select(text => text.Content));
        Assert.True(tooltip.Rect.Width > width);
    }

    sealed class LiveWords(string first) : ReactiveProperty<string>(first), ILivePhrase
    {
        /// <summary>
        /// Calls the R3 extension by its class name, since Subscribe(show) on this object would
        /// pick this very method and recurse without end. ReactiveProperty hands over its current
        /// value on subscribing, then each change.
        /// </summary>
        public IDisposable Subscribe(Action<string> show) => ObservableSubscribeExtensions.Subscribe(this, show);
    }

    [Fact]
    public void Tabs_tell_which_page_was_chosen()
    {
        var told = new List<int>();
        var tabs = Kit.Tabs(_canvas);
        var pages = new[] { "a", "b", "c" }.Select(name => tabs.AddPage(name)).ToArray();
        // Added after the pages, so the list holds only the three switches below. Choosing page 2
        // again is told again, and SwitchNext wraps from the last page to 0.
        tabs.Changed.Add(told.Add);
        Assert.Equal([true, false, false], pages.Select(page => page.Active));
        tabs.Selected = 2;
        tabs.SwitchToTab(2);
        Assert.Equal([false, false, true], pages.Select(page => page.Active));
        tabs.SwitchNext();
        Assert.Equal([2, 2, 0], told);
        Assert.Equal([true, false, false], pages.Select(page => page.Active));
    }

    /// <summary>
    /// From 100 to 300 the finger moves right, so it comes from the left. With no sideways movement
    /// the answer is right, and the change in height plays no part.
    /// </summary>
    [Theory]
    [InlineData(100, 300, "left"), InlineData(300, 100, "right"), InlineData(100, 100, "right")]
    public void A_swipe_leads_to_where_it_comes_from(float from, float to, string expected)
    {
        var seen = new List<string>();
        var area = _canvas.AddRect("Area").Add<XAxisSwipeArea>();
        area.Left.AddListener(() => seen.Add("left"));
        area.Right.AddListener(() => seen.Add("right"));
        ((IDragEnd)area).OnDragEnd(new PointerEvent { PressPosition = new(from, 5), Position = new(to, 90) });
        Assert.Equal([expected], seen);
        Assert.Equal("LeftSwipe from Area", area.Left.GetName());
    }

    [Fact]
    public void Things_that_are_off_leave_no_gap_in_a_pile()
    {
        var coins = Enumerable.Range(0, 3).Select(i => new SceneObject(_world, $"{i}").Add<SpriteRenderer>()).ToArray();
        coins[1].Object.Active = false;
        var pile = new StackableGameobjects
        {
            OriginOffset = new(1, 0, 0),
            ObjectsDistances = new(0, 5, 0),
            RenderingOrderStart = 10,
            RenderingOrderStep = 2,
        };
        pile.Init(coins.Reverse().Select(coin => coin.Object));
        pile.Refresh();
        // The coin that is off takes no place: coin 2 lies one distance from the origin, (1, 0, 0)
        // + (0, 5, 0). Its order is 10 + 2 × 2 = 14.
        Assert.Equal((new Vector3(1, 5, 0), 14), (coins[2].Transform.LocalPosition, coins[2].Order));
    }

    [Fact]
    public void Cells_share_out_their_frame()
    {
        var grid = _canvas.AddRect("Grid").Add<FlexibleCellSizeGridLayoutGroup>();
        (grid.Columns, grid.ParentFrame, grid.MaxCellHeight) = (2, _canvas.AddRect("Frame").Rect, 200);
        grid.ParentFrame.Size = new(210, 110);
        for (int i = 0; i < 5; i++)
            grid.Object.AddRect($"{i}");
        grid.RebuildLayout();
        // The fifth cell stands alone in its row and still gets one column's width, not the whole
        // frame's.
        Assert.Equal(new Vector2(100, 50), grid.Object.Children[4].Rect.Size);
    }

    [Fact]
    public void Figures_of_a_background_do_one_thing_after_another()
    {
        var spine = new SceneObject(_world, "Figure").Add<Skeleton>();
        spine.Figure = new Figure()
            .Bone("foot", null, 0, 0)
            .Add(new AnimationClip("wave").Lasting(1))
            .Add(new AnimationClip("rest").Lasting(2));
        // Starts inactive so that the list is filled before the view is switched on.
        var view = new SceneObject(_world, "Background") { Active = false }.Add<SpineBackgroundView>();
        view.SpineBackgroundDataList.Add(new(spine, "wave", "rest"));
        view.Object.Active = true;
        var seen = new List<string>();
        for (int i = 0; i < 8; i++)
        {
            // Sampled before each half-second step: wave covers 0 and .5, rest covers 1 to 2.5,
            // and at 3 the round starts again with wave.
            seen.Add(spine.Current!.Clip.Name[..1]);
            _world.Step(.5);
        }
        Assert.Equal("wwrrrrww", string.Concat(seen));
    }
}
