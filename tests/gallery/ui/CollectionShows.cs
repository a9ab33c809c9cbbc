using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What the player can wear, and where he chooses it.</summary>
static class CollectionShows
{
    /// <summary>They rest, rise, fall and rest again.</summary>
    [Showcase("dice-preview", At = [1, 2.15, 2.4, 2.6, 2.85, 3.05, 3.2, 3.6])]
    static void ShowDice(SceneObject root)
    {
        Kit.Sea(root);
        var dice = PeopleShows.Open(root).Context.Get<DiceSet>()!;
        foreach (var (i, id) in new[] { "dice_04_01", "dice_01_01", "dice_25_01" }.Index())
        {
            Kit.Surface(root, new PierLook()).Place(40 + i * 640, 640 - 300 * PierLook.Foot, 600, 300);
            var preview = SelectedDicePreview.Add(root, 84).Place(340 + i * 640, 640);
            preview.SetDefinition(dice.GetDefinitionOrDefault(id));
        }
    }
}
