/*
 * Fits the base collection window to characters, leaving clicks, slots, filters and previews to
 * the base. Its own part is the current icon id, which it reads while no slot is chosen and
 * changes when a character is put on.
 */
namespace Mercavia;

/// <summary>Lets the player put together the party from which his pawn comes.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndChooseCharacter)]
public sealed class UICharacterCollectionController(IContext context) : BaseCollectionController<CharacterDefinition>(context)
{
    protected override IItemManagerActivator<CharacterDefinition> ActivatedItemsProvider => CharactersDataProvider;

    protected override ISelectedItemsProvider SelectedItemsProvider => SelectedCharactersProvider;

    protected override ISetProvider<CharacterDefinition> SetProvider => CharacterSet;

    protected override IVariable<Dictionary<string, bool>?> FilterSettings => Variables.CharactersFilterSettings;

    protected override string ViewPrefabName => WindowNames.UICharacterCollectionView;

    protected override string Texts => "characters";

    protected override LocaleKey OwnKey => "characters_txt_header_game";

    /// <summary>
    /// Replaces the base's choice, the item in slot 0. An id that isn't listed makes Find fall back
    /// to the first item.
    /// </summary>
    protected override string ShownFirst => CharacterIconIdProvider.GetCurrentIconId();

    /// <summary>With the newest one he plays.</summary>
    protected override void OnWorn(CharacterDefinition character)
    {
        CharacterIconIdProvider.Show(character.ItemId);
        TellTable(nameof(RoomPlayerInfo.IconId), character.ItemId);
    }
}
