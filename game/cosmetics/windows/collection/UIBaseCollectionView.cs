using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// A screen with all items of a kind on the left. On the right one of them is shown large and alive, over a card that says what it is. Where
/// several can be worn at once, there is a place for each.
/// </summary>
public abstract class UIBaseCollectionView<TDefinition> : UIAnimatedWindowView
    where TDefinition : class, IItemDefinition
{
    const float PierWidth = 600;

    public CollectionGrid Grid { get; protected set; } = null!;

    public SelectedSteamItemPreview<TDefinition> Stage { get; protected set; } = null!;

    public CollectionCaption Card { get; protected set; } = null!;

    /// <summary>Empty where only one can be worn.</summary>
    public IReadOnlyList<CollectionSlot> Slots { get; protected set; } = [];

    /// <summary>Null where nothing is advertised.</summary>
    public OfferButtonView? Offer { get; protected set; }

    public override void BindInteractiveUIElements(IUIBinder binder, int id) => Grid.BindUIElements(binder, id);

    /// <summary>Lays the grid and a pier where most collections have them.</summary>
    /// <returns>The point of the pier on which things stand. What flies off there goes behind the grid and what comes later.</returns>
    /// <inheritdoc cref="CollectionGrid.Add"/>
    protected SceneObject Lay(Phrase name, Phrase onlyMine = default, bool hasFilters = false, float stageY = 640)
    {
        Begin();
        var stage = AddPier(1562, stageY, PierWidth);
        AddGrid(name, onlyMine, hasFilters);
        return stage;
    }

    protected void Begin()
    {
        this.Center();
        Object.Add<Entrance>();
    }

    /// <returns>The point on which things stand.</returns>
    protected SceneObject AddPier(float x, float y, float width)
    {
        float glow = 1.2f * width;
        Kit.Surface(Object, new GlowLook(SKColors.White.Faint(.6f))).Place(x - glow / 2, y - .8f * glow, glow, glow).TakesHits = false;
        PierLook.Add(Object, x, y, width);
        var stage = Object.AddRect("Stage");
        stage.Rect.Place(x, y, 0, 0);
        return stage;
    }

    protected void AddGrid(Phrase name, Phrase onlyMine = default, bool hasFilters = false) =>
        Grid = CollectionGrid.Add(Object, TileShape.Usual, name, onlyMine, hasFilters).Place(Space.Screen, 136, 1180, 916);
}
