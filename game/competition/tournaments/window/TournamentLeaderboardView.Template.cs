/*
 * Builds the scene of the tournament window and keeps the parts that change later in the view's
 * fields and properties, which are null until Build has run. The cup panel stands at the top left,
 * prizes and steps below it, the row of buttons at the bottom and the table on the right. Panels
 * have fixed places, while lines and buttons are arranged by layouts. Nothing here asks for data:
 * the controller calls Follow on the parts and the view's Show methods to fill them.
 */
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

partial class TournamentLeaderboardView
{
    /// <summary>
    /// Width is shared by the cup and the row of buttons. The two panels between them add up to it
    /// as well: 628 + 24 + 628 = 1280. From 28 it reaches 1308, which leaves 24 before the table at
    /// 1332.
    /// </summary>
    const float Width = 1280,
        PlacesSize = 138,
        PlayHeight = 134,
        /// <summary>Where the picture of a tile ends that has something to tell between it and its name.</summary>
        LowArt = .42f;

    [Template(WindowNames.UITournamentView)]
    static void Build(SceneObject root)
    {
        var view = root.Add<TournamentLeaderboardView>().Center();
        root.Add<Entrance>();
        view.AddCup();
        view.AddPrizes(Kit.Panel(root).Place(28, 606, 628, 290).Object);
        view.AddSteps(Kit.Panel(root).Place(680, 606, 628, 290).Object);
        view.AddWays();
        view.AddTable(Kit.Panel(root).Place(1332, 136, 560, 916).Object);
    }

    void AddCup()
    {
        var cup = Kit.Surface(Object, new TileLook(Glaze.Coral, Radius.Window, Edge.Large, Gloss: false, Ornament: .1f))
            .Place(28, 136, Width, 446)
            .Object;
        var sign = AddHarbour(cup);
        var title = Kit.Text(cup, TextStyle.Hero with { Wraps = true }).On(Glaze.Coral).Aligned(Alignment.Left).Place(44, 24, 490, 124);
        // One line, if it can still be read.
        (title.LineSpacing, title.Unbroken) = (.9f, .7f);
        var lines = cup.AddRect("Lines");
        lines.Rect.Place(44, 162, 490, 240);
        var column = lines.Add<ColumnLayout>();
        (column.Alignment, column.Spacing) = (Alignment.UpperLeft, 14);
        var timer = TimerView.OnWater(lines, Locales.GameUI.EventsTxtCountdownToend).Sized(0, 64);
        var over = AddLine(lines, Symbol.TimerFill, out var words);
        words.Say(Locales.GameUI.EventsTxtCountdownEnd);
        var tickets = AddLine(lines, Symbol.TicketFill, out var count);
        var free = TimerView.OnWater(lines, Locales.GameUI.EventsTxtFreeTicket).Sized(0, 64);
        var twice = Kit.Surface(lines, new PlateLook(Glaze.Iris.Base, 100, Shadow: Shadow.Pill)).Sized(0, 64).Object;
        Dress(twice);
        Kit.Art(twice, Emoji.Trophy, 52).Shadow = null;
        var hours = Kit.Text(twice, TextStyle.Name).Toned(SKColors.White);
        // Shows nothing until the controller calls Follow. HasBanner stays false, so the picture
        // on the trophy is the tournament's sign. ShowCups gets 2 while cups count double and 1
        // otherwise, so steps of 10, 6 and 4 cups turn into 20, 12 and 8.
        Data = new TournamentDataView
        {
            Title = title,
            Sign = sign,
            Timer = timer,
            Complete = over,
            DoubleCups = twice,
            DoubleHours = hours,
            ShowCups = (tournament, times) => ShowSteps([.. tournament.Data.Cups.Select(cups => cups * times)]),
            ShowTickets = (tournament, number, clock) =>
            {
                // At least one of the two lines is always seen. With 0 tickets and a next one due,
                // only the countdown shows; with 0 and none due, the count says 0. With 3 tickets
                // the count shows, and the countdown joins it only if the tournament also gives
                // tickets to those who have some.
                bool getsOne = (number == 0 || !tournament.ZeroTicketsOnly) && tournament.NextTicket != null;
                (tickets.Active, free.Object.Active) = (number > 0 || !getsOne, getsOne);
                count.Say(Locales.GameUI.EventsTxtTickets(Formatter.FormatInt(number)));
                if (getsOne)
                    free.Run(clock, tournament.NextTicket!.Value);
            },
        };
        cup.Add(Data);
        _info = Kit.IconButton(cup, Glaze.Shell, Symbol.InfoFill, 76).At(1, 0, -36, 36);
    }

