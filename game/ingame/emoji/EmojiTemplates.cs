/*
 * Registers a thrower template for an emoji through Add, and the thrower carries the templates for
 * what follows it. The picture's name decides everything: a key of Flyers leads to BuildFlyer, any
 * other name to BuildThrower, and Juices chooses in BuildHit between splash and burst. The
 * builders share an order: pictures first, then a clip whose tracks address children by name, then
 * Drive or Lift, which gather the renderers. So a renamed child needs its tracks renamed, and a
 * renderer added after Lift is missing from its list.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Gives every emoji that can be thrown its play: most are thrown in an arc and leave a splash or a burst, some fly by themselves, small
/// ones come by the handful.
/// </summary>
public static class EmojiTemplates
{
    /// <summary>In units of the screen, as all of them play on panels.</summary>
    const float Size = 118;

    /// <summary>Over the players' panels, under dice that lie there.</summary>
    const int Order = 45_000;

    /// <summary>Those that fly themselves. Some point where they go, and their pictures point there to begin with.</summary>
    static readonly Dictionary<string, Vector2?> Flyers = new()
    {
        ["boomerang"] = null,
        ["kite"] = null,
        ["feather"] = null,
        ["balloon"] = null,
        ["kiss-mark"] = null,
        ["jellyfish"] = null,
        ["comet"] = new(-1, -1),
        ["fish"] = new(-1, 0),
    };

    /// <summary>
    /// Thrown three times instead of once. A name may be in Juices as well: a snowflake comes by
    /// the handful and still leaves a splash.
    /// </summary>
    static readonly string[] Handfuls = ["popcorn", "coin", "snowflake", "confetti-ball"];

    /// <summary>Juice of what is soft.</summary>
    static readonly Dictionary<string, SKColor> Juices = new()
    {
        ["tomato"] = SKColor.Parse("#E8325A"),
        ["snowflake"] = SKColor.Parse("#CFEFFF"),
        ["pie"] = SKColor.Parse("#FFE6B8"),
        ["egg"] = SKColor.Parse("#FFC93D"),
        ["shortcake"] = SKColor.Parse("#FFF2F5"),
        ["rice-ball"] = SKColor.Parse("#F4F2EA"),
        ["jack-o-lantern"] = SKColor.Parse("#FF8A1F"),
        ["banana"] = SKColor.Parse("#FFD84D"),
        ["hot-dog"] = SKColor.Parse("#E2622C"),
        ["oil-drum"] = SKColor.Parse("#2B2F45"),
        ["cloud-with-rain"] = SKColor.Parse("#6FB7F2"),
        ["bottle-with-popping-cork"] = SKColor.Parse("#FFE9A8"),
    };

    /// <param name="folder">Of the item.</param>
    /// <param name="picture">Its coloured picture.</param>
    public static void Add(World world, string folder, string picture)
    {
        // Not registered under its own name here; the thrower gets the template itself and holds
        // it as Hit.
        var hit = new Template(folder + "/Hit", root => BuildHit(root, picture), onBoard: true);
        var projectile = new Template(folder + "/Projectile", root => BuildProjectile(root, picture), onBoard: true);
        world.Templates.Add(
            new Template(
                folder + "/Prefabs/thrower",
                root =>
                {
                    // Asks for the key, not for the value, because null is a valid entry: "kite"
                    // is found with null and flies without a direction, while "tomato" isn't found
                    // and is thrown.
                    if (Flyers.TryGetValue(picture, out var pointing))
                        BuildFlyer(root, picture, hit, pointing);
                    else
                        BuildThrower(root, picture, hit, projectile);
                },
                onBoard: true
            )
        );
    }

    /// <summary>Held up, drawn back and thrown, in the direction of the target.</summary>
    static void BuildThrower(SceneObject root, string picture, Template hit, Template projectile)
    {
        // Seconds until the first throw, and from one throw of a handful to the next.
        const float Begin = .42f,
            Between = .16f;
        int count = Handfuls.Contains(picture) ? 3 : 1;
        var figure = new Figure().Bone("thing", null, 0, 0, Art(root, picture));
        // Leaves out the enum's first value and makes a clip for each of the others. They differ
        // only in their name and in how far the thing is drawn back.
        foreach (var type in Enum.GetValues<SmileSpineAnimationType>()[1..])
        {
            // Drawn back from where it will go: up, down or level.
            float back = type switch
            {
                SmileSpineAnimationType.Horizontal => 8,
                SmileSpineAnimationType.Vertical or SmileSpineAnimationType.Diagonal => -26,
                _ => 30,
            };
            // The moment of the last throw: .42 for a single thing, .42 + 2 * .16 = .74 for a
            // handful.
            float end = Begin + (count - 1) * Between;
            // NameOf belongs to the rotator that is added below, so the clip's name follows the
            // rotator's own naming. The thing keeps its size until the last throw and vanishes .01
            // later, so a handful seems to come from one thing in the hand.
            var clip = new AnimationClip(SmileRotatorOnSpine.NameOf(type))
                .Keys(
                    "thing/Scale",
                    new(0, Vector2.Zero),
                    new(.2f, new Vector2(1.15f), Eases.OutBack),
                    new(.34f, new Vector2(.92f, 1.08f), Eases.InOutSine),
                    new(end, new Vector2(1.1f)),
                    new(end + .01f, Vector2.Zero)
                )
                .Keys("thing/Angle", new(.2f, 0), new(.34f, 24, Eases.InOutSine), new(Begin, -18, Eases.InQuad))
                .Keys("thing/Place.Y", new(.2f, 0), new(.34f, back, Eases.InOutSine), new(Begin, 0, Eases.InQuad));
            // A handful calls Throw at .42, .58 and .74, a single thing only at .42.
            for (int i = 0; i < count; i++)
                clip.Call(Begin + i * Between, nameof(AnimationEventType.Throw));
            // The tail keeps the clip running past the last throw and the vanishing: .84 in all
            // for a handful, .52 for one.
            figure.Add(clip.Lasting(end + .1f));
        }
        // Must be there before the driver is made, whose Lift lists the renderers that the root
        // has at that moment.
        var skeleton = root.Add<Skeleton>();
        (skeleton.Figure, skeleton.Layer, skeleton.Order) = (figure, DrawingLayers.UI, Order);
        var driver = (SpineSmileAnimationController)
            root.Add(
                new SpineSmileAnimationController
                {
                    Skeleton = skeleton,
                    AnimationEvents = root.Add<AnimationEventsListener>(),
                    SortingOrder = Lift(root),
                }
            );
        root.Add(
            new SmileProjectileThrower
            {
                Animator = driver,
                Rotator = (SmileRotatorOnSpine)root.Add(new SmileRotatorOnSpine { Controller = driver }),
                Hit = hit,
                Projectile = projectile,
                ProjectileThrowPosition = root.Transform,
            }
        );
    }

    static void BuildFlyer(SceneObject root, string picture, Template hit, Vector2? pointing)
    {
        // Growth and turning act on this child, so the trail, which hangs on the root, is neither
        // scaled nor turned with it.
        var body = root.AddChild("Body");
        Show(body, "Picture", Art(root, picture));
        AddTrail(root);
        // It has its full size at .25, before Throw comes at .3.
        var clip = new AnimationClip("Fly")
            .Keys("Body/LocalScale", new(0, new Vector3(0, 0, 1)), new(.25f, Vector3.One, Eases.OutBack))
            .Call(.3f, nameof(AnimationEventsListener.OnAnimationEvent), AnimationEventType.Throw)
            .Lasting(2);
        // Four whole turns, 4 * 360 = 1440, within one second, so it ends as it began. The others
        // without a direction rock 14 to either side and come back to 0. Those with one get no
        // such track, as their rotator turns the same body.
        if (picture == "boomerang")
            clip.Keys("Body/LocalRotation", new(.3f, 0f), new(1.3f, 1440f));
        else if (pointing == null)
            clip.Keys("Body/LocalRotation", new(.3f, 0f), new(.6f, 14f, Eases.InOutSine), new(1, -14f, Eases.InOutSine), new(1.3f, 0f));
        root.Add(
            new SmileSelfThrower
            {
                Animator = Drive(root, clip),
                Rotator = Point(root, body, pointing),
                Hit = hit,
            }
        );
    }

    static SmileRotatorBase Point(SceneObject root, SceneObject body, Vector2? pointing)
    {
        // Equals the time in which the body grows, and ends before the throw at .3.
        const float Delay = .25f;
        if (pointing is not { } way)
            return root.Add<NullSmileRotator>();
        // Pictures that point straight along negative X, such as the fish with (-1, 0), need no
        // extra point. Any other direction, such as the comet's (-1, -1), goes on to the tip
        // below.
        if (way == -Vector2.UnitX)
            return (SmileRotatorOnTween)root.Add(new SmileRotatorOnTween { RotateTransform = body.Transform, RotationDelay = Delay });
        // Marks the picture's direction as a point beside the root: from the root to the tip is
        // where the picture points at rest. It is a child of the root and not of the body, so it
        // doesn't turn along with the body.
        var tip = root.AddChild("Tip").Transform;
        tip.LocalPosition = new Vector3(way, 0);
        return (SmileRotatorDirectional)
            root.Add(
                new SmileRotatorDirectional
                {
                    RotateTransform = body.Transform,
                    RotationDelay = Delay,
                    FromDirectionPoint = root.Transform,
                    ToDirectionPoint = tip,
                }
            );
    }

    static void BuildProjectile(SceneObject root, string picture)
    {
        Show(root, "Picture", Art(root, picture));
        AddTrail(root);
        // Turns only the picture; the root and its trail keep their rotation.
        var clip = new AnimationClip("Fly").Keys("Picture/LocalRotation", new(0, 0f), new(1, -400f));
        root.Add(new SmileProjectile { Animator = Drive(root, clip), Rotator = root.Add<SmileRotatorMirrorer>() });
    }

    /// <summary>Soft things stick and run down, others burst into stars and drop off.</summary>
    static void BuildHit(SceneObject root, string picture)
    {
        // When nothing is found, juice is just the default colour, so it is used only where isSoft
        // holds.
        bool isSoft = Juices.TryGetValue(picture, out var juice);
        var mark = Show(
            root,
            "Mark",
            isSoft
                ? Sprite
                    .Drawn(
                        picture + "Splash",
                        200,
                        200,
                        canvas => new SplashLook(juice).Draw(canvas, new SKRect(10, 10, 190, 190)),
                        fine: true
                    )
                    .Sized(190)
                : Art(root, picture)
        );
        // Show gives each picture the same order, so the layers are set apart here: ring at Order,
        // mark above it, stars on top.
        mark.Order = Order + 1;
        // They don't play by themselves: the clip below emits them by the child's name, "Stars",
        // so both names must stay equal.
        var stars = root.AddChild("Stars").Add<Particles>();
        (stars.PlaysAtOnce, stars.Layer, stars.Order) = (false, DrawingLayers.UI, Order + 2);
        (stars.Sprite, stars.Life, stars.Size, stars.Growth) = (Dot, (.35f, .7f), (.6f, 1.5f), .2f);
        (stars.Speed, stars.Pull) = ((1.2f, 3.2f), new Vector2(0, -3));
        stars.Colors = isSoft ? [juice, juice.Lit(.4f)] : [Glaze.Sun.Light, SKColors.White];
        var clear = SKColors.White.WithAlpha(0);
        // The mark swells past its size, settles by .3 and starts to move down at .5: by 26 when
        // soft, by 90 otherwise. It fades from 1.1 and is clear at 1.5, just when Finished is
        // called; an earlier call would come while it can still be seen.
        var clip = new AnimationClip("Hit")
            .Keys(
                "Mark/LocalScale",
                new(0, new Vector3(.3f, .3f, 1)),
                new(.14f, new Vector3(1.15f, 1.15f, 1), Eases.OutQuad),
                new(.3f, Vector3.One)
            )
            .Keys("Mark/LocalPosition.Y", new(.5f, 0f), new(1.5f, isSoft ? -26f : -90f, Eases.InQuad))
            .Keys("Mark/Color", new(0, SKColors.White), new(1.1f, SKColors.White), new(1.5f, clear))
            .Call(.02f, "Stars/" + nameof(Particles.Emit), 14)
            .Call(1.5f, nameof(AnimationEventsListener.OnAnimationEvent), AnimationEventType.Finished);
        // Added before Drive runs on the root, so that the root's list of renderers has the ring
        // too.
        var ring = Show(root, "Ring", Ring);
        // Its tracks name no child because its animator sits on the ring itself. The ring, 120
        // wide, grows from 24 to 204 and is gone at .45, long before the mark.
        var spread = new AnimationClip("Spread")
            .Keys("LocalScale", new(0, new Vector3(.2f, .2f, 1)), new(.45f, new Vector3(1.7f, 1.7f, 1), Eases.OutQuad))
            .Keys("Color", new(0, SKColors.White.Faint(.8f)), new(.45f, clear));
        // The main clip is the longer one and alone calls Finished, so the composite below takes
        // its events from main. It takes main's sorting too, which already covers the ring.
        var (main, blast) = (Drive(root, clip), Drive(ring.Object, spread));
        root.Add(
            new SmileHit
            {
                Animator = (CompositeAnimatorSmileAnimationController)
                    root.Add(
                        new CompositeAnimatorSmileAnimationController
                        {
                            Animators = [main, blast],
                            AnimationEvents = main.AnimationEvents,
                            SortingOrder = main.SortingOrder,
                        }
                    ),
                Rotator = root.Add<NullSmileRotator>(),
            }
        );
    }

    static Sprite Ring =>
        Sprite
            .Drawn("ring", 120, 120, static canvas =>
            {
                // The line reaches 50 + 8 / 2 = 54 from the middle, so it stays inside the 120
                // wide canvas.
                using var line = Brush.Stroke(SKColors.White, 8);
                canvas.DrawCircle(60, 60, 50, line);
            })
            .Sized(120);

    static Sprite Dot => Sprite.Drawn("dot", 24, 24, static canvas => canvas.Circle(12, 12, 10, SKColors.White)).Sized(18);

    /// <summary>
    /// The name that Flyers, Handfuls and Juices look up is also the asset's name, so it has to
    /// match in both, including its case.
    /// </summary>
    static Sprite Art(SceneObject root, string picture) => root.World.Assets.Load<Sprite>("pictures/fluent-emoji/" + picture)!.Sized(Size);

    /// <summary>
    /// Returns the renderer so that a caller can still change its order, as BuildHit does with the
    /// mark.
    /// </summary>
    static SpriteRenderer Show(SceneObject parent, string name, Sprite sprite)
    {
        var picture = parent.AddChild(name).Add<SpriteRenderer>();
        (picture.Sprite, picture.Layer, picture.Order) = (sprite, DrawingLayers.UI, Order);
        return picture;
    }

    /// <summary>Dots that stay behind and fade.</summary>
    static void AddTrail(SceneObject root)
    {
        // With a speed of 0 the dots stay where they were born. One order lower than the pictures
        // keeps them behind the thing that flies.
        var trail = root.AddChild("Trail").Add<Particles>();
        (trail.Layer, trail.Order, trail.Sprite, trail.Trails) = (DrawingLayers.UI, Order - 1, Dot, true);
        (trail.Rate, trail.Life, trail.Growth, trail.Speed) = (28, .55f, .3f, 0);
    }

    /// <summary>
    /// Call it once the pictures are in place, since it ends with Lift. The clip is stored and
    /// played under its own name, so the two can't differ.
    /// </summary>
    static AnimatorSmileAnimationController Drive(SceneObject root, AnimationClip clip) =>
        (AnimatorSmileAnimationController)
            root.Add(
                new AnimatorSmileAnimationController
                {
                    Animator = root.Add<Animator>().Add(clip.Name, clip),
                    AnimationName = clip.Name,
                    AnimationEvents = root.Add<AnimationEventsListener>(),
                    SortingOrder = Lift(root),
                }
            );

    static SortingOrderController Lift(SceneObject root)
    {
        var lift = root.Add<SortingOrderController>();
        // Copies the renderers that exist now, hidden ones too, so that what is shown later is
        // sorted along with the rest.
        lift.Renderers.AddRange(root.GetAllInChildren<Renderer>(alsoHidden: true));
        return lift;
    }
}
