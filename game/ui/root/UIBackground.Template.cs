/*
 * Builds the ground behind the menus and the templates that fill it. Build makes the lasting parts
 * and hands them to the fields that the rest of the class works on. Show then switches between sea
 * and picture and refills the two holders through Make, which finds the templates here by name.
 * Both particle templates go through Fill, so that they differ only in sprite and settings.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIBackground
{
    /// <summary>The clouds over the lagoon, where the main menu has no controls.</summary>
    public const string Clouds = "BackgroundClouds";

    /// <summary>
    /// Show puts one of these in place of the key "default": the winter one if the calendar says
    /// winter, otherwise the other, also when there is no calendar.
    /// </summary>
    const string DefaultParticles = "DefaultParticles",
        WinterParticles = "WinterParticles";

    internal static UIBackground Build(SceneObject parent)
    {
        var root = parent.AddRect("Background");
        root.Rect.Fill();
        var background = root.Add<UIBackground>();
        // What is made later lies over what came before: sea, picture, extras, particles, version.
        var water = Kit.Sea(root);
        background._water = water.Object;
        background._backgroundImage = root.AddRect("Picture").Add<Image>().Fill();
        // During a match the board lies over it, and takes clicks and the wheel where no window does.
        water.TakesHits = background._backgroundImage.TakesHits = false;
        // Show destroys all children of both holders at each change, so nothing lasting belongs in
        // them.
        background._prefabContainer = Holder(root, "Extras");
        background._particlesContainer = Holder(root, "Particles");
        var version = Kit.Text(root, TextStyle.Tiny with { Color = SKColors.White.Faint(.6f) })
            .Aligned(Alignment.Right)
            .At(1, 1, -Space.Wide, 0, 900, Space.Gutter);
        version.KeepsSide = true;
        // Support asks for it.
        version.Object.Add<ScaleAdapter>();
        // It must sit on the text's own object, because SetText looks for the Text there.
        background.Version = version.Object.Add<VersionView>();
        return background;
    }

    static SceneObject Holder(SceneObject parent, string name)
    {
        var holder = parent.AddRect(name);
        holder.Rect.Fill();
        return holder;
    }

    [Template(Clouds)]
    static void BuildClouds(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIBackgroundExtraView>();
        var clouds = Holder(root, "Clouds");
        // Side 0 measures x from the left edge and 1 from the right, so the clouds keep to their
        // edges on a wide screen.
        foreach (var (side, x, y, size, opacity) in new[] { (0, 176, -120, .62f, .7f), (1, -752, -306, .62f, .7f) })
        {
            var cloud = Kit.Surface(clouds, new CloudLook(opacity)).At(side, .5f, x, y, CloudLook.Width * size, CloudLook.Height * size);
            (cloud.Rect.Pivot, cloud.TakesHits) = (new(.5f), false);
        }
        // The view starts in the main menu's state, so the clouds begin switched on; another state
        // hides them.
        view.Add(UIBackgroundState.MainMenu, clouds);
    }

    /// <summary>Now and then the sun glints on a wave.</summary>
    [Template(DefaultParticles)]
    static void BuildGlints(SceneObject root) => Fill(root, Sprite.Drawn("glint", 32, 32, DrawGlint), glints =>
        {
            (glints.Rate, glints.Life, glints.Size, glints.Speed) = (1.5f, (1.2f, 2), (.5f, 1), 0);
            glints.Colors = [SKColors.White.Faint(.7f)];
        });

    [Template(WinterParticles)]
    static void BuildSnow(SceneObject root) =>
        Fill(root, Sprite.Drawn("snow", 32, 32, static canvas => canvas.Glow(16, 16, 16, SKColors.White)), snow =>
        {
            (snow.Rate, snow.Life, snow.Size, snow.Speed, snow.Direction) = (9, (7, 11), (.35f, 1.1f), (50, 130), (255, 285));
            snow.Colors = [SKColors.White, SKColors.White.Faint(.7f)];
        });

    static void DrawGlint(SKCanvas canvas)
    {
        using var white = Brush.Fill(SKColors.White);
        canvas.Shape(white, static star =>
        {
            star.MoveTo(16, 0);
            // Each curve bends towards the centre (16, 16), which leaves four thin points: right,
            // bottom, left and top again.
            foreach (var (x, y) in new[] { (32f, 16f), (16, 32), (0, 16), (16, 0) })
                star.QuadTo(16, 16, x, y);
        });
    }

    /// <summary>Particles all over the screen, whatever its shape.</summary>
    static void Fill(SceneObject root, Sprite sprite, Action<Particles> set)
    {
        root.Rect.Fill();
        var particles = root.Add<Particles>();
        particles.Sprite = sprite;
        particles.Layer = DrawingLayers.Background;
        // It sizes the area of the Particles on this same object, so they are added first.
        root.Add<ParticleScaler>();
        set(particles);
    }
}
