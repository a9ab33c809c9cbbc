using Mercavia.Engine;

namespace Mercavia;

/// <summary>The tile of a face. One that can't be chosen yet has a lock.</summary>
public sealed class SelectableAvatarView : DynamicScrollObject<SelectableAvatar>
{
    const float Width = 132,
        Height = 138;

    TileButton _tile = null!;
    Avatar _face = null!;
    SceneObject _tick = null!,
        _lock = null!,
        _follows = null!;
    SelectableAvatar _avatar = null!;

    /// <summary>What the list's owner does with it.</summary>
    public Action<SelectableAvatar>? Press { get; set; }

    public Func<SelectableAvatar, bool> IsChosen { get; set; } = static _ => false;

    public override void UpdateScrollObject(SelectableAvatar avatar, int index)
    {
        _avatar = avatar;
        _tile.Glaze = avatar.IsActivated ? Glaze.Shell : Glaze.Slate;
        (_face.Glaze, _face.Opacity) = avatar.IsActivated ? (PlayerColor.Blue.Glaze(), 1) : (Glaze.Slate, .5f);
        _face.LateFigure = avatar.Picture;
        (_lock.Active, _follows.Active) = (!avatar.IsActivated, avatar.IsService);
        ShowIndication();
    }

    public void ShowIndication() => _tick.Active = _tile.Chosen = IsChosen(_avatar);

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height);
        var view = root.Add<SelectableAvatarView>();
        var tile = view._tile = Kit.Tile(root, Glaze.Shell).Fill();
        tile.Skin.Gloss = false;
        tile.Clicked.Keep(() => view.Press?.Invoke(view._avatar));
        tile.Hinted(() => view._avatar.IsService ? Localization.GetTranslation("profile_settings_txt_follow_pawn") : "");
        view._face = Kit.Avatar(tile.Face, Glaze.Sea, default, 104).At(.5f, .5f);
        view._tick = Kit.Tick(tile.Face, Glaze.Leaf).At(1, 0, 6, -6, 40, 40).Object;
        view._lock = Kit.Art(tile.Face, Emoji.Locked, 48).At(1, 1, 0, 0).Object;
        var sign = Kit.Surface(tile.Face, new PlateLook(Glaze.Sea.Base, 20)).At(1, 1, -4, -4, 40, 40);
        sign.TakesHits = false;
        Kit.Icon(sign.Object, Symbol.ArrowClockwiseBold, 26, SkiaSharp.SKColors.White).At(.5f, .5f);
        view._follows = sign.Object;
    }
}
