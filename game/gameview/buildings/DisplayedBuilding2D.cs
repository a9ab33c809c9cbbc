/*
 * Plays one picture through three clips, with dust and optional confetti beside it, as a level
 * that a pool lends out again and again. Build wires the parts when the template is instantiated.
 * A borrower then sets sprites, material and order, calls Assemble, and later Disassemble, whose
 * clip raises Disassembled when it ends. Release hides and detaches the level and raises Released.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A level that is one picture. It grows out of the ground and sinks back into it, in a little dust; a hotel also throws confetti in the
/// colours of its quarter.
/// </summary>
public sealed class DisplayedBuilding2D : Component, IBuildingLevel, IPoolElement<IBuildingLevel>
{
    /// <summary>Above its cell's order, over everything that lies on the ground.</summary>
    const int Offset = 50;

    /// <summary>
    /// Clips address properties by name, so renaming Opacity means changing these strings as well.
    /// </summary>
    static readonly AnimationClip Rise = new AnimationClip("Assemble")
        .Keys("Opacity", new(0, 0f), new(.06f, 1f))
        .Keys("LocalScale", new(0, new Vector3(.75f, .05f, 1)), new(.42f, Vector3.One, Eases.OutBack));

    /// <summary>
    /// For a level put in place of a lower one: it starts at .6 of its height instead of .05. The
    /// single Opacity key matters because a reused level may still be at 0 from Fall.
    /// </summary>
    static readonly AnimationClip Grow = new AnimationClip("Grow")
        .Keys("Opacity", new Keyframe(0, 1f))
        .Keys("LocalScale", new(0, new Vector3(1.06f, .6f, 1)), new(.3f, Vector3.One, Eases.OutBack));

    /// <summary>
    /// Swells slightly until .08 s, then flattens until .32 s and fades only over the last .08 s.
    /// The call at the end is what lets BuildingViewBase.SetLevel go on to the next level.
    /// </summary>
    static readonly AnimationClip Fall = new AnimationClip("Disassemble")
        .Keys(
            "LocalScale",
            new(0, Vector3.One),
            new(.08f, new Vector3(1.05f, .95f, 1), Eases.OutQuad),
            new(.32f, new Vector3(.85f, .04f, 1), Eases.InQuad)
        )
        .Keys("Opacity", new(.24f, 1f), new(.32f, 0f))
        .Call(.32f, nameof(OnDisassembled));

    SpriteRenderer _mainSprite = null!;
    Animator _animator = null!;
    Particles _dust = null!;
    /// <summary>
    /// Null for levels built without colours.
    /// </summary>
    Particles? _confetti;
    /// <summary>
    /// Stored by SetSprites and read by SetMaterial, so sprites have to be set first; a new mask
    /// has no effect until the material is set again.
    /// </summary>
    Sprite? _mask;

    float Opacity
    {
        get => _mainSprite.Color.Alpha / 255f;
        // The cast cuts off the fraction: .5 gives 127.
        set => _mainSprite.Color = _mainSprite.Color.WithAlpha((byte)(value * 255));
    }

    public Sprite? Picture => _mainSprite.Sprite;

    public event Action? Disassembled;

    public event Action? Released;

    int IBuildingLevel.Level => throw new NotSupportedException("Who lends it knows its level.");

    IBuildingLevel IPoolElement<IBuildingLevel>.Object => this;

    // A picture without a mask has its owner's colour already.
    public void SetMaterial(IBuildingMaterial material) =>
        _mainSprite.Effect =
            _mask != null && material.Material is { } paint ? paint with { Mask = _mask }
            : material.IsDarkened ? material.Material
            : null;

    public void SetSprites(Sprite? sprite, Sprite? mask) => (_mainSprite.Sprite, _mask) = (sprite, mask);

    /// <summary>
    /// Dust and confetti lie one above the picture: a cell at 100 draws its building at 150 and
    /// these at 151.
    /// </summary>
    public void SetOrder(int order)
    {
        (_mainSprite.Order, _dust.Order) = (order + Offset, order + Offset + 1);
        if (_confetti != null)
            _confetti.Order = order + Offset + 1;
    }

    public void Assemble(bool onTop)
    {
        // Release switched the object off, so a reused level has to be woken before its clip
        // plays.
        Object.Active = true;
        _animator.Play(onTop ? Grow.Name : Rise.Name);
        _dust.Emit(8);
        _confetti?.Emit(26);
    }

    public void Disassemble()
    {
        _animator.Play(Fall.Name);
        _dust.Emit(14);
    }

    /// <summary>
    /// Handlers of the last borrower go first, so they can't hear of the next one's disassembly.
    /// Released comes last, when the level is already hidden and detached and can be lent again.
    /// </summary>
    public void Release()
    {
        Disassembled = null;
        Object.Active = false;
        Object.SetParent(null, keepWorldPlace: false);
        Released?.Invoke();
    }

    void IPoolElement<IBuildingLevel>.Destroy()
    {
        Released = null;
        Object.Destroy();
    }

    /// <param name="confetti">Colours of what flies when it stands; none for plain houses.</param>
    internal static void Build(SceneObject root, params SKColor[] confetti)
    {
        var level = root.Add<DisplayedBuilding2D>();
        level._mainSprite = root.Add<SpriteRenderer>();
        (level._mainSprite.Layer, level._mainSprite.CanWait) = (DrawingLayers.GameField, true);
        // Each clip is registered under its own name, which is what Play is given.
        level._animator = root.Add<Animator>().Add(Rise.Name, Rise).Add(Grow.Name, Grow).Add(Fall.Name, Fall);
        var dust = level._dust = Bits(root, "Dust", "board/Dust");
        (dust.Life, dust.Size, dust.Growth, dust.Speed) = ((.35f, .7f), (.6f, 1.2f), 1.6f, (.25f, .7f));
        (dust.Direction, dust.Area) = ((10, 170), new Vector2(.9f, .2f));
        // Leaves _confetti null, which SetOrder and Assemble allow for.
        if (confetti.Length == 0)
            return;
        var scraps = level._confetti = Bits(root, "Confetti", "board/effects/Scrap");
        // The quarter's colours, as BuildingTemplates passes them for a hotel.
        scraps.Colors = confetti;
        scraps.Transform.LocalPosition = new Vector3(0, .9f, 0);
        (scraps.Life, scraps.Size, scraps.Speed, scraps.Pull) = ((.8f, 1.5f), (.5f, .9f), (.9f, 2f), new Vector2(0, -1.9f));
        (scraps.Direction, scraps.Spin) = ((30, 150), (-360, 360));
    }

    /// <summary>
    /// Makes a child that emits nothing by itself; Assemble and Disassemble ask for each burst
    /// through Emit.
    /// </summary>
    static Particles Bits(SceneObject root, string name, string picture)
    {
        var bits = root.AddChild(name).Add<Particles>();
        (bits.PlaysAtOnce, bits.Layer, bits.Sprite) = (false, DrawingLayers.GameField, root.World.Assets.Load<Sprite>(picture));
        return bits;
    }

    // Called by the clip.
    void OnDisassembled() => Disassembled?.Invoke();
}
