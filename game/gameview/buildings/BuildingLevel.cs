using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// One level of a building as it stands on the board. It grows out of the ground and sinks back into it, in a little dust; the clips tell
/// when that is done. Levels that came down are used again.
/// </summary>
public sealed class BuildingLevel : Component
{
    public const string TemplateName = "BuildingLevel";

    /// <summary>Above its cell's order, over everything that lies on the ground.</summary>
    const int Offset = 50;

    static readonly AnimationClip Rise = new AnimationClip("Assemble")
        .Keys("Opacity", new(0, 0f), new(.06f, 1f))
        .Keys("LocalScale", new(0, new Vector3(.75f, .05f, 1)), new(.42f, Vector3.One, Eases.OutBack));

    static readonly AnimationClip Fall = new AnimationClip("Disassemble")
        .Keys("LocalScale", new(0, Vector3.One), new(.08f, new Vector3(1.05f, .95f, 1), Eases.OutQuad), new(.32f, new Vector3(.85f, .04f, 1), Eases.InQuad))
        .Keys("Opacity", new(.24f, 1f), new(.32f, 0f))
        .Call(.32f, nameof(OnDisassembled));

    SpriteRenderer _picture = null!;
    Animator _animator = null!;
    Particles _dust = null!;

    /// <summary>It has come down.</summary>
    public event Action? Disassembled;

    float Opacity
    {
        get => _picture.Color.Alpha / 255f;
        set => _picture.Color = _picture.Color.WithAlpha((byte)(value * 255));
    }

    public void SetSprite(Sprite? sprite) => _picture.Sprite = sprite;

    public void SetDarkened(bool isDarkened) => _picture.Effect = isDarkened ? CellRenderer.Dark : null;

    public void SetOrder(int cellOrder) => (_picture.Order, _dust.Order) = (cellOrder + Offset, cellOrder + Offset + 1);

    public void Assemble()
    {
        _animator.Play("Assemble");
        _dust.Emit(8);
    }

    public void Disassemble()
    {
        _animator.Play("Disassemble");
        _dust.Emit(14);
    }

    /// <summary>Hides it until it is needed again, and forgets who waited for it.</summary>
    public void Rest()
    {
        Disassembled = null;
        Object.Active = false;
    }

    void OnDisassembled() => Disassembled?.Invoke();

    [Template(TemplateName, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var level = root.Add<BuildingLevel>();
        level._picture = root.Add<SpriteRenderer>();
        level._picture.Layer = DrawingLayers.GameField;
        level._animator = root.Add<Animator>().Add(Rise.Name, Rise).Add(Fall.Name, Fall);
        // Beside the picture, as dust doesn't grow with it.
        var dust = level._dust = root.AddChild("Dust").Add<Particles>();
        (dust.PlaysAtOnce, dust.Layer, dust.Sprite) = (false, DrawingLayers.GameField, root.World.Assets.Load<Sprite>("board/Dust"));
        (dust.Life, dust.Size, dust.Growth, dust.Speed) = ((.35f, .7f), (.6f, 1.2f), 1.6f, (.25f, .7f));
        (dust.Direction, dust.Area) = ((10, 170), new Vector2(.9f, .2f));
    }
}
