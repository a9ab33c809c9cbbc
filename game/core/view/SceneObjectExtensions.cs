using Mercavia.Engine;

namespace Mercavia;

/// <summary>Small things to do with scene objects that may be missing.</summary>
public static class SceneObjectExtensions
{
    public static void Show(this SceneObject? o) => SetGoActive(o, true);

    public static void Hide(this SceneObject? o) => SetGoActive(o, false);

    public static void Show(this Component? component) => SetGoActive(component?.Object, true);

    public static void Hide(this Component? component) => SetGoActive(component?.Object, false);

    public static void SetGoActive(this SceneObject? o, bool isActive)
    {
        if (o.Alive())
            o.Active = isActive;
    }

    /// <summary>Where it stands in the tree, for the log: "Root/Panel/Button/".</summary>
    public static string GetComponentPath(this Component component)
    {
        string path = "";
        for (SceneObject? o = component.Object; o != null; o = o.Parent)
            path = $"{o.Name}/{path}";
        return path;
    }
}
