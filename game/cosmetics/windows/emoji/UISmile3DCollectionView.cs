/*
 * Builds the emoji screen with two pawns on piers of their own and an emoji that flies between
 * them. It calls Begin, AddPier and AddGrid itself, since Lay makes just one pier. The grid comes
 * after the pawns and the stage, so that what flies stays behind it.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>All emoji to throw, and one that flies from the player's own pawn to another.</summary>
public sealed class UISmile3DCollectionView : UIBaseCollectionView<EmojiDefinition>
{
    const float Target = 1388,
        Thrower = 1736,
        Ground = 640,
        PierWidth = 320,
        PawnSize = 3.5f;

    /// <summary>Of the faces, over the ground.</summary>
    const float FaceHeight = 110;

    [Template(WindowNames.UISmile3DCollectionView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UISmile3DCollectionView>();
        view.Begin();
        var services = new Entity(Context.Instance);
        // The target is the first pawn that is always available and not the player's own; First
        // throws if there is none.
        string own = services.CharacterIconIdProvider.GetCurrentIconId(),
            other = services.CharacterSet.Definitions.First(pawn => pawn.IsAlwaysAvailable && pawn.ItemId != own).ItemId;
        foreach (
            var (x, pawn, color) in ((float, string, PlayerColor)[])[(Target, other, PlayerColor.Green), (Thrower, own, PlayerColor.Blue)]
        )
            CanvasPawn
                .Add(view.AddPier(x, Ground, PierWidth), services.CharactersViewProvider.CreateUiCharacterView(pawn, color), PawnSize)
                .Place(0, 0, 0, 0);
        // The way is 1736 - 1388 = 348 wide, with its middle at 1562 and 640 - 110 = 530 down,
        // level with the faces.
        view.Stage = SelectedSmile3DPreview.Add(root, Thrower - Target).Place((Target + Thrower) / 2, Ground - FaceHeight);
        view.AddGrid(Locales.GameCommon.EmojiTxtSmiles);
        view.Card = CollectionCard.Add(root).Place(1232, 836);
    }
}
