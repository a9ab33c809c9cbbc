using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Turns the pawn items that players choose into figures and portraits. An item that nobody knows shows the first character.</summary>
public interface ICharactersViewProvider
{
    /// <summary>A pawn for the board, or for a window, where it is as large as its parent's scale makes it. It stands nowhere yet.</summary>
    /// <param name="overridedScale">Null leaves the pawn's own.</param>
    /// <param name="overridedPosition">Null leaves the pawn where its place is.</param>
    ICharacterView CreateCharacterView(
        string? itemId,
        PlayerColor color,
        bool isUi,
        UISource uiSource = UISource.None,
        Vector3? overridedScale = null,
        Vector3? overridedPosition = null,
        bool isResultWindow = false
    );

    /// <inheritdoc cref="CreateCharacterView"/>
    ICharacterView CreateUiCharacterView(
        string? itemId,
        PlayerColor color,
        UISource uiSource = UISource.None,
        Vector3? overridedScale = null,
        Vector3? overridedPosition = null,
        bool isResultWindow = false
    );

    CharacterDefinition GetCharacterDefinition(string? itemId);

    Sprite GetPortrait(string? itemId);
}

public sealed class CharactersViewProvider(IContext context, IDefinitionsCollection<CharacterDefinition> charactersProvider)
    : Entity(context),
        ICharactersViewProvider
{
    public ICharacterView CreateCharacterView(
        string? itemId,
        PlayerColor color,
        bool isUi,
        UISource uiSource,
        Vector3? overridedScale,
        Vector3? overridedPosition,
        bool isResultWindow
    )
    {
        var definition = GetCharacterDefinition(itemId);
        var view = ResourceManager.Load<Template>(definition.PawnName)!.Instantiate(World).Get<ICharacterView>()!;
        view.Initialize(definition);
        view.Setup(color, isUi, uiSource);
        view.ApplyOffsetForPreview(isUi);
        view.ApplyChangesForResultWindow(isResultWindow);
        if (overridedScale is { } scale)
            view.OverrideScale(scale);
        if (overridedPosition is { } position)
            view.OverridePosition(position);
        return view;
    }

    public ICharacterView CreateUiCharacterView(
        string? itemId,
        PlayerColor color,
        UISource uiSource,
        Vector3? overridedScale,
        Vector3? overridedPosition,
        bool isResultWindow
    ) => CreateCharacterView(itemId, color, isUi: true, uiSource, overridedScale, overridedPosition, isResultWindow);

    public CharacterDefinition GetCharacterDefinition(string? itemId) => charactersProvider.GetDefinitionOrDefault(itemId);

    public Sprite GetPortrait(string? itemId) => ResourceManager.Load<Sprite>(GetCharacterDefinition(itemId).PortraitName)!;
}
