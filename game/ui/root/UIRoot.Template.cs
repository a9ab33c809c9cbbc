using Mercavia.Engine;

namespace Mercavia;

partial class UIRoot
{
    /// <summary>The name under which the interface's root is made.</summary>
    public const string Name = "prefabs/UIRoot";

    /// <summary>From below.</summary>
    static readonly GUILayer[] Layers =
    [
        GUILayer.Background,
        GUILayer.Windows,
        GUILayer.TopPanel,
        GUILayer.Loader,
        GUILayer.TopWindows,
        GUILayer.ModalDialog,
        GUILayer.Splash,
    ];

    /// <summary>Between the orders of two layers, for windows that lift themselves or parts of them.</summary>
    const int Room = 10_000;

    /// <summary>Of a layer's canvas.</summary>
    public static int OrderOf(GUILayer layer) => Array.IndexOf(Layers, layer) * Room;

    /// <summary>Of what can be pressed while something is under way.</summary>
    public static int OrderAboveSpinner => (Layers.Length + 1) * Room;

    SpinnerView _spinner = null!;
    UIBackground _background = null!;

    [Template(Name)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIRoot>();
        root.Add<Canvas>().Layer = DrawingLayers.UI;
        var layers = root.AddRect("Layers");
        layers.Rect.Fill();
        for (int i = 0; i < Layers.Length; i++)
        {
            var layer = layers.AddRect(Layers[i].ToString());
            layer.Rect.Fill();
            layer.Add<UILayer>().Layer = Layers[i];
            layer.Add<Canvas>().Order = OrderOf(Layers[i]);
        }
        var ground = layers.Children[0];
        ground.Get<Canvas>()!.Layer = DrawingLayers.Background;
        view._background = UIBackground.Build(ground);
        view.GuiLayerHolder = layers.Add<GUILayersHolder>();
        view._spinner = SpinnerView.Build(root);
        view._spinner.Get<Canvas>()!.Order = Layers.Length * Room;
    }
}
