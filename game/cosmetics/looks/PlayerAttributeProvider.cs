using Mercavia.Engine;

namespace Mercavia;

/// <summary>Keeps the pawns, dice and emoji of a screen's seats as their players choose them.</summary>
public interface IPlayerAttributeProvider
{
    /// <summary>Follows these seats for as long as their places are there.</summary>
    void Initialize(params IPlayerAttributesConfig[] configs);
}

public sealed class PlayerAttributeProvider(IContext context, ICharactersViewProvider characterViewProvider)
    : Entity(context),
        IPlayerAttributeProvider
{
    public void Initialize(params IPlayerAttributesConfig[] configs) => Array.ForEach(configs, Follow);

    void Follow(IPlayerAttributesConfig config)
    {
        var events = config.PlayerAttributesEvents;
        CanvasPawn? pawn = null;
        void SetCharacter(CharacterChangedEventArgs args)
        {
            var before = pawn;
            pawn = config.CharacterPlaceholder.Alive() ? CreatePawn(args, config.Source, config.CharacterPlaceholder) : null;
            before.OrNull()?.Object.Destroy();
        }
        events.CharacterChanged += SetCharacter;
        events.CharacterColorChanged += (_, color) => pawn.OrNull()?.Pawn.Setup(color, isUi: true, UISource.None);
        events.DiceChanged += id => Show(config.DicePlaceholder, DiceSet, id);
        events.Smile3DChanged += id => Show(config.Smile3DPlaceholder, Smiles3DSet, id);
        events.Released += () =>
        {
            pawn.OrNull()?.Object.Destroy();
            pawn = null;
            Show(config.DicePlaceholder, DiceSet, null);
        };
        if (events is not IPlayerAttributes { PlayerIconId: { } icon } looks)
            return;
        SetCharacter(new CharacterChangedEventArgs(icon, looks.PlayerColor, null, null, UseMasking: true));
        Show(config.DicePlaceholder, DiceSet, looks.DiceId);
        Show(config.Smile3DPlaceholder, Smiles3DSet, looks.Smile3DId);
    }

    CanvasPawn CreatePawn(CharacterChangedEventArgs args, UISource source, SceneObject place)
    {
        var view = characterViewProvider.CreateUiCharacterView(
            args.IconID,
            args.Color,
            source,
            args.OverrideScale,
            args.OverridePosition,
            isResultWindow: false
        );
        if (args.UseMasking)
            view.EnableMasking();
        else
            view.DisableMasking();
        return CanvasPawn.Add(place, view, 1).Place(0, 0, 0, 0);
    }

    /// <param name="id">Null for nothing.</param>
    void Show<T>(SceneObject? place, IDefinitionsCollection<T> definitions, string? id)
        where T : class, IItemDefinition
    {
        if (place.Alive())
            place
                .Get<IUISpriteView>()
                ?.SetSprite(id == null ? null : ResourceManager.Load<Sprite>(definitions.GetDefinitionOrDefault(id).PreviewPath));
    }
}

public static class PlayerAttributeProviderExtensions
{
    /// <summary>The looks of a seat that nobody has yet. What they are told shows in these places.</summary>
    /// <param name="pawn">The point on which he stands. At a scale of 1 the figure is 58 high.</param>
    /// <param name="dice">Has an <see cref="IUISpriteView"/>, as <paramref name="emoji"/> has.</param>
    public static PlayerAttributes AddSeat(
        this IPlayerAttributeProvider provider,
        SceneObject pawn,
        SceneObject? dice = null,
        SceneObject? emoji = null,
        UISource source = UISource.None
    )
    {
        var looks = new PlayerAttributes();
        provider.Initialize(new PlayerAttributesConfig(source, looks, pawn, dice, emoji));
        return looks;
    }
}
