/*
 * Shows one match as a row of a scrolling list in a profile. Build lays the row out once and keeps
 * its parts in fields; UpdateScrollObject fills them from a RecentGame. It can be called again for
 * another game, so every time it sets or hides each changing part. Result and reward come from
 * RecentGameExtensions, and a press on the info button hands the result to OnInfoButtonClick.
 */
using Mercavia.Engine;
using Mercavia.Services;
using SkiaSharp;

namespace Mercavia;

/// <summary>A match in a profile: how it ended is seen from afar, then what it brought, and when it was.</summary>
public sealed class RecentGameRecordView : DynamicScrollObject<RecentGame>
{
    /// <summary>
    /// 844 is the list's 860 less its padding of 8 on both sides. The reward's icon starts at 290
    /// and its text at 350; that ends at 482, 10 before the start time.
    /// </summary>
    public const float Width = 844,
        RewardColumn = 290,
        StartColumn = 492,
        EndColumn = 648;

    const float Height = 83;

    Surface _statusImage = null!;
    Icon _statusSign = null!;
    Art _rewardIcon = null!;
    Text _statusText = null!,
        _rewardText = null!,
        _startTimeText = null!,
        _endTimeText = null!;
    TileButton _infoButton = null!;

    /// <summary>Shows the result of a match.</summary>
    public Action<ResultWindowData>? OnInfoButtonClick { get; set; }

    public override void UpdateScrollObject(RecentGame game, int index)
    {
        // A status outside these three, null included, counts as unfinished.
        var (glaze, sign, words) = game.GameStatus switch
        {
            "win" => (Glaze.Leaf, Symbol.TrophyFill, Locales.GameUI.ViralityPublicStatusWin),
            "lose" => (Glaze.Coral, Symbol.XBold, Locales.GameUI.ViralityPublicStatusLose),
            "leaved" => (Glaze.Slate, Symbol.SignOutBold, Locales.GameUI.ViralityPublicStatusLeaved),
            _ => (Glaze.Sea, Symbol.HourglassMediumFill, (Phrase)Locales.GameUI.ViralityPublicStatusUnfinished),
        };
        _statusImage.Look = new TileLook(glaze, Radius.Field, Edge.Small, Gloss: false, Shadow: false);
        (_statusSign.Picture, _statusSign.Tone) = (sign, glaze.Text);
        _statusText.Say(words);
        _statusText.Color = game.GameStatus == "win" ? Glaze.Leaf.Edge : Ink.Dark;

        // Comes before the reward, since a tournament without Cups takes it from the player's own
        // line in the result.
        var result = game.FindResult();
        var reward = game.FindReward(result);
        (_rewardIcon.Object.Active, _rewardText.Object.Active) = (reward != null, reward != null);
        // Matches only a reward that isn't null. A lost bet of 500 comes as -500 and is written in
        // the soft colour, as is 0.
        if (reward is var (coin, amount))
        {
            _rewardIcon.Picture = coin;
            _rewardText.Content = Formatter.FormatChange(amount);
            _rewardText.Color = amount > 0 ? Ink.Dark : Ink.Soft;
        }
        _startTimeText.Content = Write(game.GameStartTime, withDay: true);
        _endTimeText.Content = game.GameFinishTime is { } end ? Write(end, withDay: false) : "";
        // The pattern takes in both words, so a result is needed for either. That's why the
        // handler below can take it as not null.
        _infoButton.Object.Active = result != null && game.GameStatus is "win" or "lose";
        _infoButton.Clicked.Set(() => OnInfoButtonClick?.Invoke(result!));
    }

    /// <summary>By the clock of this machine; with the day where it isn't this one.</summary>
    string Write(long time, bool withDay)
    {
        var moment = DateTimeOffset.FromUnixTimeMilliseconds(time).LocalDateTime;
        // Both dates are local ones, so the day changes at this machine's midnight and not at that
        // of UTC.
        bool isToday = moment.Date == World.Time.GetLocalNow().Date;
        return withDay && !isToday ? Formatter.FormatMoment(moment) : Formatter.FormatTime(moment);
    }

    public static RecentGameRecordView Build(SceneObject root)
    {
        root.Rect.Size = new(Width, Height);
        root.Add<Surface>().Look = new PlateLook(SKColors.White);
        var view = root.Add<RecentGameRecordView>();
        view._statusImage = Kit.Surface(root, null!).At(0, .5f, 12, 0, 60, 60);
        view._statusSign = Kit.Icon(view._statusImage.Object, default, 34).At(.5f, .5f, 0, -2);
        view._statusText = Kit.Text(root, TextStyle.Name).Beside().Place(86, 0, 196, Height);
        view._rewardIcon = Kit.Art(root, default, 50).At(0, .5f, RewardColumn, 0);
        view._rewardIcon.Shadow = null;
        view._rewardText = Kit.Text(root, TextStyle.Name).Beside().Place(RewardColumn + 60, 0, 132, Height);
        view._startTimeText = Kit.Text(root, TextStyle.Strong).Toned(Ink.Text).Beside().Place(StartColumn, 0, 140, Height);
        view._endTimeText = Kit.Text(root, TextStyle.Strong).Toned(Ink.Text).Beside().Place(EndColumn, 0, 80, Height);
        view._infoButton = Kit.IconButton(root, Glaze.Shell, Symbol.InfoFill, 64).At(1, .5f, -10, 0);
        return view;
    }
}
