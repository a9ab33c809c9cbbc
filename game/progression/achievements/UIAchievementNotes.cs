using Mercavia.Engine;

namespace Mercavia;

/// <summary>Golden notes over the player's own panel, one after another. They take no press, and go by themselves.</summary>
public sealed class UIAchievementNotes : BaseView
{
    public const string TemplateName = "UIAchievementNotes";

    /// <summary>Seconds that each can be read.</summary>
    const float Duration = 3.6f;

    PassingNotes _notes = null!;
    Art _art = null!;
    Text _name = null!;

    public void Add(Achievement achievement) =>
        _notes.Add(() =>
        {
            _art.LatePicture = achievement.Picture;
            _name.Translate(achievement.Name);
            World.PlayFx(Sounds.FortuneOpenReward);
            return true;
        });

    [Template(TemplateName)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<UIAchievementNotes>();
        // Over the tools, under the purse of the next player.
        var plate = Kit.Surface(root, new TileLook(Glaze.Sun, Radius.Button, Edge.Button)).At(1, 1, -28, -242, 340, 88);
        view._notes = PassingNotes.On(plate, Duration);
        view._art = Kit.Art(plate.Object, default, 104).At(1, 0, 0, -28);
        Kit.Text(plate.Object, TextStyle.Label, new LocaleKey("achievements_txt_note")).On(Glaze.Sun).Place(22, 8, 216, 28);
        view._name = Kit.Text(plate.Object, TextStyle.Name).On(Glaze.Sun).Place(22, 36, 216, 38);
        view._name.Smallest = .7f;
    }
}
