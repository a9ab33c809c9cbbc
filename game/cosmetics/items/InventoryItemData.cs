/*
 * Carries what a list row needs: picture, texts, quantity and availability. The generic class
 * takes its texts from a definition and keeps the status it was built with, so a later change of
 * ownership needs a new object.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>One thing that the player owns, as a list shows it.</summary>
public abstract class InventoryItemData
{
    public virtual bool IsAvailable => true;

    public virtual int Quantity { get; set; }

    public abstract Sprite? Preview { get; }

    public abstract LocaleKey KeyHeader { get; }

    public abstract LocaleKey KeyDescription { get; }
}

/// <summary>The same for a collectable.</summary>
public sealed class SteamItemData<T> : InventoryItemData
    where T : IItemDefinition
{
    public SteamItemData(T definition, Sprite? preview, ItemStatus status, int quantity)
    {
        (Definition, Preview, Status, Quantity) = (definition, preview, status, quantity);
        // A missing picture is only logged, and only while there is a current world; the row is
        // built all the same, with a null Preview.
        if (preview == null)
            World.Current?.Log.Error($"Empty ={definition.ItemId} {definition.PreviewPath}");
    }

    public T Definition { get; }

    public ItemStatus Status { get; }

    public override bool IsAvailable => Status != ItemStatus.Missing;

    public override Sprite? Preview { get; }

    public override LocaleKey KeyHeader => Definition.NameLocaleKey;

    public override LocaleKey KeyDescription => Definition.DescriptionLocaleKey;
}
