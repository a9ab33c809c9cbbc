using Mercavia.Engine;

namespace Mercavia;

/// <summary>One level of a building as it stands on the board.</summary>
public interface IBuildingLevel
{
    /// <summary>It has come down.</summary>
    event Action? Disassembled;

    /// <summary>-1 for nothing.</summary>
    int Level { get; }

    /// <summary>Null for nothing.</summary>
    Transform? Transform { get; }

    void SetMaterial(IBuildingMaterial material);

    /// <param name="mask">Where the picture takes its owner's colour; null where it has it.</param>
    void SetSprites(Sprite? sprite, Sprite? mask);

    /// <param name="order">Drawing order of the cell.</param>
    void SetOrder(int order);

    void Disassemble();

    void Assemble();

    /// <summary>Hides it until it is used again, and forgets who waited for it.</summary>
    void Release();
}

/// <summary>What stands on a cell without a building.</summary>
public sealed class EmptyBuilding : IBuildingLevel
{
    public event Action? Disassembled;

    public int Level => -1;

    public Transform? Transform => null;

    public void SetMaterial(IBuildingMaterial material) { }

    public void SetSprites(Sprite? sprite, Sprite? mask) { }

    public void SetOrder(int order) { }

    public void Disassemble() => Disassembled?.Invoke();

    public void Assemble() { }

    public void Release() => Disassembled = null;
}

/// <summary>A level that is lent, with its number.</summary>
public sealed class BuildingWithLevel(IBuildingLevel lent, int level) : IBuildingLevel
{
    public event Action? Disassembled
    {
        add => lent.Disassembled += value;
        remove => lent.Disassembled -= value;
    }

    public int Level => level;

    public Transform? Transform => lent.Transform;

    public void SetMaterial(IBuildingMaterial material) => lent.SetMaterial(material);

    public void SetSprites(Sprite? sprite, Sprite? mask) => lent.SetSprites(sprite, mask);

    public void SetOrder(int order) => lent.SetOrder(order);

    public void Disassemble() => lent.Disassemble();

    public void Assemble() => lent.Assemble();

    public void Release() => lent.Release();
}
