/*
 * Makes the tournament's tile from the same pieces as the other modes and gives its parts to a
 * TournamentDataView, which the controller then lets follow the live data. The timer, the closing
 * words and the tickets start hidden. ShowTickets is called back with the player's number of
 * tickets and arranges the lower plate by it.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

// The week's tournament among the games: its name, how long it lasts, and the player's tickets.
partial class UIMainMenu
{
    const float BannerWidth = 156;

    public TournamentDataView Tournament { get; private set; } = null!;

    void AddTournament(SceneObject games)
    {
        // The line under the name stays empty, since the timer or the closing words take its
        // place.
        var tile = AddMode(games, Glaze.Coral, Emoji.Ship, (LocaleKey)"tournament_txt_header", default).Sized(GamesWidth, 196);
        Add(EventSource.WndMainMenuTournamentBtn, tile);
        // The right margin is 156 + 32 = 188; the banner, set 12 in, takes 168 of it.
        var title = tile.Face.GetAllInChildren<Text>(alsoHidden: true).First().Fill(24, 18, BannerWidth + 32, 0);
        title.Smallest = .6f;
        var over = Kit.Text(tile.Face, TextStyle.Strong, Locales.GameUI.EventsTxtCountdownEnd).On(Glaze.Coral).Place(24, 62, 384, 36);
        over.Smallest = .75f;
        // Lies on the same spot as the closing words, so only one of the two should be visible at
        // a time.
        var timer = TimerView.Bare(tile.Face, Locales.GameUI.EventsTxtCountdownToend, Glaze.Coral).Place(22, 62, 0, 38);
        var tickets = Kit.Surface(tile.Face, new PlateLook(Ink.Dark.Faint(.34f), 100)).Place(14, 110, 404, 66).Object;
        Kit.Art(tickets, Emoji.AdmissionTickets, 42).At(0, .5f, 16, 0).Shadow = null;
        var count = Kit.Text(tickets, TextStyle.Name).Toned(SKColors.White).Aligned(Alignment.Center).Place(60, 0, 44, 66);
        var words = Kit.Text(tickets, TextStyle.Label with { Wraps = true })
            .Toned(SKColors.White)
            .Aligned(Alignment.Left)
            .Fill(108, 2, 66, 2);
        (count.Smallest, words.Smallest) = (.6f, .9f);
        var exchange = Add(EventSource.OpenExchangeWindow, Kit.IconButton(tickets, Glaze.Shell, Symbol.PlusBold, 54)).At(1, .5f, -6, -1);
        tickets.Active = timer.Object.Active = over.Object.Active = false;
        Tournament = new TournamentDataView
        {
            Title = title,
            Sign = tile.Face.GetAllInChildren<Art>(alsoHidden: true).First().At(1, 0, -12, -14, BannerWidth, BannerWidth * 1.25f),
            HasBanner = true,
            Timer = timer,
            Complete = over.Object,
            DoubleCups = Kit.Sticker(tile.Object, "×2", glaze: Glaze.Iris).At(1, 1, -8, -16).Object,
            ShowTickets = (tournament, number, _) =>
            {
                tickets.Active = true;
                exchange.Object.Active = tournament.ProgressStatus == TournamentStatus.Active;
                string has = Formatter.FormatInt(number);
                // After the last one of the week nothing more is promised, nor to who has one where only those without get more.
                bool getsMore = tournament.NextTicket != null && (number == 0 || !tournament.ZeroTicketsOnly);
                // With one ticket and ZeroTicketsOnly set, getsMore is false: the count is
                // emptied, the words move left from 108 to 72 and name the number themselves. With
                // none, and a next ticket to come, the count shows 0 and the words tell of the
                // period.
                count.Content = getsMore ? has : "";
                words
                    .Fill(getsMore ? 108 : 72, 2, 66, 2)
                    .Say(
                        !getsMore ? Locales.GameUI.EventsTxtTickets(has)
                        : tournament.ZeroTicketsOnly ? Locales.GameUI.EventsTxtSpecialTicketsProgress(tournament.TicketsPeriod)
                        : Locales.GameUI.EventsTxtTicketsProgress(tournament.TicketsPeriod)
                    );
            },
        };
        Tournament.DoubleCups.Active = false;
        tile.Object.Add(Tournament);
    }
}
