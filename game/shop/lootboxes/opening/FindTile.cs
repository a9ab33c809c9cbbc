using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One of the smaller things out of a chest: it flies up in a bow, and lands in its place.</summary>
sealed class FindTile : Component
{
    public const float Width = 130,
        Height = 150;

    /// <summary>How much larger than in its place it is on top of its bow.</summary>
    const float Top = 1.3f;

    Item _tile = null!;
    Surface _glow = null!;
    Art? _before;
    Vector2 _from,
        _over,
        _to;
    float _tilt;

    public LootboxFind Find { get; private set; } = null!;

    /// <param name="from">The chest's mouth, and all other points likewise: from the upper left corner of the parent, down.</param>
    /// <param name="over">Towards it the bow goes.</param>
    public static FindTile Add(SceneObject parent, LootboxFind find, Vector2 from, Vector2 over, Vector2 to)
    {
        var piece = parent.AddRect("Find").Add<FindTile>();
        (piece.Find, piece._from, piece._over, piece._to) = (find, from, over, to);
        piece._tilt = Math.Clamp((over.X - from.X) / 20, -20, 20);
        piece._glow = Kit.Surface(piece.Object, new GlowLook(find.Thing.Glaze.Light.Faint(.7f))).At(.5f, .5f, 0, 0, 300, 300);
        piece._glow.TakesHits = false;
        piece._tile = Kit.Item(piece.Object, find.Thing).At(.5f, .5f, 0, 0, Width, Height);
        piece.Fly(0);
        return piece;
    }

    /// <param name="share">Of its way.</param>
    public void Fly(float share)
    {
        Object.Active = share > 0;
        float rest = 1 - share,
            high = 4 * share * rest;
        var place = rest * rest * _from + 2 * rest * share * _over + share * share * _to;
        Rect.Place(place.X, place.Y, 0, 0);
        _glow.Opacity = high;
        float size = Math.Clamp(share * 3, .1f, 1) * (1 + (Top - 1) * high);
        (Rect.LocalScale, Rect.LocalRotation) = (new Vector3(size, size, 1), -_tilt * high);
    }

    /// <summary>Turns it over to what the player gets in its place. The thing itself stays there, small.</summary>
    /// <param name="share">Half way it is seen from its edge.</param>
    public void Turn(float share)
    {
        if (share >= .5f && _before == null)
        {
            _tile.Show(Find.Gain);
            _before = Kit.Art(_tile.Face, Find.Thing.Picture, 52).At(0, 1, 2, -10);
        }
        Rect.LocalScale = TurnedOver(share);
    }

    /// <summary>How wide a thing looks that turns over. Its edge is seen, too.</summary>
    public static Vector3 TurnedOver(float share) => new(Math.Max(.05f, Math.Abs(1 - 2 * share)), 1, 1);

    public RectTransform Place => _tile.Rect;
}
