/*
 * Draws one player's row for the result table, placing everything by hand from the row's two
 * edges. Build lays place, avatar, sign and name from the left, and wealth, award and report
 * button from the right, where ResultColumns says each column ends; AddReward draws the award.
 * Rows and head must get the same ResultColumns, since nothing else lines their figures up.
 */
using System.Globalization;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A player's line in the table of a result. The winner's is in his colour.</summary>
static class ResultScreenPlayerView
{
    /// <summary>Of a line within the list.</summary>
    public const float Height = 88,
        TeamHeight = 70,
        WinnerHeight = 110;

    public static SceneObject Build(SceneObject rows, Winner line, int place, float height, ResultActions actions, ResultColumns columns)
    {
        var glaze = line.PlayerColor.Glaze();
        bool isWinner = line.WinType != WinType.None;
        var row = Kit.Surface(
                rows,
                isWinner
                    ? new TileLook(glaze, Radius.Button, Edge.Small, Gloss: false, Shadow: false, Ornament: .1f)
                    : new PlateLook(SKColors.White, Radius.Field)
            )
            .Sized(0, height)
            .Object;
        // The edge of a tile is no room for words.
        float foot = isWinner ? Edge.Small : 0;
        // Only a row higher than 88 gets the heading style, as a solo winner's does with 110.
        // Winners in a team, at 70, have the coloured tile but the smaller style.
        var style = height > Height ? TextStyle.Heading : TextStyle.Name;
        Text Write(Text text)
        {
            if (isWinner)
                text.On(glaze);
            return text;
        }

        Write(Kit.Text(row, TextStyle.Heading, place.ToString(CultureInfo.InvariantCulture)))
            .Toned(isWinner ? glaze.Text : Ink.Soft)
            .Aligned(Alignment.Center)
            .At(0, .5f, 8, -foot / 2, 56, height - foot);
        // The avatar decides where the rest begins: a plain row of 88 gives 88 - 20 - 0 = 68, so
        // the sign stands at 156 and the name starts at 194.
        float size = height - 20 - foot;
        var avatar = Kit.Avatar(row, glaze, default, size).At(0, .5f, 76, -foot / 2);
        actions.ShowPlayer(avatar, line);
        if (isWinner)
            Kit.Art(avatar.Object, Emoji.Crown, size * .58f).At(.5f, 0, 0, -size * .34f);
        Kit.Icon(row, line.PlayerColor.Sign(), 26, isWinner ? glaze.Text : glaze.Base).At(0, .5f, 88 + size, -foot / 2);

        var name = Write(Kit.Text(row, style, line.NickName ?? "")).Fill(126 + size, 0, columns.Fortune + ResultColumns.Width + 44, foot);
        (name.Tags, name.KeepsSide) = (false, true);
        ProfileLink.Add(row).Fill(76, 8, columns.Fortune + ResultColumns.Width + 44, foot + 8).Lead(line.PlayfabId);
        if (line.IsBot)
            Kit.Icon(row, Symbol.RobotFill, 26, isWinner ? glaze.Text : Ink.Idle)
                .At(1, .5f, -columns.Fortune - ResultColumns.Width - 8, -foot / 2);
        // The first case that holds is shown, so a player who is both bankrupt and gone reads as
        // bankrupt; wealth appears only when he is neither.
        Phrase fortune =
            line.IsBankrupt ? Locales.GameCommon.AvatarTxtBankrupt
            : line.HasLeft ? (Phrase)(LocaleKey)(line.IsAway ? "lobby_txt_status_away" : "result_txt_left")
            : Formatter.FormatUint(line.Wealth);
        Write(Kit.Text(row, style with { Weight = Weight.Black }, fortune))
            .Aligned(Alignment.Right)
            .At(1, .5f, -columns.Fortune, -foot / 2, ResultColumns.Width, 50);
        if (columns.Reward is { } reward)
            AddReward(row, line, reward, isWinner, foot);
        // Bots, the viewer himself and players without an id get no button, yet their figures
        // leave its room free so that the columns stay straight.
        if (columns.HasReport && actions.Report is { } report && !line.IsMine && !line.IsBot && !string.IsNullOrEmpty(line.PlayfabId))
        {
            var flag = Kit.IconButton(row, Glaze.Shell, Symbol.FlagFill, 64).At(1, .5f, -12, 0);
            flag.Bind(() => report(line, flag));
        }
        return row;
    }

    /// <summary>
    /// A winner's plate reaches 16 further right than the column, and its text is inset by the same
    /// 16: with an end of 24 the plate stops at 8 and the sum still at 24, in line with the plain
    /// rows.
    /// </summary>
    static void AddReward(SceneObject row, Winner line, float end, bool isWinner, float foot)
    {
        var tone = line.Award_count < 0 ? Glaze.Coral.Edge : Glaze.Leaf.Edge;
        string sum = Formatter.FormatChange(line.Award_count);
        var style = TextStyle.Name with { Weight = Weight.Black };
        if (!isWinner)
        {
            Kit.Text(row, style, sum).Toned(tone).Aligned(Alignment.Right).At(1, .5f, -end, 0, ResultColumns.Width, 50);
            return;
        }
        var prize = Kit.Surface(row, new PlateLook(SKColors.White, 100))
            .At(1, .5f, -end + 16, -foot / 2, ResultColumns.Width + 16, 56)
            .Object;
        Kit.Art(prize, line.Award_type == AwardType.Chips ? Coins.Chip : Emoji.Trophy, 62).At(0, .5f, -10, -2);
        Kit.Text(prize, style, sum).Toned(tone).Aligned(Alignment.Right).Fill(52, 0, 16, 0);
    }
}

/// <summary>What a table of results asks of the game.</summary>
/// <param name="ShowPlayer">Puts a player's picture into his line.</param>
/// <param name="Report">Complains of a player; told the button that did. Null where nobody listens.</param>
public sealed record ResultActions(Action<Avatar, Winner> ShowPlayer, Action<Winner, TileButton>? Report = null);

/// <summary>Where the columns of the table end, from the right edge of a line.</summary>
sealed record ResultColumns(bool HasReward, bool HasReport)
{
    public const float Width = 190,
        Gap = 34;

    /// <summary>
    /// The report button is 64 wide and inset by 12, so it reaches to 76; 100 leaves 24 free beside
    /// it.
    /// </summary>
    public float End => HasReport ? 100 : 24;

    public float? Reward => HasReward ? End : null;

    /// <summary>
    /// With award and report the wealth ends at 100 + 190 + 34 = 324; with neither it ends at 24.
    /// </summary>
    public float Fortune => HasReward ? End + Width + Gap : End;
}
