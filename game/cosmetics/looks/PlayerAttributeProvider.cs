using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>Keeps the pawns, dice and emoji of a screen's seats as their players choose them.</summary>
public interface IPlayerAttributeProvider
{
    /// <summary>Follows the seats of another screen, and no longer those of the last.</summary>
    void Initialize(IPlayerAttributesConfig[] configs);
}

public sealed class PlayerAttributeProvider(IContext context, ICharactersViewProvider characterViewProvider)
    : Entity(context),
        IPlayerAttributeProvider
{
    /// <summary>By number of the seat.</summary>
    readonly Dictionary<int, ICharacterView> _characterViews = [];

    IPlayerAttributesConfig[] _configs = [];
    IDisposable? _following;

    public void Initialize(IPlayerAttributesConfig[] configs)
    {
        // Seats of a screen that is gone must not draw into this one.
        _following?.Dispose();
        _characterViews.Clear();
        _configs = configs;
        _following = Disposable.Combine([.. configs.Select(Follow)]);
    }

    IDisposable Follow(IPlayerAttributesConfig config)
    {
        var (events, index) = (config.PlayerAttributesEvents, config.Index);
        void SetCharacter(CharacterChangedEventArgs args) => this.SetCharacter(args, index);
        void ChangeColor(string _, PlayerColor color) => ChangeCharacterColor(color, index);
        void SetDice(string id) => this.SetDice(id, config);
        void SetSmile3D(string id) => this.SetSmile3D(id, config);
        void Release() => this.Release(config);
        events.CharacterChanged += SetCharacter;
        events.CharacterColorChanged += ChangeColor;
        events.DiceChanged += SetDice;
        events.Smile3DChanged += SetSmile3D;
        events.Released += Release;
        if (events is IPlayerAttributes looks)
        {
            SetDice(looks.DiceId);
            SetSmile3D(looks.Smile3DId);
            if (looks.PlayerIconId.Length > 0)
                SetCharacter(new CharacterChangedEventArgs(looks.PlayerIconId, looks.PlayerColor, null, null, UseMasking: true));
        }
        return Disposable.Create(() =>
        {
            events.CharacterChanged -= SetCharacter;
            events.CharacterColorChanged -= ChangeColor;
            events.DiceChanged -= SetDice;
            events.Smile3DChanged -= SetSmile3D;
            events.Released -= Release;
        });
    }

    public void SetCharacter(CharacterChangedEventArgs args, int index)
    {
        if (Array.Find(_configs, config => config.Index == index) is not { CharacterPlaceholder: { } place } config || !place.Alive())
            return;
        var view = characterViewProvider.CreateUiCharacterView(
            args.IconID,
            args.Color,
            config.Source,
            args.OverrideScale,
            args.OverridePosition,
            isResultWindow: false
        );
        if (args.UseMasking)
            view.EnableMasking();
        else
            view.DisableMasking();
        view.SetParent(place);
        if (_characterViews.Remove(index, out var before))
            before.Release();
        _characterViews[index] = view;
    }

    void ChangeCharacterColor(PlayerColor color, int index)
    {
        if (_characterViews.TryGetValue(index, out var view))
            view.Setup(color, isUi: true, UISource.None);
    }

    void SetDice(string id, IPlayerAttributesConfig config) => Show(config.DicePlaceholder, DiceSet, id);

    void SetSmile3D(string id, IPlayerAttributesConfig config) => Show(config.Smile3DPlaceholder, Smiles3DSet, id);

    void Show<T>(SceneObject? place, IDefinitionsCollection<T> definitions, string id)
        where T : class, IItemDefinition
    {
        if (place.Alive())
            place
                .Get<IUISpriteView>()
                ?.SetSprite(id.Length > 0 ? ResourceManager.Load<Sprite>(definitions.GetDefinitionOrDefault(id).PreviewPath) : null);
    }

    void Release(IPlayerAttributesConfig config)
    {
        if (_characterViews.Remove(config.Index, out var view))
            view.Release();
        SetDice("", config);
    }
}
