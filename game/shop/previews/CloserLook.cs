using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets tiles of prizes lead to what shows them closely.</summary>
public static class CloserLook
{
    /// <summary>Opens a thing's own window when its tile is pressed. What has none can't be pressed.</summary>
    /// <param name="services">Of whoever shows the tile.</param>
    public static void LookCloser(this Entity services, Item tile, IItemDefinition thing)
    {
        var windows = services.LobbyUIManager;
        tile.Clicked.Clear();
        if (thing is LootboxDefinition chest)
            tile.Clicked.Set(() =>
            {
                // One that lies in another takes its place.
                windows.CloseWindow(LogicAtomWindowLobby.WndStackContentLootboxPreview);
                windows.Show(new LootboxPreview(chest));
            });
        else if (
            thing
            is CharacterDefinition
                or DiceDefinition
                or EmojiDefinition
                or BackgroundDefinition
                or BuildingsSkinsDefinition
                or MoneySkinsDefinition
        )
            tile.Clicked.Set(() => windows.Show(new ItemPreview(thing)));
    }
}
