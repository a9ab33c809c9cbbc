using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class UIGameInventory
{
    [Template(WindowNames.UIGameInventory, OnBoard = true)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIGameInventory>();
        view._center = root.AddChild("Center");
        view._center.Transform.LocalPosition = new Vector3(0, -.75f, 0);
        var label = root.AddRect("Sum");
        label.Transform.LocalScale = new Vector3(CellShape.Unit, CellShape.Unit, 1);
        label.Rect.Size = new Vector2(420, 70);
        var text = view._centerText = label.Add<SceneText>();
        (text.Size, text.Weight, text.Alignment) = (50, Weight.Black, Alignment.Center);
        (text.Layer, text.Order, text.TakesHits) = (DrawingLayers.Signs, FlyingOrder + 10, false);
        text.Relief = new TextRelief(Ink.Dark.Faint(.6f), 3);
        text.Outline = new TextOutline(Lagoon.Deep.Faint(.55f), 7);
        label.Active = false;
    }
}
