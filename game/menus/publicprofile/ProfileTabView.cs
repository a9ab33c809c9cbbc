/*
 * Builds a profile page once and then refills it from a player's numbers. Add creates the stage,
 * the trophy plate and a fixed set of number slots, and keeps the slots in two arrays.
 * ShowAchievements pairs those slots with the player's selection and writes into them, so it can
 * run again with newer data, but not before Add has filled the arrays.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>The first page of a profile: what somebody wears, and the numbers that he shows.</summary>
public sealed class ProfileTabView : Component
{
    readonly Sum[] _achievementsTexts = new Sum[Showcase.Achievements];
    readonly (SceneObject Line, Text Name, Text Value, Engine.Progress Bar)[] _analyticsTexts = new (
        SceneObject,
        Text,
        Text,
        Engine.Progress
    )[Showcase.Analytics];
    Text _startDateDisclamerText = null!;

    public ProfileStage Stage { get; private set; } = null!;

    public TrophyPlate Trophy { get; private set; } = null!;

    public void ShowAchievements(PublicProfileAchievements all)
    {
        _startDateDisclamerText.Translate("virality_txt_counted_since", Formatter.FormatDate(all.StartDate));
        // Zip stops at the shorter side, but Fit in Showcase gives exactly as many types as there
        // are slots, so no slot is left with old text.
        foreach (var (sum, type) in _achievementsTexts.Zip(all.SelectedAchievements))
        {
            var line = all.Describe(type);
            // None has no description, so its slot is turned off; a later call with a real type
            // turns it on again.
            sum.Object.Active = line != null;
            if (line == null)
                continue;
            sum.Icon.Picture = line.Sign;
            (sum.Label.Content, sum.Value.Content) = (line.Name, line.Value);
        }
        foreach (var (view, type) in _analyticsTexts.Zip(all.SelectedAnalytics))
        {
            var line = all.Describe(type);
            view.Line.Active = line != null;
            if (line == null)
                continue;
            (view.Name.Content, view.Value.Content) = (line.Name, line.Value);
            view.Bar.Object.Active = line.Share != null;
            // Share is in percent and the bar gets a fraction: 46 becomes 0.46. Without a share
            // the bar is hidden and set to 0.
            view.Bar.Value = (line.Share ?? 0) / 100f;
        }
    }

    /// <param name="left">Room for the stage, 860 wide.</param>
    /// <param name="right">Room for three sums, 448 wide.</param>
    public static ProfileTabView Add(SceneObject left, SceneObject right)
    {
        var view = left.Add<ProfileTabView>();
        view.Stage = ProfileStage.Add(left, 860, 560).Place(0, 0);
        view.Trophy = TrophyPlate.Add(left).Place(28, 24);
        var numbers = Kit.Hollow(left, Radius.Button).Place(0, 584, 860, 168).Object;
        for (int i = 0; i < Showcase.Analytics; i++)
        {
            var line = numbers.AddRect("Line");
            // The lines start at 28 and 442, and the second ends at 832, which leaves 28 free at
            // the right of 860.
            line.Rect.Place(28 + i * 414, 22, 390, 80);
            view._analyticsTexts[i] = (
                line,
                Kit.Text(line, TextStyle.Strong).Beside().Place(0, 0, 262, 36),
                Kit.Text(line, TextStyle.Strong with { Weight = Weight.Black }).Aligned(Alignment.Right).Place(270, 0, 92, 36),
                Kit.Progress(line, Glaze.Leaf).Place(0, 44, 362, 28)
            );
        }
        view._startDateDisclamerText = Kit.Label(numbers).Beside().Place(28, 116, 800, 32);
        for (int i = 0; i < Showcase.Achievements; i++)
            view._achievementsTexts[i] = Kit.Sum(right, Symbol.TrophyFill, Glaze.Sea.Base, default, default).Place(0, i * 104, 448, 92);
        return view;
    }
}
