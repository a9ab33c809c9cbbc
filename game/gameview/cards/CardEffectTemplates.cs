/*
 * Builds each effect as a small tree under its root: pictures, sometimes sparks, and an animator
 * that an AnimatorCardEffect leads. The clips find their targets by the names of the children, as
 * in "Glass/Opacity", so a child and its keys have to be renamed together. Clips also call methods
 * by name: RaiseEvent tells those who wait, and DestroySelf removes the effect. End adds both to
 * the closing clip; a lasting effect gets there only when SetTrigger pulls the trigger that its
 * animator knows.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Builds what cards show on the board. Any card can use <see cref="Pop"/>, which shows the card's own picture.</summary>
static class CardEffectTemplates
{
    public const string Shield = "ShieldEffect";

    static readonly Vector3 Small = new(.3f, .3f, 1);

    /// <summary>The card's picture jumps up from the cell, in a burst of light of the player's colour.</summary>
    [Template("CardEffect", OnBoard = true)]
    static void Pop(SceneObject root)
    {
        // Orders 400, 401 and 402 put the rays behind the card and the sparks before it.
        var rays = Picture(root, "Rays", "board/effects/Rays", 400);
        // Has no picture yet; it is handed on as CardPicture, to take that of the card played.
        var card = Picture(root, "Card", null, 401);
        card.Transform.LocalScale = new Vector3(1.05f, 1.05f, 1);
        var sparks = Sparks(root);
        // Sits on the root because the clip's "Opacity" has no child's name before it: card and
        // rays fade together.
        root.Add<OpacityGroup>();
        // The last keys lie at 2, which is when End lets the effect go. Sparks start at .25, are
        // made for .1 and live .8 at most, so the last are gone by 1.15.
        var rise = new AnimationClip("Rise")
            .Keys("LocalPosition.Y", new(0, .2f), new(.4f, 1.15f, Eases.OutBack), new(1.7f, 1.25f))
            .Keys("LocalScale", new(0, Small), new(.4f, Vector3.One, Eases.OutBack), new(1.7f, Vector3.One), new(2, Small, Eases.InQuad))
            .Keys("Opacity", new(0, 0f), new(.12f, 1f), new(1.75f, 1f), new(2, 0f))
            .Keys("Rays/LocalRotation", new(0, 0f), new(2, 60f))
            .Call(.25f, "Sparks/" + nameof(Particles.Play));
        root.Add(
            new AnimatorCardEffect
            {
                Animator = End(root, rise),
                CardPicture = card,
                ColorMaskedSprites = [Tinted(rays)],
                Sparks = sparks,
            }
        );
    }

    /// <summary>A bubble of glass over a building. It stays until the shield is used up, and bursts.</summary>
    [Template(Shield, OnBoard = true)]
    static void Bubble(SceneObject root)
    {
        var glass = Picture(root, "Glass", "board/effects/Bubble", 0, DrawingLayers.GameField);
        glass.Object.Add(
            new ShieldView
            {
                Element = glass.Object,
                Renderer = glass,
                Order = CellView.InFront,
            }
        );
        // On the glass and not on the root, since the burst fades "Glass/Opacity" alone.
        glass.Object.Add<OpacityGroup>();
        var sparks = Sparks(root);
        sparks.Transform.LocalPosition = new Vector3(0, .5f, 0);
        // Doesn't pass through End, so nothing destroys the bubble when it has grown. It reports
        // Complete at .5, and whoever waits for the shield to stand can go on.
        var grow = new AnimationClip("Grow")
            .Keys("Glass/LocalScale", new(0, Small), new(.5f, Vector3.One, Eases.OutBack))
            .Call(.5f, "RaiseEvent", CardEffect.CompleteEventName);
        // End makes this clip raise Complete a second time. Handlers are dropped once called, so
        // only those added after the first one hear it.
        var burst = new AnimationClip("Burst")
            .Keys("Glass/LocalScale", new(0, Vector3.One), new(.25f, new Vector3(1.3f, 1.3f, 1), Eases.OutQuad))
            .Keys("Glass/Opacity", new(.05f, 1f), new(.25f, 0f))
            .Call(0, "Sparks/" + nameof(Particles.Play));
        // The trigger's name must equal the text of the enum's value, which SetTrigger pulls;
        // nameof keeps them together. End as a trigger has no transition here.
        var animator = root.Add<Animator>().Add(grow.Name, grow).When(nameof(AnimatorCardEffect.TriggerType.Exit), grow.Name, burst.Name);
        root.Add(
            new AnimatorCardEffect
            {
                Animator = End(root, burst, animator),
                ColorMaskedSprites = [Tinted(glass)],
                Sparks = sparks,
            }
        );
    }

    /// <summary>A thundercloud strikes. When the light is on again, a lamp tells so.</summary>
    [Template("BlackoutEffect", OnBoard = true)]
    static void Thunder(SceneObject root)
    {
        var cloud = Picture(root, "Cloud", "pictures/fluent-emoji/cloud-with-lightning", 401, height: 1.2f);
        var lamp = Picture(root, "Lamp", "pictures/fluent-emoji/light-bulb", 401, height: .8f);
        // A child of the lamp, so it moves along with it, and its keys need the longer path
        // "Lamp/Rays".
        var rays = Picture(lamp.Object, "Rays", "board/effects/Rays", 400);
        rays.Color = Glaze.Sun.Light;
        // The same colours without opacity, so a fade changes only how much is seen. Fading from a
        // transparent black would darken the picture on its way.
        SKColor clear = SKColors.White.WithAlpha(0),
            clearSun = Glaze.Sun.Light.WithAlpha(0);
        // Single keys at 0 hide the lamp and its rays throughout this clip. The cloud drops by .15
        // twice, at .6 and .8, and is gone at 1.9, when Complete is raised; the object stays and
        // waits for its trigger.
        var strike = new AnimationClip("Strike")
            .Keys("Lamp/Color", new Keyframe(0, clear))
            .Keys("Lamp/Rays/Color", new Keyframe(0, clearSun))
            .Keys(
                "Cloud/LocalPosition",
                new(0, new Vector3(-.7f, 1.5f, 0)),
                new(.5f, new Vector3(0, 1.1f, 0), Eases.OutQuad),
                new(.6f, new Vector3(0, .95f, 0)),
                new(.7f, new Vector3(0, 1.1f, 0)),
                new(.8f, new Vector3(0, .95f, 0)),
                new(.95f, new Vector3(0, 1.1f, 0))
            )
            .Keys("Cloud/Color", new(0, clear), new(.3f, SKColors.White), new(1.5f, SKColors.White), new(1.9f, clear))
            .Call(1.9f, "RaiseEvent", CardEffect.CompleteEventName);
        // Starts by hiding the cloud, so that only the lamp is seen. The last keys lie at 1.4,
        // where the effect ends.
        var light = new AnimationClip("Light")
            .Keys("Cloud/Color", new Keyframe(0, clear))
            .Keys("Lamp/LocalPosition", new(0, new Vector3(0, .5f, 0)), new(.35f, new Vector3(0, 1, 0), Eases.OutBack))
            .Keys("Lamp/Color", new(0, clear), new(.15f, SKColors.White), new(1.1f, SKColors.White), new(1.4f, clear))
            .Keys("Lamp/Rays/Color", new(.2f, clearSun), new(.35f, Glaze.Sun.Light), new(1.1f, Glaze.Sun.Light), new(1.4f, clearSun));
        var animator = root.Add<Animator>()
            .Add(strike.Name, strike)
            .When(nameof(AnimatorCardEffect.TriggerType.End), strike.Name, light.Name);
        // Has neither sparks nor masked pictures, so SetColor changes nothing: the effect looks
        // alike for all players.
        root.Add(new AnimatorCardEffect { Animator = End(root, light, animator) });
    }

    /// <summary>Lets the effect be over when a clip is.</summary>
    static Animator End(SceneObject root, AnimationClip clip, Animator? animator = null)
    {
        // Read once, before the calls are added, so both fall on the same moment. Complete comes
        // first, as those who wait have to be told before the object is destroyed.
        float end = clip.Length;
        return (animator ?? root.Add<Animator>()).Add(
            clip.Name,
            clip.Call(end, "RaiseEvent", CardEffect.CompleteEventName).Call(end, "DestroySelf")
        );
    }

    static SpriteRenderer Picture(
        SceneObject parent,
        string name,
        string? picture,
        int order,
        string layer = DrawingLayers.Signs,
        float height = 0
    )
    {
        var renderer = parent.AddChild(name).Add<SpriteRenderer>();
        (renderer.Layer, renderer.Order, renderer.CanWait) = (layer, order, true);
        // Without a name, or if nothing is found under it, the renderer stays empty. A height of 0
        // keeps the picture's own size.
        if (picture != null && parent.World.Assets.Load<Sprite>(picture) is { } sprite)
            renderer.Sprite = height > 0 ? sprite.Sized(height) : sprite;
        return renderer;
    }

    /// <summary>
    /// Sits on the same object as the renderer it tints; the effect's SetColor gives it the
    /// player's colour later.
    /// </summary>
    static ColorMaskedSprite Tinted(SpriteRenderer picture) =>
        (ColorMaskedSprite)picture.Object.Add(new ColorMaskedSprite { Renderer = picture });

    static Particles Sparks(SceneObject root)
    {
        // Stays quiet until a clip calls Play on the child "Sparks", then gives one short burst.
        var sparks = new Particles
        {
            PlaysAtOnce = false,
            Duration = .1f,
            Rate = 160,
            Layer = DrawingLayers.Signs,
            Order = 402,
        };
        root.AddChild("Sparks").Add(sparks);
        sparks.Sprite = root.World.Assets.Load<Sprite>("board/Spark");
        (sparks.Life, sparks.Size, sparks.Growth) = ((.4f, .8f), (.6f, 1.1f), .3f);
        (sparks.Speed, sparks.Pull, sparks.Spin) = ((.7f, 1.5f), new Vector2(0, -1), (-180, 180));
        return sparks;
    }
}
