using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A level whose template has nothing but pictures and an animator: that assembles and takes it down by flags of these names, and its clips
/// tell when either is done.
/// </summary>
public sealed class DisplayedBuilding : Component, IBuildingLevel, IPoolElement<IBuildingLevel>
{
    /// <summary>Above its cell's order, over everything that lies on the ground.</summary>
    const int Offset = 50;

    SpriteRenderer[] _renderers = [];
    int[] _orders = [];
    Animator _animator = null!;

    public event Action? Disassembled;

    public event Action? Released;

    int IBuildingLevel.Level => throw new NotSupportedException("Who lends it knows its level.");

    IBuildingLevel IPoolElement<IBuildingLevel>.Object => this;

    public void SetMaterial(IBuildingMaterial material)
    {
        foreach (var renderer in _renderers)
            renderer.Effect = material.Material;
        foreach (var group in Object.GetAllInChildren<IColorGroup>(alsoHidden: true))
            group.Show(group.Color == material.Color);
    }

    public void SetSprites(Sprite? sprite, Sprite? mask)
    {
        foreach (var renderer in _renderers)
            renderer.Sprite = sprite;
    }

    public void SetOrder(int order)
    {
        for (int i = 0; i < _renderers.Length; i++)
            _renderers[i].Order = _orders[i] + order + Offset;
    }

    public void Assemble(bool onTop)
    {
        Object.Active = true;
        _animator["Assemble"] = true;
    }

    public void Disassemble() => _animator["Disassemble"] = true;

    public void Release()
    {
        Disassembled = null;
        _animator["Assemble"] = _animator["Disassemble"] = false;
        Object.Active = false;
        Object.SetParent(null, keepWorldPlace: false);
        Released?.Invoke();
    }

    void IPoolElement<IBuildingLevel>.Destroy()
    {
        Released = null;
        Object.Destroy();
    }

    protected override void OnCreate()
    {
        _renderers = [.. Object.GetAllInChildren<SpriteRenderer>(alsoHidden: true)];
        _orders = [.. _renderers.Select(renderer => renderer.Order)];
        _animator = Object.GetOrAdd<Animator>();
    }

    // Called by the clips.
    void OnAssembled() => _animator["Assemble"] = false;

    void OnDisassembled() => Disassembled?.Invoke();
}
