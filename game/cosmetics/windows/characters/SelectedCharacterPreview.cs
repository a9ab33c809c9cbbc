using Mercavia.Engine;

namespace Mercavia;

/// <summary>A pawn as it stands on boards.</summary>
public sealed class SelectedCharacterPreview : SelectedSteamItemPreview<CharacterDefinition>
{
    float _size;
    CanvasPawn? _currentPawn;

    /// <summary>Its place is the point on which the pawn stands.</summary>
    /// <param name="size">At 1 the figure is 58 high.</param>
    public static SelectedCharacterPreview Add(SceneObject parent, float size)
    {
        var preview = parent.AddRect("Character").Add<SelectedCharacterPreview>().Sized(0, 0);
        preview._size = size;
        return preview;
    }

    protected override void Show(CharacterDefinition character)
    {
        _currentPawn?.Object.Destroy();
        var pawn = Context.Instance.Get<ICharactersViewProvider>()!.CreateUiCharacterView(character.ItemId, character.DefaultColor);
        _currentPawn = CanvasPawn.Add(Object, pawn, _size).Place(0, 0, 0, 0);
        pawn.PlayAnimation(CharacterAnimation.Victory);
    }
}
