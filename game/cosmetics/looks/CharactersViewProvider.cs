using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns the pawn items that players choose into figures and portraits. An item that nobody knows shows the first character.</summary>
public sealed class CharactersViewProvider(IContext context) : Entity(context)
{
    public CharacterDefinition GetCharacterDefinition(string? itemId) => CharacterSet.GetDefinitionOrDefault(itemId);

    public Sprite GetPortrait(string? itemId) => World.Assets.Load<Sprite>(GetCharacterDefinition(itemId).PortraitName)!;

    /// <summary>A pawn for the board, or for a window, where it is as large as its parent's scale makes it.</summary>
    public CharacterView CreateCharacterView(SceneObject parent, string? itemId, PlayerColor color, bool isUi)
    {
        var view = World.Assets.Load<Template>(GetCharacterDefinition(itemId).PawnName)!.Instantiate<CharacterView>(parent);
        view.Setup(color, isUi);
        return view;
    }
}
