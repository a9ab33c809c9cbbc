/*
 * Lays out the avatar window and gives its controller a few calls to fill it. Build makes the name
 * field, picture, Apply button and scroll area; ShowAvatars then starts the list inside that area.
 * The view keeps no choice of its own: the marks are read from the avatar configurations, and the
 * controller calls ShowIndication after changing them. Only the letter counter runs without the
 * controller, straight from the field's changes.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>On the left how others will see the player, with his name; on the right all faces that he can choose, then those that come with other pawns.</summary>
public sealed class UISelectAvatarView : UIWindowCommonView
{
    /// <summary>
    /// Serves both as the field's limit and as the counter's total, so that the two agree.
    /// </summary>
    public const int NameMaxLength = 20;

    /// <summary>
    /// Six tiles of 132 take 792 of the 860 that the hollow in Build is wide; wider tiles or more
    /// columns need a wider hollow.
    /// </summary>
    readonly DynamicScroll<IAvatarConfig, SelectableAvatarView> _avatars = new() { Columns = 6 };
    DynamicScrollRect _avatarsContainer = null!;
    Avatar _picture = null!;
    TileButton _buttonApply = null!;
    Text _letters = null!;

    public InputField InputNameField { get; private set; } = null!;

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _buttonApply.BindSource(binder, EventSource.WndSelectAvatarApply, id);
    }

    /// <summary>
    /// The field is set silently, so the counter is brought up to date by hand.
    /// </summary>
    public void SetPlayerName(string name)
    {
        InputNameField.SetSilently(name);
        CountLetters(name);
    }

    /// <inheritdoc cref="SelectableAvatarView.ShowFace"/>
    public void ShowAvatars(IReadOnlyList<IAvatarConfig> avatars, Action<IAvatarConfig> showFace) =>
        _avatars.Initiate(_avatarsContainer, avatars, 0, new Template("AvatarPlaceholder", root =>
            {
                // Build has to come first, as it adds the component that the next line looks up.
                SelectableAvatarView.Build(root);
                root.Get<SelectableAvatarView>()!.ShowFace = showFace;
            }));

    /// <summary>Follows the choice.</summary>
    public void ShowIndication()
    {
        // Tiles out of use can be passed over, because UpdateScrollObject sets the mark when they
        // are filled again.
        foreach (var tile in _avatars.ObjectPool.GetAllWithState(inUse: true))
            tile.ShowIndication();
    }

    public void ShowPicture(Sprite? picture) => _picture.Figure = picture;

    public void SetApplyButtonInteractable(bool isInteractable) => _buttonApply.Interactable = isInteractable;

    /// <summary>
    /// Counts as typed, blanks included: "Anna" gives "4 / 20".
    /// </summary>
    void CountLetters(string name) => _letters.Content = $"{name.Length} / {NameMaxLength}";

    /// <summary>
    /// The left column is 448 wide and the hollow begins at 476, which leaves a gap of 28. The
    /// button ends at 632 + 120 = 752, level with the hollow's lower edge.
    /// </summary>
    [Template(WindowNames.UISelectAvatar)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UISelectAvatarView>();
        var own = PlayerColor.Blue.Glaze();
        var body = view.Frame(Locales.GameUI.ProfileSettingsTxtHeader, 1400, 900, own).Body;
        view._picture = Kit.Avatar(body, own, default, 448).Place(0, 0);
        Kit.Label(body, Locales.GameUI.ProfileSettingsTxtName).Place(6, 482, 300, 30);
        view._letters = Kit.Label(body).Aligned(Alignment.Right).Place(300, 482, 142, 30);
        var field = view.InputNameField = Kit.Field(body).Place(0, 520, 448, 76);
        field.MaxLength = NameMaxLength;
        field.Object.Add<RtlInputFixer>();
        field.Changed.Keep(view.CountLetters);
        view._buttonApply = Kit.Button(body, Glaze.Sun, Locales.GameSkins.SkinsBtnFilterApply, Symbol.CheckBold).Place(0, 632, 448, 120);
        var ground = Kit.Hollow(body, Radius.Button).Place(476, 0, 860, 752).Object;
        view._avatarsContainer = Kit.Scroll<DynamicScrollRect>(ground, Space.Tight).Fill();
        view._avatarsContainer.Content!.Object.Get<ColumnLayout>()!.Padding = new Padding(Space.Normal);
    }
}
