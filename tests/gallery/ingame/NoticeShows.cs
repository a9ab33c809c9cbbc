/*
 * Shows what appears over a running match for a moment (notices, the first player, effects and
 * cards) and the result window at its end. Open puts a view from a named template over the HUD,
 * and most showcases go through it. Cards that are drawn take their own way in ShowCard, because
 * their template is named by the card's data. End makes up four result lines from a few switches
 * and fills the individual or the team window with them.
 */
using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What comes over the board for a moment, and the end of a match.</summary>
static class NoticeShows
{
    /// <summary>
    /// The view is shown before it is returned, so callers fill in a view that is already open. The
    /// template must hold a component of type T.
    /// </summary>
    static T Open<T>(SceneObject root, string template)
        where T : BaseView
    {
        HudShows.Open(root);
        var view = root.World.Templates.Get(template)!.Instantiate<T>(root);
        view.Show();
        return view;
    }

    /// <summary>
    /// Open has already called the Show without arguments; this second one brings the words. `args`
    /// fill the places in the localized text, such as the player's name.
    /// </summary>
    static void Tell(SceneObject root, LocaleKey words, FeedbackType type, string art, params object?[] args) =>
        Open<UITextFeedback>(root, WindowNames.UITextFeedback).Show(Localization.GetRxLocale(words, args)!, new FeedbackData(type, art));

    [Showcase("ingame-notice-good")]
    static void Good(SceneObject root) => Tell(root, "feedback_txt_monopoly", FeedbackType.Positive, "crown", "Marina");

    [Showcase("ingame-notice-bad")]
    static void Bad(SceneObject root) =>
        Tell(root, "feedback_txt_monopoly_triple_m", FeedbackType.Negative, "warning", "Professor Bartholomew van der Something");

    [Showcase("ingame-notice-plain")]
    static void Plain(SceneObject root) => Tell(root, "tournament_txt_reached_max_multiplier", FeedbackType.Neutral, "trophy");

    [Showcase("ingame-first")]
    static void First(SceneObject root)
    {
        var view = Open<UIFirstPlayerSelect>(root, WindowNames.UIFirstPlayerSelect);
        view.SetPlayer(PlayerColor.Yellow);
        view.Avatar.Figure = Emoji.TigerFace;
        view.SetPlayerName("Professor Bartholomew");
    }

    [Showcase("ingame-start-effect")]
    static void StartEffect(SceneObject root) =>
        Open<UIStartCellRollEffect>(root, WindowNames.UIStartCellRollEffect)
            .Show(new("hammer", "effect_upgrade_chosen_city_title_fantasy", "effect_upgrade_chosen_city_description_fantasy"));

    /// <summary>
    /// The catalog is asked by type and deck together, and the card keeps the same deck. Both must
    /// agree, or the card would carry the picture and text of another deck.
    /// </summary>
    static CardData Card(SceneObject root, CardType type, CardDeckType deck) =>
        new(type, 1, root.World.Assets.Load<CardsCatalog>("match/CardsCatalog")!.GetViewData(type, deck), deck);

    /// <summary>
    /// Does not use Open, since the template name is known only once the card's data is loaded, and
    /// the view is opened by its own ShowCard. The same two values, 3 and "50 000", are passed for
    /// the description of whichever card is drawn.
    /// </summary>
    static UICardView ShowCard(SceneObject root, CardType type, CardDeckType deck)
    {
        HudShows.Open(root);
        var card = Card(root, type, deck);
        var view = root.World.Templates.Get(card.ViewData.CardsViewPrefabName!)!.Instantiate<UICardView>(root);
        view.ShowCard(card, Localization.GetRxLocale(card.ViewData.CardDescriptionLocaleKey, 3, "50 000"), Glaze.Leaf);
        return view;
    }

    [Showcase("ingame-card", At = [.2, .36, 1])]
    static void Draw(SceneObject root)
    {
        var view = ShowCard(root, CardType.ElectricityOutage, CardDeckType.Classic);
        view.SwapGadget.SetPrice(10);
        view.Widgets[0].SetValueByRxLocale(Localization.GetRxLocale("table_txt_bonus_left", 2)!);
        view.Widgets[1].SetValueByText("340");
    }

    /// <summary>In a match without boosters.</summary>
    [Showcase("ingame-card-alone", At = [1])]
    static void DrawAlone(SceneObject root)
    {
        var view = ShowCard(root, CardType.HappyBirthday, CardDeckType.Classic);
        view.SwapGadget.ShowGadget(false);
        foreach (var widget in view.Widgets)
            widget.SetVisible(false);
    }

    [Showcase("ingame-card-fantasy", At = [1])]
    static void Fantasy(SceneObject root) => ShowCard(root, CardType.DiscountCoupon, CardDeckType.Fantasy).HideButtons();

    [Showcase("ingame-card-wonderland", At = [1])]
    static void Wonderland(SceneObject root) => ShowCard(root, CardType.RabbitHole, CardDeckType.Wonderland).HideButtons();

