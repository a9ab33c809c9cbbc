using Mercavia.Engine;

namespace Mercavia;

/// <summary>The layers of the interface, as children in the order in which they lie on one another.</summary>
public sealed class GUILayersHolder : Component
{
    readonly Dictionary<GUILayer, UILayer> _layers = new();

    public event Action<GUILayer, SceneObject>? ElementAddedToLayer;

    protected override void OnCreate()
    {
        foreach (var layer in Object.GetAllInChildren<UILayer>(alsoHidden: true))
        {
            _layers.Add(layer.Layer, layer);
            layer.ElementAdded += (where, element) => ElementAddedToLayer.Raise(World, where, element);
        }
    }

    public UILayer? GetLayer(GUILayer layer) => _layers.GetValueOrDefault(layer);

    /// <summary>The highest layer that holds a window; what is always there doesn't count.</summary>
    public GUILayer GetTopActiveLayer() =>
        _layers.Values
            .Where(layer => layer.Layer is not (GUILayer.Background or GUILayer.TopPanel) && layer.Object.Children.Count > 0)
            .MaxBy(layer => layer.Object.SiblingIndex)?.Layer ?? GUILayer.Undefined;

    /// <summary>Nothing lies over the main menu, so that Back means leaving the game.</summary>
    public bool IsOnlyMainWindowActive() =>
        GetLayer(GUILayer.Windows)?.Object.Children is [var only] && only.Name.StartsWith(WindowNames.UIMainMenu)
        && GetLayer(GUILayer.TopWindows) is { Object.Children.Count: 0 };
}
