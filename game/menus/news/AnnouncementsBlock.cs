/*
 * Shows news one page at a time, with a picture where there is one and plain words otherwise. Add
 * builds the parts, and Tell brings the pages and the provider of pictures. Every turn then goes
 * through ShowPage, which keeps the index within the list. Pictures arrive by callback, perhaps
 * late, so the words stand first and a picture is taken only if its page is still open.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The newest news, a page at a time: turned by the arrows, or pulled to the side.</summary>
public sealed class AnnouncementsBlock : Component
{
    /// <summary>Pages whose pictures come before they are turned to.</summary>
    const int Preloaded = 5;

    SceneObject _page = null!;
    Ribbon _title = null!,
        _ribbon = null!;
    Text _story = null!;
    TileButton _leftArrowButton = null!,
        _rightArrowButton = null!;
    PagesBreakdownView _pagesBreakdownView = null!;
    XAxisSwipeArea _xAxisSwipeArea = null!;
    IReadOnlyList<AnnouncementPageData> _pages = [];
    /// <summary>
    /// Null until Tell; ShowPage returns before using it as long as there are no pages.
    /// </summary>
    IExternalTextureProvider _pictures = null!;
    int _currentPageIndex;

    public void BindInteractiveUIElements(IUIBinder binder)
    {
        _leftArrowButton.BindSource(binder, EventSource.WndAnnouncementsPrevious);
        _rightArrowButton.BindSource(binder, EventSource.WndAnnouncementsNext);
        binder.BindSource(EventSource.WndAnnouncementsPreviousSwipe, _xAxisSwipeArea.Left);
        binder.BindSource(EventSource.WndAnnouncementsNextSwipe, _xAxisSwipeArea.Right);
    }

    /// <summary>Shows other news, at the page where the reader is as far as they have one.</summary>
    public void Tell(string? title, IReadOnlyList<AnnouncementPageData> pages, IExternalTextureProvider pictures)
    {
        _title.Text.Say(title);
        _title.Object.Active = !string.IsNullOrWhiteSpace(title);
        (_pages, _pictures) = (pages, pictures);
        // The marks must exist before ShowPage sets the active one.
        _pagesBreakdownView.CreateItems(pages.Count);
        _page.Active = pages.Count > 0;
        // They come while the first page is read, so that no other begins as a bare sheet.
        foreach (var page in pages.Take(Preloaded))
            if (page.FirstImageUrl is { } url)
                pictures.LoadImage(url, _page.Rect.Width, static _ => { });
        // From page 4 to a list of three, this gives Clamp(4, 0, 2) = 2. For an empty list the
        // inner Max keeps the upper bound at 0 and not -1, which Clamp would refuse.
        ShowPage(Math.Clamp(_currentPageIndex, 0, Math.Max(0, pages.Count - 1)));
    }

    /// <summary>
    /// Needs no check of its own, since ShowPage ignores an index outside the list.
    /// </summary>
    public void ShowNextPage() => ShowPage(_currentPageIndex + 1);

    public void ShowPreviousPage() => ShowPage(_currentPageIndex - 1);

    void ShowPage(int index)
    {
        (_leftArrowButton.Object.Active, _rightArrowButton.Object.Active) = (_pages.Count > 1, _pages.Count > 1);
        // Comes after the arrows are set, so that an empty list hides them too.
        if (index < 0 || index >= _pages.Count)
            return;
        // Set before ShowPicture, which reads the words of the current page.
        _currentPageIndex = index;
        _pagesBreakdownView.SetActivePageItem(index);
        (_leftArrowButton.Interactable, _rightArrowButton.Interactable) = (index > 0, index < _pages.Count - 1);
        var page = _pages[index];
        // Until its picture is there, and where it has none, a page is a sheet with its words.
        ShowPicture(null);
        _ribbon.Text.Say(page.Words);
        _story.Say(page.Words);
        if (page.FirstImageUrl is { } url)
            _pictures.LoadImage(url, _page.Rect.Width, picture =>
            {
                // By now the block may be gone, the reader elsewhere, or the list replaced by a
                // shorter one.
                if (this.Alive() && _currentPageIndex == index && _pages.ElementAtOrDefault(index) == page)
                    ShowPicture(picture);
            });
    }

    void ShowPicture(Sprite? picture)
    {
        _page.Get<Surface>()!.Look = picture == null ? new HollowLook(Radius.Button) : new FramedLook(picture);
        // The ribbon needs both picture and words; the story stands in only without a picture.
        _ribbon.Object.Active = picture != null && !_pages[_currentPageIndex].Words.IsEmpty;
        _story.Object.Active = picture == null;
    }

    public static AnnouncementsBlock Add(SceneObject parent)
    {
        var block = parent.AddRect("News").Add<AnnouncementsBlock>().Fill();
        // The look stays null until ShowPicture gives one; without pages, Tell hides the whole
        // sheet.
        block._page = Kit.Surface(block.Object, null!).Place(134, 0, 1068, 600).Object;
        block._page.Add<HitArea>();
        block._xAxisSwipeArea = block._page.Add<XAxisSwipeArea>();
        block._story = Kit.Text(block._page, TextStyle.Heading with { Wraps = true }).Aligned(Alignment.Center).Fill(80, 40, 80, 40);
        block._title = Kit.Ribbon(block._page, Glaze.Sea, TextStyle.Heading).At(.5f, 0, 0, 32, 0, 80);
        block._title.MaxWidth = 960;
        block._ribbon = Kit.Ribbon(block._page, Glaze.Coral, TextStyle.Strong with { Wraps = true }).At(.5f, .5f, 0, 12, 0, 112);
        block._ribbon.MaxWidth = 640;
        // Centred on the page's height: (600 - 84) / 2 = 258.
        block._leftArrowButton = Kit.IconButton(block.Object, Glaze.Shell, Symbol.CaretLeftBold, 84).At(0, 0, 0, 258);
        block._rightArrowButton = Kit.IconButton(block.Object, Glaze.Shell, Symbol.CaretRightBold, 84).At(1, 0, 0, 258);
        block._pagesBreakdownView = PagesBreakdownView.Add(block.Object).Place(134, 622, 1068, 28);
        return block;
    }
}
