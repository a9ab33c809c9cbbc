using Mercavia.Engine;

namespace Mercavia;

/// <summary>What lies behind all menus: the picture of a skin with whatever belongs to it, and the version in a corner.</summary>
public sealed partial class UIBackground : Component
{
    const string SeasonsParticles = "default";

    Image _picture = null!;
    SceneObject _water = null!, _extras = null!, _particles = null!;
    UIBackgroundExtraView? _extraView;
    Text _version = null!;

    public string Version
    {
        set => _version.Content = value;
    }

    public void SetState(UIBackgroundState state) => _extraView.OrNull()?.SetState(state);

    /// <summary>Lets the version stand among the things of a match, or with null back in its place.</summary>
    public int? VersionOrder
    {
        set
        {
            _version.Get<Canvas>()?.Destroy();
            if (value is { } order)
                (_version.Object.Add<Canvas>().Layer, _version.Get<Canvas>()!.Order) = (DrawingLayers.UI, order);
        }
    }

    /// <summary>Shows a skin. Without a picture there is the water of the lagoon.</summary>
    /// <param name="extra">Name of a template with a <see cref="UIBackgroundExtraView"/>, or nothing.</param>
    /// <param name="particles">Name of a template, "default" for those of the season, or nothing.</param>
    public void Show(Sprite? picture, string extra, string particles, CalendarSeason season)
    {
        _picture.Sprite = picture;
        _picture.Object.Active = picture != null;
        _water.Active = picture == null;
        _extras.DestroyChildren();
        _extraView = Make(extra, _extras)?.Get<UIBackgroundExtraView>();
        _particles.DestroyChildren();
        if (particles.Equals(SeasonsParticles, StringComparison.OrdinalIgnoreCase))
            particles = season == CalendarSeason.Winter ? WinterParticles : DefaultParticles;
        Make(particles, _particles);
    }

    SceneObject? Make(string template, SceneObject parent) => template.Length == 0 ? null : World.Templates.Get(template)?.Instantiate(parent);
}
