/*
 * Builds a small card with a picture, a name and a price button that can be filled again and
 * again. The caller draws into the empty layer from Clear, then calls Say, which names and shows
 * the card and returns the button to wire up. Only the art layer is replaced; the rest of the card
 * stays.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Something small on the cinema's counter, or a piece that the player lacks.</summary>
public sealed class CinemaGood : Component
{
    /// <summary>
    /// The store view's grid takes its cell size from these, while the heights inside are fixed
    /// numbers: the button ends at 206 + 60 = 266.
    /// </summary>
    public const float Width = 172,
        Height = 284;

    SceneObject _stage = null!;
    Text _name = null!;
    PriceButton _buy = null!;
    SceneObject? _art;

    /// <summary>Where its picture or tile belongs, empty.</summary>
    public SceneObject Clear()
    {
        _art?.Destroy();
        _art = _stage.AddRect("Good");
        _art.Rect.Fill();
        return _art;
    }

    /// <summary>Gives the button to buy it.</summary>
    public PriceButton Say(Phrase name)
    {
        Object.Active = true;
        _name.Say(name);
        return _buy;
    }

    public static CinemaGood Add(SceneObject parent)
    {
        var good = Kit.Surface(parent, new TileLook(Glaze.Shell, Radius.Panel, Edge.Large, Gloss: false))
            .Sized(Width, Height)
            .Object.Add<CinemaGood>();
        Kit.Surface(good.Object, new OrnamentLook(Paper.Hollow, .5f, Radius.Panel)).Fill(0, 0, 0, Edge.Large);
        Kit.Surface(good.Object, new GlowLook(Glaze.Sun.Light.Faint(.75f))).At(.5f, 0, 0, -24, 200, 200);
        good._stage = good.Object.AddRect("Stage");
        good._stage.Rect.Place(0, 0, Width, 152);
        good._name = Kit.Text(good.Object, TextStyle.Label with { Wraps = true, Color = Ink.Text }).Aligned(Alignment.Center);
        good._name.Smallest = .75f;
        // Fits between the stage, which ends at 152, and the button, which starts at 206.
        good._name.Place(8, 153, Width - 16, 50);
        good._buy = Kit.PriceButton(good.Object, Glaze.Sea).Place(12, 206, Width - 24, 60);
        return good;
    }
}
