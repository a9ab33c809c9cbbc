/*
 * Builds a prize's card with two faces on one object and turns it from its back to its front. Add
 * sizes the card, lays both faces on it, hides the front and has Build fill that with picture and
 * words. TurnOver swaps the faces later, and Place stays readable so that the prize can fly off
 * from its picture.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A card with a prize on its front. It lies on that until it is turned.</summary>
public sealed class PrizeCardView : Component
{
    const float PictureSize = 216;

    SceneObject _back = null!,
        _front = null!;

    public Thing Thing { get; private set; } = null!;

    /// <summary>Where the prize lies.</summary>
    public RectTransform Place { get; private set; } = null!;

    /// <summary>Its own point is its middle.</summary>
    public static PrizeCardView Add(SceneObject parent, Thing thing)
    {
        var view = parent.AddRect("Prize card").Add<PrizeCardView>();
        view.Rect.At(0, 0, 0, 0, PrizeCardLook.Width, PrizeCardLook.Height, new(.5f));
        view.Thing = thing;
        var back = Kit.Card(view.Object).At(.5f, .5f);
        // The back comes in a size of its own, so one factor for both axes makes it as tall as the
        // front without distorting it.
        const float Scale = PrizeCardLook.Height / Card.Height;
        back.Rect.LocalScale = new(Scale, Scale, 1);
        view._back = back.Object;
        view._front = Kit.Surface(view.Object, new PrizeCardLook(thing.Glaze, thing.Dots)).Fill().Object;
        view._front.Active = false;
        view.Build(thing);
        return view;
    }

    void Build(Thing thing)
    {
        var picture = Kit.Art(_front, thing.Picture, PictureSize * thing.Zoom);
        // As high as the field that PrizeCardLook paints for the picture: the card less its words,
        // lower edge and upper rim.
        float room = PrizeCardLook.Height - PrizeCardLook.Words - Edge.Large - PrizeCardLook.Rim;
        picture.Shadow = null;
        // Ten units above the middle of that field, since the dots are painted near its bottom.
        picture.At(.5f, 0, 0, PrizeCardLook.Rim + (room - picture.Rect.Height) / 2 - 10);
        Place = picture.Rect;
        var name = thing.Story?.Invoke().Name ?? "";
        if (thing.Count.Length > 0)
        {
            Kit.Title(_front, thing.Count).Aligned(Alignment.Center).Place(16, 304, 284, 56);
            Kit.Text(_front, TextStyle.Strong, name).Toned(Ink.Soft).Aligned(Alignment.Center).Place(16, 358, 284, 40);
        }
        else
            Kit.Heading(_front, name).Aligned(Alignment.Center).Place(16, 304, 284, 92);
    }

    /// <summary>Shows what lies on it.</summary>
    public void TurnOver(float delay) =>
        Object.TurnOver(
            () =>
            {
                _back.Active = false;
                _front.Active = true;
            },
            Rect.LocalScale.Y,
            delay
        );
}
