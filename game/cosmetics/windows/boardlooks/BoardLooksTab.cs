/*
 * Pairs a large tab button with the container that it opens. Add builds both in the window and
 * returns the component, which sits on the button. Show then sets the picture and name of the worn
 * item, and IsOpen switches container and button together.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The button of a tab, with a picture and the name of what is chosen there.</summary>
public sealed class BoardLooksTab : Component
{
    const float Width = 324,
        Height = 306;

    Surface _picture = null!;
    Text _current = null!;

    public TileButton Button { get; private set; } = null!;

    /// <summary>Holds what the tab shows.</summary>
    public SceneObject Place { get; private set; } = null!;

    public bool IsOpen
    {
        // Both change in one step, so the chosen look of the button can't drift from what is
        // visible.
        set => Place.Active = Button.Chosen = value;
    }

    public void Show(IItemDefinition worn)
    {
        var thing = Context.Instance.Get<SkinIndicatorFactory>()!.Describe(worn);
        var picture = thing.Picture.Load(World)!;
        // A view is framed at 262 by 156 within the tile. Other art is 270 square and starts 46
        // above the tile's upper edge, reaching down to 224.
        if (thing.IsView)
            _picture.At(.5f, 0, 0, 26, 262, 156).Look = new FramedLook(picture);
        else
            _picture.At(.5f, 0, 4, -46, 270, 270).Look = new ArtLook(picture, null);
        _current.Translate(worn.NameLocaleKey, [.. worn.NameLocaleArgs]);
    }

    public static BoardLooksTab Add(SceneObject window, Phrase name)
    {
        // The container belongs to the window and not to the button, so hiding it leaves the
        // button in view.
        var place = window.AddRect("Tab");
        place.Rect.Fill();
        var button = Kit.Tile(window, Glaze.Shell).Sized(Width, Height);
        (button.Skin.Radius, button.Skin.Edge) = (Radius.Panel, Edge.Large);
        var tab = button.Object.Add<BoardLooksTab>();
        (tab.Place, tab.Button) = (place, button);
        Kit.Surface(button.Face, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, 0, 0, -40, 290, 290).TakesHits = false;
        // Has neither size nor look until Show gives it both.
        tab._picture = button.Face.AddRect("Picture").Add<Surface>();
        tab._picture.TakesHits = false;
        Kit.Text(button.Face, TextStyle.Name, name).Aligned(Alignment.Center).Place(16, 200, Width - 32, 42);
        tab._current = Kit.Label(button.Face).Aligned(Alignment.Center).Place(16, 242, Width - 32, 32);
        return tab;
    }
}