    [Showcase("ingame-card-applied", At = [1.4])]
    static void Applied(SceneObject root) =>
        Open<UIApplyCardView>(root, WindowNames.UIApplyCardView)
            .Play(Card(root, CardType.BlackMark, CardDeckType.Classic).ViewData, "Marina: Black mark", Glaze.Coral, 3, () => { });

    /// <summary>
    /// `isWin` does not change who wins: the first line is the winner in each case, and the switch
    /// decides which line belongs to the viewer, the first or the fourth. The fourth has no wealth
    /// and so counts as bankrupt, which means that a viewer who loses is also the ruined one.
    /// `type` is the way the winner won.
    /// </summary>
    static void End(SceneObject root, bool isWin, bool isTeam, bool isPublic, WinType type, bool haveLeft = false, bool isCounted = true)
    {
        (string Name, string Character, PlayerColor Color, uint Wealth)[] players =
        [
            ("Marina", "panda", PlayerColor.Blue, 12_450_000),
            (
                isTeam ? "Captain Kiko" : "Professor Bartholomew van der Something",
                "frog",
                isTeam ? PlayerColor.Blue2 : PlayerColor.Green,
                1_180_500
            ),
            ("Old Tobias", "bear", PlayerColor.Red, 864_000),
            ("Sunniva", "tiger-face", isTeam ? PlayerColor.Red2 : PlayerColor.Yellow, 0),
        ];
        // In a team match i / 2 gives teams 0, 0, 1, 1, and the first two lines share the win
        // type; otherwise each player is his own team and only the first line has one. `haveLeft`
        // marks the second and third as disconnected. The winner's 75 000 equals three losses of
        // 25 000.
        var lines = players.Select(
            (player, i) =>
                new Winner
                {
                    NickName = player.Name,
                    PlayfabId = player.Name,
                    CharacterId = player.Character,
                    PlayerColor = player.Color,
                    Wealth = player.Wealth,
                    IsBankrupt = player.Wealth == 0,
                    IsBot = i > 1,
                    Disconnected = haveLeft && i is (1 or 2),
                    TeamId = isTeam ? i / 2 : i,
                    WinType = i == 0 || isTeam && i == 1 ? type : WinType.None,
                    IsMine = i == (isWin ? 0 : 3),
                    Award_type = AwardType.Chips,
                    Award_count = i == 0 ? 75_000 : -25_000,
                    IsUncounted = !isCounted,
                }
        );
        // A win as the last one counts as time running out only if nobody has left. So Lose sets
        // the flag, while Left and Deserted, with the same win type, do not.
        var data = new ResultWindowData([.. lines], isTeam, isPublic, null) { IsTimeOver = type == WinType.Last && !haveLeft };
        var view = Open<UIResultWindow>(root, isTeam ? WindowNames.UIResultTeamWindow : WindowNames.UIResultWindow);
        view.SetWinState(data.IsMyWin, data.Winners[0].PlayerColor);
        // The table leaves pictures to the caller: the first action finds the avatar by the line's
        // character id, and the second does nothing here.
        view.SetTable(data, new ResultActions((avatar, line) => avatar.Figure = Picture.Named(line.CharacterId!), (_, _) => { }));
        // Only lines with a win type get a figure, which makes one for a single winner and two for
        // a team.
        view.SetCharacters([.. data.Winners.Where(line => line.WinType != WinType.None).Select(Celebrate)]);

        ICharacterView Celebrate(Winner line)
        {
            // The template is added only when the world lacks it, so a character already
            // registered is not added again. It must be registered under the character id, because
            // the next lookup uses that name and does not allow for null.
            if (root.World.Templates.Get(line.CharacterId!) == null)
                Pawns.Add(root.World, line.CharacterId!, line.CharacterId!);
            var pawn = root.World.Templates.Get(line.CharacterId!)!.Instantiate(root.World).Get<ICharacterView>()!;
            pawn.Setup(line.PlayerColor, isUi: true);
            pawn.LoopVictoryAnimation();
            return pawn;
        }
    }

    [Showcase("ingame-result-win", At = [1])]
    static void Win(SceneObject root) => End(root, isWin: true, isTeam: false, isPublic: false, WinType.Resort);

    /// <summary>
    /// The viewer is the fourth line, which is bankrupt, and since nobody has left the window also
    /// reports that time is over.
    /// </summary>
    [Showcase("ingame-result-lose", At = [1])]
    static void Lose(SceneObject root) => End(root, isWin: false, isTeam: false, isPublic: true, WinType.Last);

    /// <summary>Two have left, and one was ruined.</summary>
    [Showcase("ingame-result-left", At = [1])]
    static void Left(SceneObject root) => End(root, isWin: true, isTeam: false, isPublic: true, WinType.Last, haveLeft: true);

    /// <summary>Too early for it to count.</summary>
    [Showcase("ingame-result-deserted", At = [1])]
    static void Deserted(SceneObject root) =>
        End(root, isWin: true, isTeam: true, isPublic: true, WinType.Last, haveLeft: true, isCounted: false);

    [Showcase("ingame-result-team", At = [1])]
    static void Team(SceneObject root) => End(root, isWin: true, isTeam: true, isPublic: true, WinType.Tripple);
}
