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

    /// <param name="onTop">It grows out of the level below, which stood there until now.</param>
    void Assemble(bool onTop = false);

    /// <summary>Hides it until it is used again, and forgets who waited for it.</summary>
    void Release();
}
