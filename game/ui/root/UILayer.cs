using Mercavia.Engine;

namespace Mercavia;

/// <summary>One layer of the interface; the windows in it lie on one another in the order in which they came.</summary>
public interface IGUILayer
{
    event Action<GUILayer, SceneObject>? ElementAdded;

    Transform Transform { get; }

    void AddElement(SceneObject element);
}

/// <inheritdoc cref="IGUILayer"/>
public sealed class UILayer : Component, IGUILayer
{
    public GUILayer Layer { get; set; }

    public event Action<GUILayer, SceneObject>? ElementAdded;

    public void AddElement(SceneObject element)
    {
        element.SetParent(Object, keepWorldPlace: false);
        ElementAdded.Raise(World, Layer, element);
    }
}
