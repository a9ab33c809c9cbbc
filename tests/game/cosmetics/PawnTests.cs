/*
 * Checks three kinds of pawn: one made of layered sprites, one with a separate figure for each
 * colour, and one that plays a clip. Each test describes a small tree of objects, and Make turns
 * it into a template with the pawn on its root and places it in the test's own world. The tests
 * then call Setup with a colour and look at the parts; the clip pawn must be given its character
 * through Initialize first.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Cosmetics;

/// <summary>Pawns can be drawn in several ways; all of them wear their player's colour and keep their place in a window.</summary>
public sealed class PawnTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// All pictures are plain white, because the tests compare Sprite objects and not pixels.
    /// </summary>
    static Sprite Picture(string name) => Sprite.Drawn(name, 10, 10, static canvas => canvas.Clear(SKColors.White));

    T Make<T>(Action<SceneObject> build, T pawn)
        where T : CharacterPawnBase
    {
        // Make is also called from inside a Do, so nested calls have to work.
        _game.Do(() =>
            new Template(
                "pawn",
                root =>
                {
                    // The parts are built first, so they already stand under the root when the
                    // pawn joins it.
                    build(root);
                    root.Add(pawn);
                },
                onBoard: true
            ).Instantiate(_game.World)
        );
        return pawn;
    }

    [Fact]
    public void Pictures_change_with_the_colour_and_keep_their_order()
    {
        // The order is that of PlayerColorExtensions.All, which puts the picture for Red at index
        // 3.
        Sprite[] colors = [.. PlayerColorExtensions.All.Select(color => Picture(color.ToString()))];
        SpriteRenderer coat = null!,
            face = null!;
        var pawn = Make(
            root =>
            {
                var body = root.AddChild("Body");
                (coat, face) = (body.Add<SpriteRenderer>(), body.AddChild("Face").Add<SpriteRenderer>());
                (coat.Order, face.Order) = (3, 5);
                body.Add(new CharacterSpriteSwapper { Renderer = coat, Textures = colors });
            },
            new SpriteCharacterPawn { ViewOffsetForOffers = new(1, 2, 0) }
        );
        _game.Do(() => pawn.Setup(PlayerColor.Red, isUi: true, UISource.Leagues));
        // The lowest part moves to the new base and the gaps stay: 3 and 5 become 250 and 252, and
        // 10 and 12 below.
        Assert.Equal((250, 252, colors[3]), (coat.Order, face.Order, coat.Sprite));
        pawn.SortingOrder = 10;
        Assert.Equal((10, 12), (coat.Order, face.Order));
        _game.Do(() => pawn.ApplyOffsetForPreview(true));
        Assert.Equal(new(1, 2, 0), pawn.Transform.LocalPosition);
    }

    [Fact]
    public void Of_the_figures_for_each_colour_one_shows()
    {
        var pawn = Make(
            root =>
            {
                foreach (string name in (string[])["Blue", "Red", "Shadow"])
                    root.AddChild(name).Add<SpriteRenderer>();
            },
            new SkeletAnimationPawn()
        );
        IEnumerable<string> Shown() => pawn.Object.Children.Where(part => part.Active).Select(part => part.Name);
        _game.Do(() => pawn.Setup(PlayerColor.Red, isUi: false, UISource.None));
        // Shadow is not the name of a colour, so it stays on whichever figure shows.
        Assert.Equal(["Red", "Shadow"], Shown());
        _game.Do(() => pawn.Setup(PlayerColor.Blue, isUi: true, UISource.None));
        Assert.Equal(["Blue", "Shadow"], Shown());
        // This covers the hidden Red as well, so a figure must get its layer and order even while
        // it is off.
        Assert.All(pawn.Object.Children, part =>
            Assert.Equal((DrawingLayers.UI, 201), (part.Get<SpriteRenderer>()!.Layer, part.Get<SpriteRenderer>()!.Order))
        );
    }

    [Fact]
    public void A_clip_is_dressed_in_the_texture_of_its_colour() =>
        _game.Do(() =>
        {
            var world = _game.World;
            _game.Context.AddSingle<IResourceManager>(() => new ResourceManager(world));
            _game.Context.AddSingle<IGafManager>(() => new GafManager(_game.Context));
            var character = world.Assets.Load<CharacterSet>("CharacterSet")!.GetAnyDefinition();
            var green = new Atlas([Picture("1"), Picture("2")]);
            // The atlas must be known under the name the character gives for green before Setup
            // dresses the clip.
            world.Assets.Add(character.GetTextureByColor(PlayerColor.Green), () => green);
            var pawn = Make(root => root.AddChild("Clip").Add<VectorClip>(), new ClipCharacterPawn());
            pawn.Initialize(character);
            pawn.Setup(PlayerColor.Green, isUi: true, UISource.None);
            Assert.Equal(green.Sprites, pawn.Object.GetInChildren<VectorClip>()!.Frames);
        });
}
