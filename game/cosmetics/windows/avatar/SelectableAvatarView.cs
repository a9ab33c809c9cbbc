/*
 * Draws one avatar configuration as a tile in a pooled scroll list. Build makes the parts once per
 * tile, and UpdateScrollObject then fills them anew for each configuration that the list hands
 * over. The picture itself comes through ShowFace, which the owner sets after Build and before the
 * first update.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The tile of a face. One that can't be chosen yet has a lock.</summary>
public sealed class SelectableAvatarView : DynamicScrollObject<IAvatarConfig>
{
    const float Width = 132,
        Height = 138;

    TileButton _tile = null!;
    Avatar _face = null!;
    SceneObject _tick = null!,
        _follows = null!;
    /// <summary>
    /// Null until the first update, so ShowIndication must not run before UpdateScrollObject.
    /// </summary>
    IAvatarConfig _avatar = null!;

    /// <summary>Puts a face into its place, which knows whose it is, and how the player chooses it.</summary>
    public Action<IAvatarConfig> ShowFace { get; set; } = static _ => { };

    public override void UpdateScrollObject(IAvatarConfig avatar, int index)
    {
        _avatar = avatar;
        _tile.Glaze = avatar.SelectButtonActive ? Glaze.Shell : Glaze.Slate;
        _face.Opacity = avatar.SelectButtonActive ? 1 : .5f;
        _follows.Active = avatar is MyNativeAvatarConfig;
        // Set before ShowFace is called: the callback gets only the configuration, and can reach
        // this tile's face through it.
        avatar.AvatarHolder = _face.Object;
        ShowFace(avatar);
        ShowIndication();
    }

    public void ShowIndication() => _tick.Active = _tile.Chosen = _avatar.SelectedState;

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height);
        var view = root.Add<SelectableAvatarView>();
        var tile = view._tile = Kit.Tile(root, Glaze.Shell).Fill();
        tile.Skin.Gloss = false;
        // Given as a function that reads _avatar when asked, since one tile may stand for
        // different avatars in turn. Pawns give an empty hint.
        tile.Hinted(() => view._avatar is MyNativeAvatarConfig ? Localization.GetTranslation("profile_settings_txt_follow_pawn") : "");
        view._face = Kit.Avatar(tile.Face, Glaze.Sea, default, 104).At(.5f, .5f);
        view._tick = Kit.Tick(tile.Face, Glaze.Leaf).At(1, 0, 6, -6, 40, 40).Object;
        var sign = Kit.Surface(tile.Face, new PlateLook(Glaze.Sea.Base, 20)).At(1, 1, -4, -4, 40, 40);
        sign.TakesHits = false;
        Kit.Icon(sign.Object, Symbol.ArrowClockwiseBold, 26, SkiaSharp.SKColors.White).At(.5f, .5f);
        view._follows = sign.Object;
    }
}
