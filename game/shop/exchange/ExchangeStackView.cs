/*
 * Draws one card of the list of things to give. Build makes the parts, and UpdateScrollObject
 * fills them from a stack. A change of the counter goes to Choose of the window's view, which
 * stores the count and refreshes the list.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>Shows such a stack, with a counter to choose from it.</summary>
sealed class ExchangeStackView : DynamicScrollObject<ExchangeStack>
{
    const float Width = 256,
        Height = 304;

    Surface _tile = null!,
        _stage = null!;
    Art _art = null!;
    Text _name = null!;
    Counter _counter = null!;

    public override void UpdateScrollObject(ExchangeStack item, int index)
    {
        // The card has to lie inside the window's view, which knows whether the exchange is open
        // and full.
        var view = Object.GetInParents<UIExchangeWindowView>()!;
        var glaze = item.Chosen > 0 ? Glaze.Sun : Glaze.Shell;
        _tile.Look = new TileLook(glaze, Radius.Panel, Edge.Button, Gloss: false);
        _stage.Look = new TileLook(item.Thing.Glaze, Radius.Button, Edge.Small, Gloss: false, Shadow: false, Ornament: .12f);
        _art.LatePicture = item.Thing.Picture;
        _name.Toned(item.Chosen > 0 ? Glaze.Sun.Text : Ink.Dark).Content = item.Thing.Story?.Invoke().Name ?? "";
        // The old handler goes first, so a new maximum or count can't reach the stack that this
        // card showed before.
        _counter.Changed.Clear();
        _counter.Max = item.Owned;
        // Silent, because this only repeats what is already stored in the stack.
        _counter.SetSilently(item.Chosen);
        (_counter.Interactable, _counter.Full) = (view.IsOpen, view.Choice.IsFull);
        _counter.Text.Color = item.Chosen > 0 ? Glaze.Sun.Text : Ink.Dark;
        // Comes last, when the counter already matches the stack, so that only later changes call
        // Choose.
        _counter.Changed.Set(count => view.Choose(item, count));
    }

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height);
        var view = root.Add<ExchangeStackView>();
        // The looks are left at default here, since UpdateScrollObject sets them for each stack.
        view._tile = Kit.Surface(root, new PlateLook(default, Radius.Panel)).Fill();
        view._stage = Kit.Surface(root, new PlateLook(default, Radius.Button)).Place(10, 10, Width - 20, 152);
        Kit.Surface(view._stage.Object, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, 0, 220, 220);
        view._art = Kit.Art(root, default, 200).At(.5f, 0, 0, -10);
        view._art.Shadow = null;
        view._name = Kit.Text(root, TextStyle.Strong).Aligned(Alignment.Center).Place(10, 168, Width - 20, 40);
        view._counter = Kit.Counter(root, 0).Place(12, 212, Width - 24, 70);
    }
}
