using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds pictures that a template holds for the seats' colours: objects named "+Crown Red" and so on.</summary>
public sealed class SpriteRepository : Component
{
    Dictionary<string, Sprite?>? _cachedSprites;

    public SceneObject RepositoryData { get; set; } = null!;

    public Sprite? GetSprite(string name, PlayerColor color)
    {
        _cachedSprites ??= RepositoryData
            .GetAllInChildren<SpriteRenderer>(alsoHidden: true)
            .Where(renderer => renderer.Object.Name.StartsWith('+'))
            .DistinctBy(renderer => renderer.Object.Name)
            .ToDictionary(renderer => renderer.Object.Name, renderer => renderer.Sprite);
        return _cachedSprites.GetValueOrDefault($"{name} {color}");
    }
}
