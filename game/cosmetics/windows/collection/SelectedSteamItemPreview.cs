using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows one item of a collection large and alive, wherever a window wants to: it brings its own motion and needs no help.</summary>
public abstract class SelectedSteamItemPreview<TDefinition> : Component
    where TDefinition : class, IItemDefinition
{
    /// <summary>What is to be seen; null before anything was.</summary>
    public TDefinition? Definition { get; private set; }

    /// <summary>Shows an item in place of the last one. The same one again changes nothing.</summary>
    public void SetDefinition(TDefinition definition)
    {
        if (Definition?.ItemId == definition.ItemId)
            return;
        Definition = definition;
        Show(definition);
    }

    protected abstract void Show(TDefinition definition);
}
