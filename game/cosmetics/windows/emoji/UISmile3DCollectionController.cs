/*
 * Tells the shared collection controller what is special about emoji: their providers, view and
 * texts, and that they can be tried; it keeps no state and names no filter settings of its own.
 */
namespace Mercavia;

/// <summary>Lets the player choose what he throws at others in matches.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndChooseSmile3D)]
public sealed class UISmile3DCollectionController(IContext context) : BaseCollectionController<EmojiDefinition>(context)
{
    protected override IItemManagerActivator<EmojiDefinition> ActivatedItemsProvider => Smile3DDataProvider;

    protected override ISelectedItemsProvider SelectedItemsProvider => SelectedSmile3DProvider;

    protected override string ViewPrefabName => WindowNames.UISmile3DCollectionView;

    protected override string Texts => "emojis";

    protected override LocaleKey OwnKey => "profile_btn_basket";

    protected override bool CanBeTried => true;
}
