using Mercavia.Engine;

namespace Mercavia;

/// <summary>One layer of the interface; the windows in it lie on one another in the order in which they came.</summary>
public sealed class UILayer : Component
{
    public GUILayer Layer { get; set; }

    /// <summary>Something was put into the layer.</summary>
    public event Action<GUILayer, SceneObject>? ElementAdded;

    public void AddElement(SceneObject element)
    {
        element.SetParent(Object, keepWorldPlace: false);
        ElementAdded.Raise(World, Layer, element);
    }
}
