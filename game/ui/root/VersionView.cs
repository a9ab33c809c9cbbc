using Mercavia.Engine;

namespace Mercavia;

/// <summary>Says in a corner which version this is.</summary>
public sealed class VersionView : Component
{
    public void SetText(string text) => Get<Text>().SetText(text);

    /// <summary>Lets it stand among the things of a match.</summary>
    public void SetSortingOrder(int order)
    {
        var canvas = Object.GetOrAdd<Canvas>();
        (canvas.Layer, canvas.Order) = (DrawingLayers.UI, order);
    }

    /// <summary>Back to its place.</summary>
    public void DisableSortingOverride() => Get<Canvas>()?.Destroy();
}
