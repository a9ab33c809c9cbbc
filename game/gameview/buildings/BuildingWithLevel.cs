/*
 * Pairs a pooled level with the number it has in this building, and passes everything else
 * through. The pooled levels themselves throw when asked for Level, as one may serve under
 * different numbers in turn.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A level that is lent, with its number.</summary>
public sealed class BuildingWithLevel(IBuildingLevel lent, int level) : IBuildingLevel
{
    public event Action? Disassembled
    {
        // Handlers sit on the lent level itself, so its Release drops them too.
        add => lent.Disassembled += value;
        remove => lent.Disassembled -= value;
    }

    public int Level => level;

    public Transform? Transform => lent.Transform;

    public void SetMaterial(IBuildingMaterial material) => lent.SetMaterial(material);

    public void SetSprites(Sprite? sprite, Sprite? mask) => lent.SetSprites(sprite, mask);

    public void SetOrder(int order) => lent.SetOrder(order);

    public void Disassemble() => lent.Disassemble();

    public void Assemble(bool onTop) => lent.Assemble(onTop);

    public void Release() => lent.Release();
}
