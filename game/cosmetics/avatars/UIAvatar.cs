using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The picture of a player in a tile of his colour, with what a screen wants beside it: the mark of those who are ready, a button to
/// choose it, a lock. It makes itself at home in any <see cref="Avatar"/> of the kit, whatever its size.
/// </summary>
public sealed class UIAvatar : Component
{
    Avatar _avatarImage = null!;
    Surface? _readyImage;
    SceneObject? _lockImage;
    Button? _selectAvatarButton;

    /// <summary>The tile on which it lies, else a button of its own.</summary>
    public Button SelectButton => _selectAvatarButton ??= Object.GetInParents<Button>() ?? AddButton();

    /// <summary>Marks a picture that can't be chosen.</summary>
    public bool IsLocked
    {
        set
        {
            if (value)
                _lockImage ??= Kit.Art(Object, Emoji.Locked, Rect.Size.X * .44f).At(1, 1).Object;
            _lockImage?.Active = value;
        }
    }

    public bool IsImageLoaded { get; private set; }

    /// <summary>Released with the widget, or when another one takes it over.</summary>
    public IAvatarController? Controller
    {
        get;
        set
        {
            field?.Release();
            field = value;
        }
    }

    public static UIAvatar In(SceneObject holder)
    {
        if (holder.Get<UIAvatar>() is { } known)
            return known;
        var image = holder.Get<Avatar>();
        if (image == null)
        {
            image = Kit.Avatar(holder, Glaze.Slate, default, Math.Min(holder.Rect.Size.X, holder.Rect.Size.Y));
            holder = image.At(.5f, .5f).Object;
        }
        var avatar = holder.Add<UIAvatar>();
        avatar._avatarImage = image;
        return avatar;
    }

    protected override void OnDestroy() => Controller = null;

    Button AddButton()
    {
        _avatarImage.TakesHits = true;
        return Object.Add<Button>();
    }

    /// <param name="texture">Nothing shows the empty tile. One that has to be loaded may come some frames later.</param>
    public void SetAvatar(Picture texture)
    {
        if (!this.Alive())
            return;
        IsImageLoaded = !texture.IsNone;
        _avatarImage.LateFigure = texture;
        ShowAvatar(IsImageLoaded);
    }

    public void ShowAvatar(bool isVisible)
    {
        if (this.Alive())
            _avatarImage.ShowsFigure = isVisible;
    }

    /// <summary>A tick at the corner, so that his face can still be seen.</summary>
    public void SetReady(bool isReady)
    {
        if (!this.Alive())
            return;
        if (isReady)
            _readyImage ??= Kit.Tick(Object, Glaze.Leaf).At(0, 1, -8, 8);
        _readyImage?.Object.Active = isReady;
    }

    public void SetBorderColor(PlayerColor? color)
    {
        if (color is { } known)
            _avatarImage.Glaze = known == PlayerColor.Undefined ? Glaze.Shell : known.Glaze();
        else
            World.Log.Error("The colour for the avatar's frame = null");
    }
}
