/*
 * Builds the tree of the profile window and fills the view's fields, which the rest of the class
 * relies on. Build lays out the head, two pairs of pages and the tabs that switch them, then
 * AddAnswers adds the letter, the reason and the buttons below. What depends on the player is only
 * prepared here; SetFriend, SetBlocked and SetMuted decide later what is seen.
 */
using Mercavia.Engine;

namespace Mercavia;

partial class UIPublicPlayerProfileView
{
    /// <summary>
    /// The right column starts 28 after the 860 wide page. The letter ends at 628, 20 above the
    /// answers, and these end at 752, level with the page's bottom.
    /// </summary>
    const float Left = 888,
        Width = 448,
        LineTop = 568,
        LineHeight = 60,
        AnswersTop = 648,
        AnswersHeight = 104;

    [Template(WindowNames.UIPublicPlayerProfile)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIPublicPlayerProfileView>();
        view._window = view.Frame(default, 1400, 900);
        view._window.Title.Tags = false;
        var body = view._window.Body;
        view.AvatarPlaceholder = Kit.Avatar(body, Glaze.Sea, default, 132).Place(Left, 0);
        var number = Kit.Hollow(body, Radius.Button).Place(Left + 152, 16, Width - 152, 100).Object;
        Kit.Label(number, new LocaleKey("profile_txt_number")).Beside().Place(20, 14, 190, 28);
        view._playerIdText = Kit.Text(number, TextStyle.Strong with { Size = 18 }).Beside().Place(20, 46, 196, 36);
        view._copyIdButton = Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 60).At(1, .5f, -12, 0);

        SceneObject AddPage(float left, float top, float width, float height)
        {
            var page = body.AddRect("Page");
            page.Rect.Place(left, top, width, height);
            return page;
        }
        // Each tab owns a left and a right page, and both pairs lie in the same places, so only
        // one pair may be active.
        SceneObject[] profile = [AddPage(0, 0, 860, 752), AddPage(Left, 252, Width, 300)],
            games = [AddPage(0, 0, 860, 752), AddPage(Left, 252, Width, 300)];
        view.Profile = ProfileTabView.Add(profile[0], profile[1]);
        view.RecentGames = RecentGamesTabView.Add(games[0], games[1]);
        var tabs = Kit.Tabs(body, Locales.GameUI.ViralityPublicProfileTabProfile, Locales.GameUI.ViralityPublicProfileTabRecentGames)
            .Place(Left, 156, Width, 72);
        void Turn(int tab)
        {
            foreach (var page in profile)
                page.Active = tab == 0;
            foreach (var page in games)
                page.Active = tab == 1;
        }
        tabs.Changed.Keep(Turn);
        // Sets the first state by hand, as all four pages have just been added and no tab has been
        // changed yet.
        Turn(0);
        view.AddAnswers(body);
    }

    /// <summary>A letter for friends, or why he can't become one; below it what to do about him.</summary>
    void AddAnswers(SceneObject body)
    {
        _letterLine = body.AddRect("Letter");
        _letterLine.Rect.Place(Left, LineTop, Width, LineHeight);
        _letter = Kit.Field(_letterLine, new LocaleKey("profile_txt_letter_hint")).Fill(0, 0, 84, 0);
        _letter.MaxLength = 500;
        _letter.Object.Add<RtlInputFixer>();
        _sendButton = Kit.IconButton(_letterLine, Glaze.Sun, Symbol.PaperPlaneTiltFill, 64)
            .At(1, .5f)
            .Hinted(static () => Localization.GetTranslation("report_btn_text"));
        _sendButton.Object.Name = "report_btn_text";
        _letterLine.Active = false;
        // Shares its place with the letter. They don't meet, because UpdateButtons gives no reason
        // for a friend and SetFriend shows the letter only for one.
        _reason = Kit.Text(body, TextStyle.Small with { Wraps = true }).Aligned(Alignment.Center).Place(Left, LineTop, Width, LineHeight);

        var answers = body.AddRect("Answers");
        var row = answers.Add<RowLayout>().Place(Left, AnswersTop, Width, AnswersHeight);
        (row.Spacing, row.Alignment) = (Space.Tight, Alignment.Right);
        // This and the next button take turns in the row: SetFriend activates one at most.
        _addFriendButton = Kit.Button(answers, Glaze.Sun, Locales.GameUI.ProfileBtnAddToFriendlist).Sized(264, 88);
        _deleteFriendButton = Kit.Button(answers, Glaze.Shell, Locales.GameUI.ProfileBtnRemoveFromFriendlist).Sized(264, 88);
        // The hint is a function, so it reads the key that SetMuted last stored as the button's
        // name. The block button works alike through SetBlocked.
        _muteButton = Kit.IconButton(answers, Glaze.Shell, Symbol.ChatSlashFill, 80).Hinted(() => Localization.GetTranslation(MuteWords));
        _blockButton = Kit.IconButton(answers, Glaze.Shell, Symbol.ProhibitBold, 80).Hinted(() => Localization.GetTranslation(BlockWords));
    }
}
