/*
 * Keeps a seat's pawn, dice picture and smile picture in step with one PlayerAttributes. The
 * constructor subscribes to its events, creation draws all three parts once, and later each event
 * redraws just the part it concerns, or all of them on Released. What to draw is read from the
 * attributes at that moment, and destruction ends the subscriptions.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows the looks of one seat on its screen, as long as that is there. Parts that a screen doesn't show are left out.</summary>
public sealed class PlayerAttributeView : Component
{
    readonly CharactersViewProvider _characters;
    readonly PlayerAttributes _attributes;
    readonly SceneObject? _pawnPlace;
    readonly Image? _dice, _smile;
    CharacterView? _pawn;

    public PlayerAttributeView(CharactersViewProvider characters, PlayerAttributes attributes, SceneObject? pawnPlace, Image? dice = null, Image? smile = null)
    {
        (_characters, _attributes, _pawnPlace, _dice, _smile) = (characters, attributes, pawnPlace, dice, smile);
        attributes.CharacterChanged += ShowPawn;
        attributes.CharacterColorChanged += ShowColor;
        attributes.DiceChanged += ShowDice;
        attributes.Smile3DChanged += ShowSmile;
        attributes.Released += ShowAll;
    }

    protected override void OnCreate() => ShowAll();

    protected override void OnDestroy()
    {
        // Undoes each subscription of the constructor; one left behind would keep this view
        // reachable from the attributes and run its handler after destruction.
        _attributes.CharacterChanged -= ShowPawn;
        _attributes.CharacterColorChanged -= ShowColor;
        _attributes.DiceChanged -= ShowDice;
        _attributes.Smile3DChanged -= ShowSmile;
        _attributes.Released -= ShowAll;
    }

    void ShowAll()
    {
        ShowPawn();
        ShowDice();
        ShowSmile();
    }

    void ShowPawn()
    {
        // The old pawn goes only after its successor is stored, so _pawn doesn't point to a
        // released figure. An empty icon id or a lost place stores null, and the old pawn still
        // goes.
        var before = _pawn;
        _pawn = _pawnPlace.Alive() && _attributes.PlayerIconId.Length > 0
            ? _characters.CreateCharacterView(_pawnPlace, _attributes.PlayerIconId, _attributes.PlayerColor, isUi: true)
            : null;
        before?.Release();
    }

    /// <summary>
    /// Recolours the standing pawn instead of building a new one; without a pawn nothing happens.
    /// </summary>
    void ShowColor() => _pawn?.Setup(_attributes.PlayerColor, isUi: true);

    void ShowDice() => Show(_dice, _characters.DiceSet, _attributes.DiceId);

    void ShowSmile() => Show(_smile, _characters.Smiles3DSet, _attributes.Smile3DId);

    void Show<T>(Image? image, IDefinitionsCollection<T> definitions, string id)
        where T : class, IItemDefinition
    {
        // An empty id clears the picture without asking the definitions.
        if (image.Alive())
            image.Sprite = id.Length > 0 ? World.Assets.Load<Sprite>(definitions.GetDefinitionOrDefault(id).PreviewPath) : null;
    }
}
