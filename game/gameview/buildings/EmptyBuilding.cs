/*
 * Takes the place of a building where a cell has none, so callers need no null check: drawing
 * calls do nothing, and Disassemble raises its event before it returns.
 */
using Mercavia.Engine;

namespace Mercavia;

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

    public void Assemble(bool onTop) { }

    public void Release() => Disassembled = null;
}
