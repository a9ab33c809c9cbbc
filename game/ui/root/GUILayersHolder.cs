using Mercavia.Engine;

namespace Mercavia;

/// <summary>The layers of the interface.</summary>
public interface IGUILayerHolder
{
    /// <summary>A window or another element came into a layer.</summary>
    event Action<GUILayer, SceneObject>? ElementAddedToLayer;

    /// <summary>Its children are the layers, from below.</summary>
    Transform Transform { get; }

    IGUILayer? GetLayer(GUILayer layer);

    /// <summary>The highest layer that holds a window; what is always there doesn't count.</summary>
    GUILayer GetTopActiveLayer();

    /// <summary>Nothing lies over the main menu, so that Back means leaving the game.</summary>
    bool IsOnlyMainWindowActive();
}

/// <inheritdoc cref="IGUILayerHolder"/>
public sealed class GUILayersHolder : Component, IGUILayerHolder
{
    readonly Dictionary<GUILayer, UILayer> _layersCollection = new();

    public event Action<GUILayer, SceneObject>? ElementAddedToLayer;

    protected override void OnCreate()
    {
        foreach (var layer in Object.GetAllInChildren<UILayer>(alsoHidden: true))
        {
            _layersCollection.Add(layer.Layer, layer);
            layer.ElementAdded += (where, element) => ElementAddedToLayer.Raise(World, where, element);
        }
    }

    public IGUILayer? GetLayer(GUILayer layer) => _layersCollection.GetValueOrDefault(layer);

    public GUILayer GetTopActiveLayer() =>
        _layersCollection
            .Values.Where(layer => layer.Layer is not (GUILayer.Background or GUILayer.TopPanel) && layer.Object.Children.Count > 0)
            .MaxBy(layer => layer.Object.SiblingIndex)
            ?.Layer
        ?? GUILayer.Undefined;

    public bool IsOnlyMainWindowActive() =>
        GetLayer(GUILayer.Windows)?.Transform.Object.Children is [var only]
        && only.Name.StartsWith(WindowNames.UIMainMenu)
        && GetLayer(GUILayer.TopWindows) is { Transform.Object.Children.Count: 0 };
}
