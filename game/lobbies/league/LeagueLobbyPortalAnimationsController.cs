/*
 * Runs the round portal from which a league rival appears. Add builds it closed; Show opens it
 * with silhouettes passing, ShowEnemy replaces them with the rival's pawn, and Hide closes it. The
 * flag _isFound tells searching from found and decides the colours of glow, depth and lightning.
 * Show and ShowEnemy may be called on every refresh, as both return early when nothing has
 * changed.
 */
using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Those who might come pass by in it while a rival is looked for. Then he steps out.</summary>
public sealed class LeagueLobbyPortalAnimationsController : Component
{
    public const float Size = 544;

    /// <summary>
    /// About 479 of 544, which keeps the turning depth within the ring that fills the whole size.
    /// </summary>
    const float Inside = Size * .88f;

    /// <summary>Seconds for which a spark lives.</summary>
    const float Spark = .14f;

    SilhouettesController _silhouettesController = null!;
    Surface _glow = null!,
        _depth = null!,
        _lightning = null!;
    SceneObject _sparkles = null!;
    SceneObject? _pawnPlace;
    CanvasPawn? _pawn;
    /// <summary>
    /// Forget doesn't clear it, so it only means something while _isFound is true.
    /// </summary>
    string? _pawnId;
    Routine? _sparks;
    bool _isFound;

    /// <summary>Opens it, with nobody in sight yet. Whoever had come out of it is gone.</summary>
    public void Show()
    {
        // Already open and still searching: going on would start every animation afresh at each
        // refresh.
        if (Object.Active && !_isFound)
            return;
        Object.Active = true;
        Forget();
        Transform.LocalScale = new Vector3(.3f, .3f, 1);
        Transform.ScaleTo(1, Pace.Screen * 2).By(Eases.Back);
        // One full turn takes 24 seconds at even speed, so the end of a round passes into the next
        // without a jolt.
        _depth.Transform.TurnTo(-360, 24).By(Eases.Linear).Endless().Alone();
        _silhouettesController.StartAnimation();
        // Two routines at once would both write to the same lightning.
        _sparks?.Stop();
        _sparks = StartRoutine(Flash());
    }

    public void Hide()
    {
        Forget();
        Object.Active = false;
    }

    /// <summary>The rival comes out of those who pass by. He may change his pawn for another one.</summary>
    /// <param name="create">Makes his pawn, when it isn't there yet.</param>
    public void ShowEnemy(string pawnId, Func<ICharacterView> create)
    {
        // The same pawn is already out, so create isn't called and nothing is animated again.
        if (_isFound && _pawnId == pawnId)
            return;
        _pawnId = pawnId;
        // A closed portal opens here, and one that is searching stays as it is. If another pawn
        // was out, it is removed and the portal grows anew.
        Show();
        _pawn?.Object.Destroy();
        _isFound = true;
        _silhouettesController.Hide();
        // Reads _isFound, so it has to follow the change of it.
        Light();
        _pawn = CanvasPawn.Add(_pawnPlace!, create(), 5.2f).Place(0, 0, 0, 0);
        // The scale that the pawn comes with is the goal. He starts at a fifth of it and grows
        // back.
        float size = _pawn.Transform.LocalScale.X;
        _pawn.Transform.LocalScale = new Vector3(size * .2f, size * .2f, 1);
        _pawn.Transform.ScaleTo(size, Pace.Screen * 2).By(Eases.Back);
        _sparkles.Active = true;
        foreach (var star in _sparkles.Children)
        {
            star.Transform.LocalScale = new Vector3(0, 0, 1);
            // The stars wait until the pawn is halfway through his growing.
            star.Transform.ScaleTo(1, Pace.Screen * 2).After(Pace.Screen).By(Eases.Back);
        }
    }

    void Forget()
    {
        _isFound = false;
        _pawn?.Object.Destroy();
        _pawn = null;
        _sparkles.Active = false;
        Light();
    }

    void Light()
    {
        _glow.Look = new GlowLook((_isFound ? Glaze.Sun.Light : Glaze.Iris.Light).Faint(.85f));
        _depth.ChangeTo(new PortalDepthLook(_isFound));
    }

    /// <summary>
    /// Never ends by itself. It goes through looks 0 to 5 in .84 seconds, and reads _isFound for
    /// each spark, so the colour changes without a restart.
    /// </summary>
    IEnumerator Flash()
    {
        for (int i = 0; ; i++)
        {
            _lightning.Look = new PortalLightningLook(i % 6, _isFound);
            yield return Wait.Seconds(Spark);
        }
    }

    /// <param name="x">Of the rival's foot, and <paramref name="foot"/> too.</param>
    public static LeagueLobbyPortalAnimationsController Add(SceneObject parent, float x, float foot)
    {
        var portal = parent.AddRect("Portal").Add<LeagueLobbyPortalAnimationsController>();
        var root = portal.Object;
        // Its middle lies half a size above foot + 10. For a foot of 706 that is 444, and the
        // lower edge is at 716.
        root.Rect.At(0, 0, x, foot + 10 - Size / 2, Size, Size, new Vector2(.5f));
        portal._glow = Kit.Surface(root, new GlowLook(SKColors.White)).At(.5f, .5f, 0, 0, Size * 1.38f, Size * 1.38f);
        portal._depth = Kit.Surface(root, new PortalDepthLook(false)).At(.5f, .5f, 0, 0, Inside, Inside);
        portal._silhouettesController = SilhouettesController.Add(root);
        Kit.Surface(root, new PortalRingLook()).Fill();
        portal._lightning = Kit.Surface(root, new PortalLightningLook(0, false)).Fill();
        portal._sparkles = root.AddRect("Sparkles");
        portal._sparkles.Rect.Fill();
        // These are the middles of the stars; half the size is taken off for the corner. The first
        // one begins at 12 - 46 = -34, outside the portal.
        foreach (var (x2, y, size) in new[] { (12, 56, 92f), (536, 128, 120f), (2, 426, 76f) })
            Kit.Art(portal._sparkles, Emoji.Sparkles, size).Place(x2 - size / 2, y - size / 2);
        portal._pawnPlace = root.AddRect("Pawn");
        portal._pawnPlace.Rect.At(.5f, 1, 0, -2, 0, 0);
        // Reaches only what has been added by now, so new surfaces belong above this.
        foreach (var surface in root.GetAllInChildren<Surface>(alsoHidden: true))
            surface.TakesHits = false;
        // Has to start closed, or the first Show would take it for open and return without
        // starting anything.
        root.Active = false;
        return portal;
    }
}
