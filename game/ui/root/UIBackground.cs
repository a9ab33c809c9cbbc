using Mercavia.Engine;
using R3;

namespace Mercavia;

/// <summary>What lies behind all menus: the picture of a skin with whatever belongs to it, and the version in a corner.</summary>
public sealed partial class UIBackground : Component
{
    const string DEFAULT_PARTICLE_KEY = "default";

    Image _backgroundImage = null!;
    SceneObject _water = null!,
        _prefabContainer = null!,
        _particlesContainer = null!;
    UIBackgroundExtraView? _extraView;

    public VersionView Version { get; private set; } = null!;

    public void SetState(UIBackgroundState state) => _extraView.OrNull()?.SetState(state);

    /// <summary>Shows what the player has chosen, now and later.</summary>
    public void Follow(ISelectedItemsProvider? selected)
    {
        UpdateBackground(selected?.Selection.FirstOrDefault());
        if (selected == null)
            return;
        void OnItemSelected(int slot, string id) => UpdateBackground(id);
        selected.ItemSelected += OnItemSelected;
        Disposable.Create(() => selected.ItemSelected -= OnItemSelected).AddTo(this);
    }

    /// <summary>Shows a background of the collections. Without one there is the lagoon.</summary>
    public void UpdateBackground(string? id)
    {
        var context = Context.Instance;
        // The first one is a board for matches: behind menus it is open water.
        if (context.Get<BackgroundSet>() is { } set && set.GetDefinition(id) is { } skin && skin != set.Definitions.First())
        {
            var picture = context.GetBackgroundSprite(id);
            World.Log.Info($"Get background sprite id: {id} sprite: {picture}");
            Show(picture, skin.ExtraPrefabName, skin.ParticlesPrefabName);
        }
        else
            Show(null, Clouds, DEFAULT_PARTICLE_KEY);
    }

    void Show(Sprite? picture, string extra, string particles)
    {
        _backgroundImage.Sprite = picture;
        _backgroundImage.Object.Active = picture != null;
        _water.Active = picture == null;
        _prefabContainer.DestroyChildren();
        _extraView = Make(extra, _prefabContainer)?.Get<UIBackgroundExtraView>();
        _particlesContainer.DestroyChildren();
        if (particles.Equals(DEFAULT_PARTICLE_KEY, StringComparison.OrdinalIgnoreCase))
            particles = Context.Instance.Get<ICalendar>()?.Season == CalendarSeason.Winter ? WinterParticles : DefaultParticles;
        Make(particles, _particlesContainer);
    }

    SceneObject? Make(string template, SceneObject parent) =>
        template.Length == 0 ? null : World.Templates.Get(template)?.Instantiate(parent);
}
