/*
 * Opens dropdowns by mouse, keys and code and checks where the list lies, what is chosen and what
 * Changed tells. Make puts a dropdown on the desk and gives it the two templates, from which it
 * builds its list and rows when it opens. Content then finds the rows by the names of the objects,
 * so the names in the list template and in that method must agree.
 */
using System.Numerics;
using Mercavia.Engine;

namespace Mercavia.Tests.Engine;

public class DropdownTests
{
    static readonly Template Rows = new("Row", root =>
    {
        root.Rect.Size = new Vector2(200, 50);
        root.Add<HitArea>();
        var item = root.Add<DropdownItem>();
        item.Toggle = root.Add<Toggle>();
        item.Label = root.AddRect("text").Add<Text>();
    });

    static readonly Template Lists = new("List", root =>
    {
        root.Rect.At(0, 1, 0, 8, 200, 300, new Vector2(0, 1));
        var scroll = root.Add<ScrollView>();
        var viewport = root.AddRect("Viewport");
        viewport.Rect.Fill();
        viewport.Add<RectClip>();
        var content = viewport.AddRect("Content");
        // The height of 0 is only a start: the column and the fitter make it grow with the rows,
        // 200 for four rows of 50.
        content.Rect.Place(0, 0, 200, 0);
        content.Add<ColumnLayout>();
        content.Add<SizeFitter>().FitsHeight = true;
        (scroll.Viewport, scroll.Content) = (viewport.Rect, content.Rect);
    });

    static Dropdown Make(Desk desk, float y, int options, SceneObject? parent = null)
    {
        var dropdown = desk.Box("dropdown", 100, y, 200, 50, parent).Add<Dropdown>();
        (dropdown.ListTemplate, dropdown.ItemTemplate) = (Lists, Rows);
        dropdown.Caption = dropdown.Object.AddRect("caption").Add<Text>();
        dropdown.SetOptions(Enumerable.Range(0, options).Select(i => $"option {i}"));
        return dropdown;
    }

    /// <summary>
    /// The first child is an inactive row, so option i is found at index i + 1. Fails when the list
    /// is not open.
    /// </summary>
    static SceneObject Content(Dropdown dropdown) => dropdown.Object.Child("Dropdown List")!.Child("Viewport")!.Child("Content")!;

    [Fact]
    public void A_person_opens_the_list_and_chooses()
    {
        using var desk = new Desk();
        var window = desk.Box("window", 0, 0, 600, 600);
        // The list must come out above its window however high the window's order is, and above
        // the button below, which would otherwise get the click.
        window.Add<Canvas>().Order = 50_000;
        var dropdown = Make(desk, 100, 4, window);
        var below = desk.Box("below", 100, 150, 200, 300, window).Add<Button>();
        below.Clicked.Add(() => Assert.Fail("The list lets clicks through."));
        var told = new List<int>();
        dropdown.Changed.Add(told.Add);
        desk.Click(dropdown.Object);
        var content = Content(dropdown);
        Assert.Equal([false, true, true, true, true], content.Children.Select(child => child.Active));
        Assert.Equal(200, dropdown.Object.Child("Dropdown List")!.Rect.Height);
        Assert.True(content.Children[1].Get<Toggle>()!.IsOn);
        desk.Click(content.Children[3]);
        Assert.False(dropdown.IsOpen);
        Assert.Equal([2], told);
        Assert.Equal("option 2", dropdown.Caption!.Content);

        desk.Click(dropdown.Object);
        // Choosing what is already chosen closes the list but tells nothing, and so does the click
        // outside further down.
        desk.Click(Content(dropdown).Children[3]);
        Assert.False(dropdown.IsOpen);
        desk.Click(dropdown.Object);
        desk.Point(new Vector2(900, 900));
        desk.Press();
        desk.Release();
        Assert.False(dropdown.IsOpen);
        Assert.Single(told);
        Assert.Empty(desk.Faults);
    }

    [Fact]
    public void A_long_list_low_in_the_window_opens_upwards_with_the_choice_in_view()
    {
        using var desk = new Desk();
        var dropdown = Make(desk, 900, 20);
        dropdown.Value = 19;
        desk.Tap(Key.Tab);
        desk.Tap(Key.Enter);
        var list = dropdown.Object.Child("Dropdown List")!;
        var chosen = Content(dropdown).Children[20];
        // Twenty rows need 1000, so the list stays at the template's height of 300. Its lower edge
        // lies 8 above the dropdown at 900, and 150 is half its height.
        Assert.Equal(892, desk.PixelOf(list).Y + 150, 1);
        // The last row rests on the lower edge, its middle half a row above it.
        Assert.Equal(892 - 25, desk.PixelOf(chosen).Y, 1);
        Assert.Equal(chosen, desk.World.Selection.Current);
        // The key is held instead of tapped, for Tap would step past the one frame in which the
        // cancel counts as taken.
        desk.World.Input.Keyboard[Key.Escape].Set(true);
        desk.Step();
        Assert.False(dropdown.IsOpen);
        Assert.True(desk.World.Selection.TakesCancel);
        desk.Step();
        Assert.False(desk.World.Selection.TakesCancel);
        Assert.Equal(dropdown.Object, desk.World.Selection.Current);
    }

    [Fact]
    public void Options_and_values_from_code()
    {
        using var desk = new Desk();
        var dropdown = Make(desk, 100, 3);
        var told = new List<int>();
        dropdown.Changed.Add(told.Add);
        // Values beyond the ends are drawn to the nearest option, 7 to 2 and -1 to 0, and the
        // drawn value is what is told.
        dropdown.Value = 7;
        dropdown.Value = -1;
        dropdown.SetSilently(1);
        Assert.Equal([2, 0], told);
        // The value was 1 and falls to 0, the only option left.
        dropdown.SetOptions(["only"]);
        Assert.Equal((0, "only"), (dropdown.Value, dropdown.Caption!.Content));
        dropdown.SetOptions(Array.Empty<string>());
        Assert.Equal("", dropdown.Caption.Content);
        dropdown.Show();
        dropdown.Object.Active = false;
        Assert.False(dropdown.IsOpen);
    }
}
