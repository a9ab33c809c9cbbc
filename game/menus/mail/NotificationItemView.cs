/*
 * Shows a letter as a sheet with its words, gifts, date and buttons. Add builds the layout,
 * BindButtons ties the sheet to a letter's id, and ShowContent fills it and may run again when the
 * letter changes. Delete and accept travel through the binder with the id, whereas reply calls the
 * action that ShowContent was given. Release takes the buttons from the binder and destroys the
 * sheet.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A letter: what it says, what lies in it, and until when it is kept.</summary>
public sealed class NotificationItemView : Component
{
    const int _maxItemsInRow = 5;

    SceneObject _itemsContainer = null!;
    Text _headerText = null!,
        _contentText = null!,
        _dateText = null!;
    TileButton _deleteButton = null!,
        _acceptButton = null!,
        _replyButton = null!;
    Art _image = null!;
    Avatar _sender = null!;
    IUIBinder _binder = null!;

    public string ID { get; private set; } = "";

    /// <summary>
    /// Comes before ShowContent, because a picture that loads late is checked against the ID stored
    /// here, and Release hands the same ID back to the binder.
    /// </summary>
    public void BindButtons(IUIBinder binder, string id)
    {
        (_binder, ID) = (binder, id);
        _deleteButton.BindSource(binder, EventSource.WndNotificationsDeleteMailButton, id);
        _acceptButton.BindSource(binder, EventSource.WndNotificationsAcceptButton, id);
    }

    public void Release()
    {
        _binder.Release(EventSource.WndNotificationsDeleteMailButton, ID);
        _binder.Release(EventSource.WndNotificationsAcceptButton, ID);
        Object.Destroy();
    }

    /// <param name="reply">Leads to the player who wrote it.</param>
    public void ShowContent(Notification letter, Entity services, Action<string> reply)
    {
        _headerText.Say(letter.Header);
        _contentText.Say(letter.Text);
        ShowItems(letter, services);
        _dateText.Say(
            Localization.GetRxLocale("notifications_txt_date", letter.TimestampAnnotation, Formatter.FormatDate(letter.Timestamp))
        );
        // A letter shows just the buttons that it has an action for: without OnClose it can't be
        // deleted here, without OnAccept there is nothing to take.
        _deleteButton.Object.Active = letter.OnClose != null;
        _acceptButton.Object.Active = letter.OnAccept != null;
        _acceptButton.Say(letter.AcceptButtonLocale);
        ShowSender(letter.SenderId, services, reply);
        // Set before the load below, so that something stands there until the picture comes, or if
        // it doesn't come.
        _image.Picture = letter.HasItems ? Emoji.WrappedGift : Emoji.Envelope;
        if (letter.ImageUrl.Length > 0)
            services.ExternalTextureProvider.LoadImage(letter.ImageUrl, _image.Rect.Width, picture =>
            {
                // The answer may come after the sheet was destroyed, so both the view and the
                // letter are checked before the picture is replaced.
                if (this.Alive() && ID == letter.Id)
                    _image.Picture = picture;
            });
    }

    /// <summary>
    /// Avatar and picture share one place: with a sender the avatar and the reply button are shown,
    /// without one the picture.
    /// </summary>
    void ShowSender(string? id, Entity services, Action<string> reply)
    {
        (_sender.Object.Active, _replyButton.Object.Active, _image.Object.Active) = (id != null, id != null, id == null);
        if (id == null)
            return;
        // Set and not Add, since this runs at each refresh and one click should give one reply.
        _replyButton.Clicked.Set(() => reply(id));
        // For a sender who isn't among the friends the avatar's address is null.
        services.ShowPerson(_sender, id, services.FriendsManager.Friends.FirstOrDefault(friend => friend.Id == id)?.AvatarUrl);
    }

    void ShowItems(Notification letter, Entity services)
    {
        // The sheet is reused at a refresh, so the old tiles go first, or the gifts would be shown
        // twice. ToArray keeps the loop on a copy while children are destroyed.
        foreach (var gift in _itemsContainer.Children.ToArray())
            gift.Destroy();
        _itemsContainer.Active = letter.HasItems;
        foreach (var (id, amount) in letter.Items)
            if (services.SkinIndicatorFactory.Create(_itemsContainer, id, amount) is { } tile)
                tile.DoShowSingleItemCount = true;
            else
            {
                // This version of the game doesn't know it.
                World.Log.Error($"Unsupported key: {id}");
                // An unknown gift still gets a tile, though without its amount, so the player sees
                // that something lies there.
                Kit.Item(_itemsContainer, RarityLook.Glazes[0], Emoji.Package);
            }
    }

    public static NotificationItemView Add(SceneObject list)
    {
        var sheet = Kit.Sheet(list).Object;
        var view = sheet.Add<NotificationItemView>();
        var row = sheet.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.UpperLeft, 30, new Padding(30, 16, 20, 16));

        // The frame holds both picture and avatar: an avatar of 88, placed at 4, leaves 4 on the
        // far side of the 96.
        var art = sheet.AddRect("Art");
        art.Rect.Size = new(96, 96);
        view._image = Kit.Art(art, Emoji.Envelope, 96);
        view._sender = Kit.Avatar(art, Glaze.Sea, default, 88).Place(4, 4);

        var texts = AddColumn(sheet, "Letter");
        // Takes the width that the picture leaves in the row.
        texts.Add<LayoutElement>().FlexibleWidth = 1;
        var words = AddColumn(texts, "Words");
        // Beside them stands the bin.
        words.Get<ColumnLayout>()!.Padding = new Padding(0, 0, 84, 0);
        view._headerText = Kit.Text(words, TextStyle.Name);
        view._contentText = Kit.Text(words, TextStyle.Small with { Wraps = true });
        (view._headerText.Tags, view._contentText.Tags) = (false, false);

        view._itemsContainer = texts.AddRect("Items");
        // With five columns, seven gifts make a full row and two in the next.
        var grid = view._itemsContainer.Add<GridLayout>();
        (grid.CellSize, grid.Spacing, grid.Columns) = (new(SkinIndicator.Width, SkinIndicator.Height), new(12, 12), _maxItemsInRow);

        var foot = texts.AddRect("Foot");
        var line = foot.Add<RowLayout>();
        (line.Alignment, line.Spacing) = (Alignment.Left, Space.Small);
        Kit.Icon(foot, Symbol.TimerFill, 26, Ink.Soft);
        view._dateText = Kit.Label(foot).Beside();
        view._dateText.Object.Add<LayoutElement>().FlexibleWidth = 1;
        view._replyButton = Kit.Button(foot, Glaze.Shell, new LocaleKey("notifications_btn_reply"), Symbol.PaperPlaneTiltFill)
            .Sized(200, 64);
        view._acceptButton = Kit.Button(foot, Glaze.Sun, default).Sized(180, 80);

        view._deleteButton = Kit.IconButton(sheet, Glaze.Shell, Symbol.TrashFill, 64).At(1, 0, -16, 16);
        // Keeps the bin out of the sheet's row layout, which would otherwise line it up after the
        // texts instead of leaving it in its corner.
        view._deleteButton.Object.Add<LayoutElement>().Ignored = true;
        return view;
    }

    static SceneObject AddColumn(SceneObject parent, string name)
    {
        var column = parent.AddRect(name);
        var layout = column.Add<ColumnLayout>();
        (layout.Spacing, layout.StretchesWidth, layout.Alignment) = (Space.Small, true, Alignment.UpperLeft);
        return column;
    }
}
