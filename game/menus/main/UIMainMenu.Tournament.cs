using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

// The week's tournament among the games: its name, how long it lasts, and the player's tickets.
partial class UIMainMenu
{
    public TournamentDataView Tournament { get; private set; } = null!;

    void AddTournament(SceneObject games)
    {
        var tile = AddMode(games, Glaze.Coral, Emoji.Ship, (LocaleKey)"tournament_txt_header", default).Sized(GamesWidth, 196);
        Add(EventSource.WndMainMenuTournamentBtn, tile);
        var over = Kit.Text(tile.Face, TextStyle.Strong, Locales.GameUI.EventsTxtCountdownEnd).On(Glaze.Coral).Place(24, 62, 540, 36);
        var timer = TimerView.Bare(tile.Face, Locales.GameUI.EventsTxtCountdownToend, Glaze.Coral).Place(22, 62, 0, 38);
        var tickets = Kit.Surface(tile.Face, new PlateLook(Ink.Dark.Faint(.34f), 100)).Place(18, 112, 400, 64).Object;
        Kit.Art(tickets, Emoji.AdmissionTickets, 46).At(0, .5f, 18, 0).Shadow = null;
        var count = Kit.Text(tickets, TextStyle.Name).Toned(SKColors.White).Aligned(Alignment.Center).Place(68, 0, 46, 64);
        var words = Kit.Label(tickets).Toned(SKColors.White).Fill(120, 0, 70, 0);
        Add(EventSource.OpenExchangeWindow, Kit.IconButton(tickets, Glaze.Shell, Symbol.PlusBold, 54)).At(1, .5f, -6, -1);
        tickets.Active = timer.Object.Active = over.Object.Active = false;
        Tournament = new TournamentDataView
        {
            Title = tile.Face.GetAllInChildren<Text>(alsoHidden: true).First(),
            Sign = tile.Face.GetAllInChildren<Art>(alsoHidden: true).First().At(1, 1, -20, -6, 136, 136),
            Timer = timer,
            Complete = over.Object,
            DoubleCups = Kit.Sticker(tile.Object, "×2").Object,
            ShowTickets = (tournament, number, _) =>
            {
                tickets.Active = true;
                bool isFull = number > 0 && tournament.ZeroTicketsOnly;
                string has = Formatter.FormatInt(number);
                count.Content = isFull ? "" : has;
                words
                    .Fill(isFull ? 78 : 120, 0, 70, 0)
                    .Say(isFull ? Locales.GameUI.EventsTxtTickets(has) : Locales.GameUI.EventsTxtTicketsProgress(tournament.TicketsPeriod));
            },
        };
        Tournament.DoubleCups.Active = false;
        tile.Object.Add(Tournament);
    }
}
