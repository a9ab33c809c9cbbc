/*
 * Draws one style as a tile that looks on or off, and reports presses by index. The list fills it
 * through UpdateScrollObject, while ShowIndication alone refreshes the look when just the state
 * has changed. Whether it is on is asked from IsOn each time, so a tile used again for another
 * style can't carry over an old state.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One style to show or to hide. A hidden one has faded.</summary>
public sealed class UISkinFilterView : DynamicScrollObject<IFilterData>
{
    public const float Width = 328,
        Height = 116;

    TileButton _tile = null!;
    Art _picture = null!;
    Text _name = null!;
    SceneObject _on = null!,
        _off = null!;

    public Action<int>? Press { get; set; }

    /// <summary>Whether the style is to be seen.</summary>
    public Func<int, bool> IsOn { get; set; } = static _ => true;

    public override void UpdateScrollObject(IFilterData filter, int index)
    {
        _name.Translate(filter.NameKey);
        _picture.LatePicture = Picture.At(filter.IconOn);
        ShowIndication();
    }

    public void ShowIndication()
    {
        // CurrentIndex has to be that of the filter shown, as both this question and Press go by
        // it.
        bool isOn = IsOn(CurrentIndex);
        _tile.Glaze = isOn ? Glaze.Shell : Glaze.Slate;
        _picture.Opacity = isOn ? 1 : .45f;
        _name.Color = isOn ? Ink.Dark : Ink.Soft;
        (_on.Active, _off.Active) = (isOn, !isOn);
    }

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height);
        var view = root.Add<UISkinFilterView>();
        var tile = view._tile = Kit.Tile(root, Glaze.Shell).Fill();
        (tile.Skin.Radius, tile.Skin.Gloss) = (Radius.Button, false);
        // Press is looked up at the click, since it is set only after Build.
        tile.Clicked.Keep(() => view.Press?.Invoke(view.CurrentIndex));
        view._picture = Kit.Art(tile.Face, default, 92).At(0, .5f, 10, -3);
        // The name takes 112 to 264 of the 328: the picture ends at 102, and the mark begins at
        // 328 - 14 - 44 = 270.
        view._name = Kit.Text(tile.Face, TextStyle.Strong with { Size = 22, Wraps = true, Weight = Weight.Extra }).Place(112, 0, 152, 108);
        view._on = Kit.Done(tile.Face, 44).At(1, .5f, -14, -2).Object;
        view._off = Kit.Surface(tile.Face, new PlateLook(Paper.White.Faint(.6f), 100, Glaze.Slate.Edge, 3))
            .At(1, .5f, -14, -2, 44, 44)
            .Object;
    }
}
