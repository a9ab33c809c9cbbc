using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a board can wear of one kind, and a board that wears it. A tab of <see cref="MapCustomizationCollectionsView"/>.</summary>
public abstract class BoardLooksView<TDefinition> : UIBaseCollectionView<TDefinition>
    where TDefinition : class, IItemDefinition
{
    /// <summary>Of few things each is large.</summary>
    protected static readonly TileShape Large = new(2, 372, 322);

    protected void Lay(TileShape shape, Phrase name, Phrase onlyMine)
    {
        this.Center();
        Grid = CollectionGrid.Add(Object, shape, name, onlyMine, hasFilters: true).Place(Space.Screen, 136, 840, 916);
        Stage = SelectedMapItemPreview<TDefinition>.Add(Object).Place(892, 136, 1000, 567);
    }
}