    static SceneObject AddLine(SceneObject lines, Picture sign, out Text words)
    {
        var line = Plates.Add(lines).Sized(0, 64).Object;
        Dress(line);
        Kit.Icon(line, sign, 36, SKColors.White);
        words = Kit.Text(line, TextStyle.Name).Toned(SKColors.White);
        return line;
    }

    /// <summary>As long as its words.</summary>
    static void Dress(SceneObject line)
    {
        var row = line.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding, row.FollowsReading) = (Alignment.Left, Space.Normal, new Padding(20, 0, 26, 0), true);
        // Only the width is fitted. The height stays at the 64 set by the callers, which pass 0 as
        // the width.
        line.Add<SizeFitter>().FitsWidth = true;
    }

    /// <summary>The cup on its pier, and who races for it; in their place, when it's asked for, what it's about.</summary>
    Art AddHarbour(SceneObject cup)
    {
        Kit.Surface(cup, new PlateLook(SKColors.White, Radius.Panel, Shadow: Shadow.Pill)).Place(560, 20, 700, 398);
        var frame = cup.AddRect("Harbour");
        frame.Rect.Place(565, 25, 690, 388);
        // The frame lies 5 inside the white plate on each side, 690 by 388 within 700 by 398. With
        // a radius smaller by 5 the border keeps its width round the corners.
        frame.Add<RectClip>().Radius = Radius.Panel - 5;
        // Reaches beyond the frame on all sides; the clip cuts off what is too much.
        Kit.Surface(frame, new SeaLook()).Fill(-300, -100, -300, -100);
        _harbour = frame.AddRect("Cup");
        _harbour.Rect.Fill();
        Kit.Surface(_harbour, new GlowLook(SKColors.White.Faint(.8f))).At(.5f, .5f, 0, -20, 620, 620);
        Kit.Surface(_harbour, new PierLook()).At(.5f, 0, 0, 214, 360, 180);
        Kit.Art(_harbour, Emoji.Sailboat, 130).Place(34, 120);
        Kit.Art(_harbour, Emoji.Sailboat, 170).Place(500, 196);
        Kit.Art(_harbour, Emoji.Trophy, 306).At(.5f, 0, 0, 6);
        var sign = Kit.Art(_harbour, default, 110).At(.5f, 0, 0, 50);
        _about = frame.AddRect("About");
        _about.Rect.Fill();
        Kit.Surface(_about, new PlateLook(Ink.Dark.Faint(.72f), Radius.Button)).Fill(16, 16, 16, 16).TakesHits = false;
        _description = Kit.Text(_about, TextStyle.Name with { Wraps = true }).Toned(Glaze.Sun.Light).Aligned(Alignment.Center);
        _description.Fill(100, 32, 100, 268);
        _rules = Kit.Text(_about, TextStyle.Strong with { Wraps = true }).Toned(SKColors.White).Aligned(Alignment.Center);
        _rules.Fill(48, 136, 48, 36);
        // ToggleDescription sets both parts from this state alone, so it has to start hidden while
        // the harbour is seen.
        _about.Active = false;
        return sign;
    }

    void AddPrizes(SceneObject panel)
    {
        Kit.Heading(panel, Locales.GameUI.EventsTxtAwardHeader).Beside().Place(32, 18, 330, 48);
        _place = Kit.Text(panel, TextStyle.Small).Aligned(Alignment.Right).Beside().At(1, 0, -32, 26, 220, 32);
        // Empty until ShowPlace fills it, first with the prizes of place 1.
        _prizes = Kit.PrizeRow(panel).Place(24, 82, 580, 180);
    }

    /// <summary>What a match brings: stairs that lead up to the first place.</summary>
    void AddSteps(SceneObject panel)
    {
        const float StepWidth = 134;
        Kit.Heading(panel, Locales.GameCommon.ResultTxtTableCups).Beside().Place(32, 18, 330, 48);
        Picture[] medals = [Emoji.StPlaceMedal1, Emoji.NdPlaceMedal2, Emoji.RdPlaceMedal3];
        for (int i = 0; i < _steps.Length; i++)
        {
            // The first place stands rightmost and highest, and each further one moves left and is
            // 30 lower: 156, 126, 96. A bigger room adds steps, so check that they still fit the
            // panel.
            float height = 156 - i * 30;
            var step = Kit.Surface(panel, new TileLook(i == 0 ? Glaze.Sun : Glaze.Shell, Radius.Field, Edge.Button, Gloss: false))
                .At(1, 1, -30 - i * (StepWidth + Space.Tight), -28, StepWidth, height)
                .Object;
            // Places beyond the medals show their number instead, so the fourth step reads 4.
            if (i < medals.Length)
                Kit.Art(step, medals[i], 64).At(.5f, 0, 0, -60);
            else
                Kit.Heading(step, $"{i + 1}").Toned(Ink.Soft).Aligned(Alignment.Center).At(.5f, 0, 0, -52, 64, 48);
            var row = step.AddRect("Cups");
            row.Rect.Fill(0, 0, 0, Edge.Button);
            (row.Add<RowLayout>().Alignment, row.Get<RowLayout>()!.Spacing) = (Alignment.Center, Space.Tight);
            Kit.Art(row, Emoji.Trophy, 40).Shadow = null;
            // Index 0 is the first place, in the same order as the tournament's cups. ShowSteps
            // pairs the two by index and ignores what either has too many of.
            _steps[i] = Kit.Heading(row).Toned(i == 0 ? Glaze.Sun.Text : Ink.Dark);
        }
    }

    /// <summary>To tickets, wheel and pass, and what is offered now; the rest of the row plays.</summary>
    void AddWays()
    {
        var ways = Object.AddRect("Ways");
        ways.Rect.Place(28, 918, Width, PlayHeight);
        var row = ways.Add<RowLayout>();
        row.Spacing = 16;
        TileButton Add(Picture art, Phrase name) => Kit.ArtButton(ways, art, name).Sized(PlacesSize, PlayHeight);

        Exchange = Add(Emoji.AdmissionTickets, Locales.GameUI.ExchangeBtnChange);
        Roulette = Add(Wheels.Tournament, Locales.GameUI.TournamentRouletteTxtButton);
        // ShowWait looks for the first timer under the face, hidden ones included, and fails if
        // there is none. Whatever button is passed to it needs one from the start.
        foreach (var way in (TileButton[])[Exchange, Roulette])
        {
            var timer = TimerView.Bare(way.Face).At(.5f, 0, 0, 67, 0, 36);
            (timer.IsShort, timer.Object.Active) = (true, false);
        }
        InvestorPass = Add(Emoji.TopHat, Locales.GameUI.MainmenuBtnInvestorPass);
        // Lets the picture end higher, which makes room for the progress bar above the name, as
        // LowArt does for the timers.
        InvestorPass.Face.GetAllInChildren<Art>(alsoHidden: true).First().Rect.AnchorMin = new(.18f, .46f);
        _cups = Kit.Progress(InvestorPass.Face, Glaze.Iris).At(.5f, 0, 0, 68, 116, 28);
        Offer = OfferButtonView.AddTile(ways, PlacesSize, PlayHeight);

        Play = Kit.Button<LootboxConsumeButton>(ways, Glaze.Sun, Locales.GameUI.CreateroomBtnCreateMatchmaking, Symbol.PlayFill);
        // Only Play stretches. Beside four tiles of 138 and four gaps of 16 it gets 1280 - 552 -
        // 64 = 664.
        var room = Play.Object.Add<LayoutElement>();
        (room.PreferredWidth, room.PreferredHeight, room.FlexibleWidth) = (400, PlayHeight, 1);
        // Beside its words, as in lobbies.
        Play.Price.Object.SetParent(Play.Face, keepWorldPlace: false);
    }

    void AddTable(SceneObject panel)
    {
        Kit.Heading(panel, Locales.GameUI.EventsTxtLeaderboardHeader).Place(30, 20, 500, 48);
        // Starts without players; the controller's RequestPlayers switches it between loading, the
        // board and failure.
        Table = LeaderboardTable.Add<TournamentPlayer>(
            Kit.Hollow(panel, Radius.Button).Place(20, 84, 520, 804).Object,
            Locales.GameUI.EventsTxtNoPlayers
        );
    }
}
