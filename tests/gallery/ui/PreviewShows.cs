using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>Things to look at before one owns them.</summary>
static class PreviewShows
{
    static void Open(SceneObject root, string id)
    {
        Kit.Sea(root);
        var stage = PeopleShows.Open(root);
        stage.Windows.Show(new ItemPreview(Find(stage, id)));
    }

    static IItemDefinition Find(Stage stage, string id) =>
        stage.Context.Get<SkinIndicatorFactory>()!.GetDefinition(id)
        ?? (IItemDefinition?)stage.Context.GetBuildingsSkinsSet().GetDefinition(id)
        ?? stage.Context.GetMoneySkinsSet().GetDefinition(id)!;

    [Showcase("item-preview-pawn", At = [1, 1.5, 1.8, 2.1])]
    static void Pawn(SceneObject root) => Open(root, "character_02_05");

    [Showcase("item-preview-dice", At = [1])]
    static void Dice(SceneObject root) => Open(root, "dice_23_03");

    [Showcase("item-preview-emoji", At = [.5, .9, 2.2, 3])]
    static void Emoji(SceneObject root) => Open(root, "emoji_01_10");

    [Showcase("item-preview-buildings", At = [.6, 4])]
    static void Buildings(SceneObject root) => Open(root, "buildings_01_02");

    [Showcase("item-preview-money", At = [.6, 4])]
    static void Money(SceneObject root) => Open(root, "money_01_02");

    [Showcase("item-preview-background", At = [1])]
    static void Background(SceneObject root) => Open(root, "background_01_07");

    [Showcase("item-preview-chest", At = [1])]
    static void Chest(SceneObject root) => Open(root, "2501");
}
