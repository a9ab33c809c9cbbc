/*
 * Wraps the scene object that levels hang under: Add reparents a child without keeping its world
 * place, Release destroys the object.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Holds the levels of one building.</summary>
public interface IBuildingContainer
{
    Transform Transform { get; }

    void Add(Transform child);

    void Release();
}

public sealed class BuildingContainer : Component, IBuildingContainer
{
    public void Add(Transform child) => child.Object.SetParent(Object, keepWorldPlace: false);

    public void Release() => Object.Destroy();
}
