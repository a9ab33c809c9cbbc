using Mercavia.Engine;

namespace Mercavia;

/// <summary>All trophies side by side. The chosen one stands large on the pier, and can be shown to others.</summary>
public sealed partial class UIHallOfFame : UIAnimatedWindowView
{
    TrophyShelf _shelf = null!;
    Engine.Progress _all = null!,
        _progress = null!;
    SceneObject _sparkles = null!;
    Art _preview = null!;
    Surface _outline = null!;
    Text _name = null!,
        _description = null!;

    /// <summary>The trophy on the pier. There is none until they have come.</summary>
    public Achievement? Chosen
    {
        get => _shelf.Chosen;
        set
        {
            _shelf.Chosen = value;
            if (value == null)
                return;
            _preview.Object.Active = _sparkles.Active = value.IsUnlocked;
            _outline.Object.Active = !value.IsUnlocked;
            if (value.IsUnlocked)
                _preview.Picture = value.Picture;
            else
                ShadeLook.Show(_outline, value.Picture, Ink.Dark.Faint(.3f));
            _name.Translate(value.Name);
            _description.Content = value.Description;
            _progress.Glaze = value.IsUnlocked ? Glaze.Leaf : Glaze.Sea;
            _progress.Jump((float)value.CurrentProgress / value.MaxProgress);
            _progress.Caption.Say(value.Fraction);
        }
    }

    /// <summary>Lets the chosen trophy stand in the player's profile, or takes it away there.</summary>
    public TileButton ShowButton { get; private set; } = null!;

    public Action<Achievement>? Pick
    {
        set => _shelf.Pick = value;
    }

    public void ShowLoading() => _shelf.ShowLoading();

    public void ShowAll(IReadOnlyList<Achievement> achievements)
    {
        _shelf.Show(achievements);
        int won = achievements.Count(achievement => achievement.IsUnlocked);
        _all.Value = (float)won / achievements.Count;
        _all.Caption.Content = $"{won} / {achievements.Count}";
    }
}
