/*
 * Builds and updates one row of the card list: picture, name, number of copies, preview button and
 * toggle. Add makes the parts and fills the fields, so UpdateCount works only on a view that came
 * from there. The row keeps no count and changes no deck; it raises events, and its owner answers
 * with UpdateCount.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A card that can lie in the deck.</summary>
public sealed class EditCellCardView : Component
{
    Surface _picture = null!;
    OpacityGroup _shade = null!;
    Text _name = null!,
        _count = null!;
    Toggle _toggle = null!;

    public event Action<bool>? Toggled;

    public event Action? PreviewPressed;

    public void UpdateCount(int count)
    {
        bool isOn = count > 0;
        // Silent, so that showing a count isn't taken for a press, which would switch the card in
        // the deck again.
        _toggle.SetSilently(isOn);
        _shade.Opacity = isOn ? 1 : .5f;
        _name.Toned(isOn ? Ink.Dark : Ink.Soft);
        // The parent is the plate from Add, so both vanish together: 0 or 1 shows no number, 3
        // shows ×3.
        _count.Object.Parent!.Active = count > 1;
        _count.Content = $"×{count}";
    }

    public static EditCellCardView Add(SceneObject list, CardData card)
    {
        var row = Kit.Surface(list, new PlateLook(SKColors.White)).Sized(0, 76).Object;
        var view = row.Add<EditCellCardView>();
        view._picture = Kit.Surface(row, new TileLook(CardStory.GlazeOf(card.CardType), 12, Edge.Small, Gloss: false, Shadow: false))
            .Place(12, 7, 56, 62);
        Kit.Art(view._picture.Object, Picture.Named(card.ViewData.CardIcon), 42).At(.5f, .5f, 0, -2);
        view._shade = view._picture.Object.Add<OpacityGroup>();
        var copies = Kit.Plate(row, .8f).Place(40, 45, 40, 26);
        copies.TakesHits = false;
        view._count = Kit.Text(copies.Object, TextStyle.Tiny with { Color = SKColors.White, Weight = Weight.Extra });
        view._count.Aligned(Alignment.Center).Fill(4, 0, 4, 0);
        view._name = Kit.Text(row, TextStyle.Strong with { Size = 22, Wraps = true }, card.ViewData.CardNameLocaleKey)
            .Beside()
            .Place(82, 0, 208, 72);
        var look = Kit.IconButton(row, Glaze.Shell, Symbol.EyeFill, 54).At(1, .5f, -118, 0);
        look.Skin.Edge = Edge.Small;
        look.Clicked.Add(() => view.PreviewPressed.Raise(view.World));
        view._toggle = Kit.Toggle(row).At(1, .5f, -14, 0);
        view._toggle.Changed.Add(isOn => view.Toggled.Raise(view.World, isOn));
        return view;
    }
}
