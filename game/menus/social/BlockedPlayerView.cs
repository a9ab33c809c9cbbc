using Mercavia.Engine;

namespace Mercavia;

/// <summary>The line of somebody whom the player has blocked. Pressed, it leads to his profile; the button lets him come back.</summary>
public sealed class BlockedPlayerView : DynamicScrollObject<FriendProfile>
{
    Row _row = null!;
    Avatar _avatar = null!;
    FriendProfile? _player;

    /// <summary>What the list's owner does with the player in the line.</summary>
    public Action<FriendProfile>? ShowProfile { get; set; }

    public Action<FriendProfile>? Unblock { get; set; }

    /// <summary>Shows his picture.</summary>
    public Action<Avatar, FriendProfile>? ShowAvatar { get; set; }

    public override void UpdateScrollObject(FriendProfile player, int index)
    {
        _player = player;
        _row.Title.Content = player.Name;
        ShowAvatar?.Invoke(_avatar, player);
    }

    public static void Build(SceneObject root)
    {
        root.Rect.Size = new(0, 78);
        var view = root.Add<BlockedPlayerView>();
        var row = view._row = Kit.Row(root, "").Fill();
        row.Title.Tags = false;
        row.Clicked.Add(() => view.ShowProfile?.Invoke(view._player!));
        view._avatar = Kit.Avatar(row.Before, Glaze.Slate, default);
        var unblock = Kit.Button(row.After, Glaze.Shell, Locales.GameUI.ProfileBtnRemoveFromBlacklist).Sized(200, 54);
        unblock.Clicked.Add(() => view.Unblock?.Invoke(view._player!));
    }
}
